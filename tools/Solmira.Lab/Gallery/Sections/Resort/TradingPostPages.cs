using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Trade.Post;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The trading post of a new player, and one with a full board.</summary>
internal sealed class TradingPostPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [ResortPage.Tour("post", FirstDeals), ResortPage.Tour("post-busy", FullBoard)];

    private static void FirstDeals(GameDriver game, Action<string> shoot)
    {
        game.RestoreTradingPost();
        game.StockFor(game.Deals[0]);
        game.LookAtBuilding(TradeDealService.TRADING_POST_KEY);
        shoot("balloon");
        game.OpenTradingPost();
        shoot("open");
        game.Tap("Complete");
        game.Wait(0.3);
        shoot("thanks");
        game.Wait(1.5);
        game.SkipDeal(0);
        game.SkipDeal(1);
        game.Wait(1);
        game.Tap("SpeedUp");
        game.Wait(0.3);
        shoot("quiet");
    }

    private static void FullBoard(GameDriver game, Action<string> shoot)
    {
        game.RestoreTradingPost();
        game.ConnectAds();
        game.Levels.CurrentLevel = 16;
        game.Give("trading_post_deal_coupom", 2);
        game.OpenTradingPost();
        List<Requirement> five = [.. Enumerable.Range(20, 5).Select(id => new ItemRequirement(id, id - 12))];
        var deal = game.PinDeal(0, 4, five, new ItemReward(1, 2480), new ExperienceReward(316), new ItemReward(60, 2));
        game.Resolve<TradeDealPersistence>().SetBoostedDeal(game.Deals[2], true);
        game.Give("mint_tea", 24);
        game.StockFor(game.Deals[3]);
        game.SkipDeal(4);
        game.ChooseDeal(deal.Index);
        game.Wait(1);
        shoot("five");
        game.ChooseDeal(7);
        game.Wait(1);
        game.Press("Milestones/Gift");
        game.Wait(0.6);
        shoot("gift");
        game.Release();
        while (!game.Resolve<TradeDealPersistence>().IsMilestonesCompleted)
        {
            game.Resolve<TradeDealManager>().AddMilestoneDeal();
            game.Wait(1.5);
            if (game.IsGiftShown)
                game.OpenGift();
        }
        game.ChooseDeal(3);
        game.Wait(1);
        shoot("done");
    }
}
