using Solmira.Campaign.BattleMeta.Progress;
using Solmira.Lab.Monkeying;

namespace Solmira.Game.Tests.Lab;

public sealed class MonkeyTests
{
    private static readonly Dictionary<string, Action<GameDriver>> s_faults = new()
    {
        ["Time has been slowed"] = game => game.Resolve<TimeScaleService>().SetTimeScaler("forgotten", 0.3),
        ["The window has been blank"] = game =>
            game.Runtime.Scenes.FindAll<Visual>().ForEach(one => one.Node.SetActive(false)),
        ["Nothing has led on"] = _ => { },
        ["There are -5 coins"] = game =>
            game.Resolve<InventoryPersistence>().AddItemToInventory(ItemConstants.SoftCurrency, -5),
    };

    public static TheoryData<string> Faults => [.. s_faults.Keys];

    [Theory]
    [MemberData(nameof(Faults))]
    public void TheWatchdogNoticesAFaultThatLogsNothing(string complaint)
    {
        using var game = GameDriver.Loaded();
        game.FramesPerSecond = 4;
        var watchdog = new Watchdog(game);
        s_faults[complaint](game);

        var failure = Assert.Throws<DriverException>(() =>
        {
            while (watchdog.Now < 600)
            {
                game.Step();
                watchdog.CheckFrame();
            }
        });

        Assert.Contains(complaint, failure.Message);
    }
}
