using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Post;

namespace Solmira.Game.Tests.Resort.Trade;

/// <summary>A resort with its trading post, and the words that its tests share.</summary>
public abstract class TradingPostTestBase : IDisposable
{
    protected const int COINS = 1;
    protected const int MINT = 10;
    protected const int TEA = 20;
    protected const int PLANKS = 60;

    /// <summary>Made before the game by the tests that stop it or change its content. It keeps its own time.</summary>
    private protected OwnServer? Server { get; set; }

    private protected GameDriver Game => field ??= Start();
    private protected TradeDealPersistence Saved => Game.Resolve<TradeDealPersistence>();
    private protected (int Gifts, int Deals) Progress => (Saved.CurrentGifts, Saved.CurrentMilestonesDeals);

    public void Dispose()
    {
        Game.Dispose();
        Server?.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Also closes what the post's appeal, counted at the load, may bring.</summary>
    private protected void Restart(TimeSpan away = default)
    {
        Game.RestartInResort(away);
        Game.Wait(1);
        Game.Resolve<ScreenManager>().CloseAllScreens();
        Game.Wait(1);
    }

    private protected TradeDeal Pin(int slot, int item, int quantity, params Reward[] more) =>
        Game.PinDeal(
            slot,
            slot,
            [new ItemRequirement(item, quantity)],
            [new ItemReward(COINS, 35), new ExperienceReward(5), .. more]
        );

    /// <summary>Completes a deal that brings no experience, and so no new level.</summary>
    private protected void Trade()
    {
        Game.StockFor(Game.PinDeal(0, 0, [new ItemRequirement(MINT, 1)], new ItemReward(COINS, 1)));
        Game.CompleteDeal(0);
    }

    private protected void Publish(string table, string rows)
    {
        Server!.Stop();
        Server.Write($"data/{table}.json", rows);
        Server.Start();
    }

    private GameDriver Start()
    {
        var game = GameDriver.InResort(Server?.Launch);
        game.RestoreTradingPost();
        return game;
    }
}
