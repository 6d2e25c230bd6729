using Solmira.Campaign.Battle.Progress;
using Solmira.Driving.Monkeying;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Game.Tests.Driving;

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

    private static readonly Dictionary<string, Action<GameDriver>> s_resortFaults = new()
    {
        ["Edit mode has been without its buttons"] = game => game.World.EnterEditMode(),
        ["A building is lost"] = game => game.Tiles.RemoveTileAt(game.Map(), game.CellOf(game.ViewOf("bench"))),
        ["A building is doubled"] = game =>
            game.Resolve<StorageBuilding>()
                .AddBuildingToStorage(game.ModelOf("bench").Id, game.ViewOf("bench").Building!.Id),
    };

    public static TheoryData<string> Faults => [.. s_faults.Keys, .. s_resortFaults.Keys];

    [Theory]
    [MemberData(nameof(Faults))]
    public void TheWatchdogNoticesAFaultThatLogsNothing(string complaint)
    {
        using var game = s_faults.ContainsKey(complaint) ? GameDriver.Loaded() : GameDriver.InResort();
        game.FramesPerSecond = 4;
        var watchdog = new Watchdog(game);
        watchdog.CheckFrame();
        (s_faults.GetValueOrDefault(complaint) ?? s_resortFaults[complaint])(game);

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

    [Fact]
    public void TheMonkeyPlaysInASceneThatHasNoBattle()
    {
        using var game = new GameDriver(stage: scene =>
        {
            scene.Container.BindInstance(new LoadingSettings([], new LoadingSettings.LoadOperationGroup("beach", [])));
            Stage.Screens(scene);
            scene.Add(
                Kit.Canvas(
                    SortingLayers.HUD,
                    0,
                    Kit.Button(ButtonStyle.Primary, "button.next_stage", out _).Named("Ready")
                )
            );
        });
        game.Until("Ready");
        Assert.False(game.IsLoaded);
        game.Resolve<ILoadingManager>().Load("beach");
        game.Load();
        Assert.False(game.IsInBattleMode);

        var monkey = new Monkey(game, seed: 1) { IsRushing = true };
        monkey.Play(minutes: 0.5);

        Assert.Contains("Ready", monkey.LastSteps);
    }
}
