using Solmira.Campaign.Battle.Progress;
using Solmira.Engine.Storage;
using Solmira.Hosting;

namespace Solmira.Game.Tests.Driving;

public sealed class GameDriverTests
{
    private readonly List<string> m_clicks = [];

    [Theory]
    [InlineData("tap Play now", "Play")]
    [InlineData("tap \"play\"", "Play")]
    [InlineData("tap Canvas/Play", "Play")]
    [InlineData("# from the top left\ntap 640,160", "Play")]
    [InlineData("until Late\ntap Late", "Late")]
    [InlineData("drag Play Locked", null)]
    public void AScriptTapsByTextNameOrPlace(string script, string? clicked)
    {
        Run(script);

        Assert.Equal(clicked, m_clicks.SingleOrDefault());
    }

    [Theory]
    [InlineData("tap Nothing", "is not on the screen")]
    [InlineData("tap Hidden", "is covered by [Canvas/Lid]")]
    [InlineData("tap Locked", "is locked")]
    [InlineData("tap 5000,5", "is not on the screen")]
    [InlineData("until Hidden", "did not show")]
    [InlineData("see\ntap Faulty", "Line 2 (tap Faulty): The game logged an error")]
    [InlineData("type hello", "No text field")]
    [InlineData("key F13", "is none of")]
    [InlineData("wait long", "is not a number")]
    [InlineData("dance", "The steps are")]
    public void AStepThatCannotBeDoneSaysWhy(string script, string reason)
    {
        Assert.Contains(reason, Assert.Throws<DriverException>(() => Run(script)).Message);
        Assert.Empty(m_clicks);
    }

    [Fact]
    public void GameTimeStandsStillWhileTrackedWorkRuns()
    {
        using var game = new GameDriver(stage: _ => { });
        var work = game.Runtime.Track(Task.Delay(50));

        game.Step();

        Assert.True(work.IsCompleted);
        Assert.Equal(1 / 60.0, Time.RealSinceStart);
    }

    [Fact]
    public void GamesSideBySideKeepTheirOwnDataAndARestartKeepsDataAndTime()
    {
        using var first = new GameDriver(stage: _ => { });
        using var second = new GameDriver(stage: _ => { });
        first.Runtime.Get<Preferences>().SetInt("coins", 7);
        first.Sleep(TimeSpan.FromDays(2));

        first.Restart();

        Assert.Equal(7, first.Runtime.Get<Preferences>().GetInt("coins"));
        Assert.Equal(0, second.Runtime.Get<Preferences>().GetInt("coins"));
        Assert.Equal(second.Runtime.Host.Clock.UtcNow.AddDays(2), first.Runtime.Host.Clock.UtcNow);
    }

    [Fact]
    public void ASecondGameOnTheSameFolderIsRefusedAndLeavesTheFirstAlone()
    {
        using var first = new GameDriver(stage: _ => { });
        first.Runtime.Host.WriteLog(new LogEntry(LogLevel.Info, "first"));

        var refusal = Assert.Throws<StartException>(() =>
            new GameDriver(new LaunchOptions { DataDir = first.DataDir })
        );

        Assert.Contains("already running", refusal.Message);
        first.Wait(1);
        first.Quit();
        Assert.Contains("first", File.ReadAllText(Path.Combine(first.DataDir, "game.log")));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ARecordChangedWithoutBeingMarkedDirtyFailsWithinASecondOrAtTheEnd(bool hasTime)
    {
        using var game = GameDriver.Loaded();
        var purse = game.Resolve<InventoryPersistence>();
        purse.AddItemToInventory("seashell", 3);
        purse.IsDirty = false;

        var failure = Assert.Throws<DriverException>(hasTime ? () => game.Wait(1.1) : game.Dispose);

        Assert.Contains("InventoryPersistence has changed without setting IsDirty", failure.Message);
        Assert.Contains("seashell", failure.Message);
    }

    private void Run(string script)
    {
        using var game = new GameDriver(stage: Compose);
        new DriveScript(game, TextWriter.Null).Run(new StringReader(script));
    }

    private void Compose(Scene scene)
    {
        var (locked, faulty, late) = (Button("Locked", 150), Button("Faulty", -150), Button("Late", -300));
        locked.Get<Button>().Interactable = false;
        faulty.Get<Button>().Clicked += () => throw new InvalidOperationException("Broken");
        late.SetActive(false);
        Runtime.Current.EveryFrame(FramePhase.Updates, () => late.SetActive(Time.Now > 20));
        var lid = new Node("Lid") { Size = new(400, 120) }.With(Plate());
        scene.Add(Stage.Canvas().Add(Button("Play", 300, "Play now"), locked, Button("Hidden", 0), lid, faulty, late));
    }

    private Node Button(string name, float y, string? text = null)
    {
        var button = new Button();
        if (name != "Faulty")
            button.Clicked += () => m_clicks.Add(name);
        return new Node(name) { Size = new(300, 100), AnchoredPosition = new(0, y) }
            .With(Plate(), button)
            .Add(new Node("Caption").With(new Label { Text = text ?? name }));
    }

    private static Image Plate() => new() { IsPointerTarget = true };
}
