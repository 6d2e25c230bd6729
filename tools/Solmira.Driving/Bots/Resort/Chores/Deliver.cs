using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Post;
using Solmira.Resort.Trade.Post.Screens;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Serves the visitors at the trading post, and sends away one who asks for what nobody here makes.</summary>
internal sealed class Deliver(GameDriver game, Plan plan) : IChore
{
    public bool TryDo()
    {
        var ready = game.OpenDeals.Find(deal =>
            game.Post.CanFinish(deal) && deal.Requirements.SummedItems().All(plan.Orders.CanGiveAway)
        );
        if ((ready ?? game.OpenDeals.Find(IsHopeless)) is not { } deal)
            return TryWelcome();
        if (game.FrontScreen is not TradingPostScreen)
            game.OpenTradingPost();
        var slot = game.Post.AllDeals.ToList().IndexOf(deal);
        if (ready is null)
            game.SkipDeal(slot);
        else
            game.CompleteDeal(slot);
        return true;
    }

    /// <summary>After a wait, the next visitor comes when the board is looked at.</summary>
    private bool TryWelcome()
    {
        var isExpected = game
            .Post.AllDeals.OfType<SkipableDeal>()
            .Any(slot => slot.IsCompleted(game.Resolve<ITimeManager>()));
        if (!isExpected || !game.IsOpen(TradeDealService.TRADING_POST_KEY) || game.FrontScreen is TradingPostScreen)
            return false;
        game.OpenTradingPost();
        return true;
    }

    private bool IsHopeless(TradeDeal deal) =>
        deal.Requirements.SummedItems().Any(part => !game.CanPay([part]) && !plan.Orders.CanMake(part.ItemId));
}
