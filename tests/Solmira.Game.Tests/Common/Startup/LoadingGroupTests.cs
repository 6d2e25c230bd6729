using System.Reflection;
using Solmira.Common.Startup.Steps;
using Solmira.Common.Startup.Views;
using Solmira.Game.Scenes;

namespace Solmira.Game.Tests.Common.Startup;

public sealed class LoadingGroupTests
{
    private const string UNTITLED_FAILURE = "No Data Found";

    [Fact]
    public void AStepThatStandsStillTimesOutEverLaterAndTheStepsBeforeItRunOnce()
    {
        var script = new Script { Act = _ => { } };
        using var game = Run(script, typeof(Counting), typeof(Scripted));
        List<int> waits = [];
        for (var attempt = 0; attempt < 5; attempt++)
        {
            var start = Time.UnscaledNow;
            game.Until(UNTITLED_FAILURE);
            waits.Add((int)Math.Round((Time.UnscaledNow - start) / 10) * 10);
            script.Act = attempt == 4 ? step => step.Finish() : script.Act;
            game.Tap("Retry");
        }
        game.Until(() => game.Resolve<ILoadingManager>().IsLoaded);

        Assert.Equal([60, 70, 80, 90, 90], waits);
        Assert.Equal((1, 60), (script.Counted, FennickPlayerPrefs.GetFloat("timeout_value")));
        Assert.Throws<InvalidOperationException>(() => game.Resolve<ILoadingManager>().Load(GroupNames.GAME));
    }

    [Fact]
    public void AStepThatKeepsMovingIsLeftAlone()
    {
        var script = new Script { Act = _ => { } };
        using var game = Run(script, typeof(Scripted));
        for (var i = 0; i < 4; i++)
        {
            script.Progress += 0.01f;
            game.Wait(55);
        }
        Assert.True(game.Resolve<ILoadingManager>().IsLoading);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AStepThatThrowsFailsAtOnce(bool hasTimeout)
    {
        var script = new Script { HasTimeout = hasTimeout, Act = _ => throw new FormatException("A bad row.") };
        using var game = Run(script, typeof(Scripted));

        game.Until(UNTITLED_FAILURE, 1);

        Assert.Contains("A bad row.", Assert.IsType<LoadingException<Scripted>>(game.Errors[^1].Exception).Message);
    }

    [Fact]
    public void AHandlerThatThrowsAfterTheSaverHasStartedStillGetsItsDialog()
    {
        using var game = GameDriver.Loaded();
        game.ToleratesErrors = true;
        game.Runtime.Scenes.Load(SceneNames.BATTLE);
        game.Step();
        var faulty = new FaultyOnce();
        game.Runtime.Scenes.Active.Add(new Node().Hidden().With(faulty));
        game.Resolve<Container>().BindInstance<IOnLoadComplete>(faulty);

        game.Until("Failed to dispatch load complete");
        game.Tap("Retry");
        game.Load();

        Assert.Equal(2, faulty.Calls);
        Assert.Null(game.Runtime.Scenes.Find<LoadingInitializer>());
    }

    [Fact]
    public void ABattleSceneThatCannotBeBuiltGivesTheDialogAndAnotherTry()
    {
        using var game = new GameDriver { ToleratesErrors = true };
        game.Runtime.Scenes.Register(
            SceneNames.BATTLE,
            scene =>
            {
                BattleScene.Compose(scene);
                scene.Container.Unbind<ScreenFactory>();
            }
        );

        game.LoadUntil("Failed to load game scene");
        var failure = Assert.IsType<LoadingException<LoadGameSceneLoadingOperation>>(game.Errors[^1].Exception);
        Assert.Contains(nameof(ScreenFactory), failure.Message);

        game.Runtime.Scenes.Register(SceneNames.BATTLE, BattleScene.Compose);
        game.Tap("Retry");
        game.Load();
    }

    [Theory]
    [InlineData(GroupNames.LOADING, typeof(LoadGameSceneLoadingOperation))]
    [InlineData(GroupNames.BATTLE, typeof(DispatchLoadCompleteLoadingOperation))]
    public void AGroupRunsEveryStepThatIsWrittenForIt(string group, Type last)
    {
        var order = LoadingGroups.Settings(new GameOptions(new Uri("http://host"))).GetLoadOrder(group)!;
        var written = GameAssemblies.Types.Where(type =>
            type.GetCustomAttribute<LoadingGroupAttribute>()?.Names.Contains(group) == true
        );

        Assert.Equal(written.Select(type => type.Name).Order(), order.Select(type => type.Name).Order());
        Assert.Equal(last, order[^1]);
    }

    [Theory]
    [InlineData("%cdn%/%count%/%flag%", "host/3/True")]
    [InlineData("%later%/%%", "%later%/%%")]
    [InlineData("50%off", "50off")]
    public void PlaceholdersAreExpanded(string text, string expected)
    {
        var args = new LoadingArguments([
            new("cdn", 1),
            new("cdn", "host"),
            new("cdn", "other"),
            new("count", 3),
            new("flag", true),
            new("text", text),
        ]);
        Assert.Equal(expected, args.GetString("text"));
    }

    [Fact]
    public void TheWaitingIndicatorGivesUpAndSaysSo()
    {
        using var game = new GameDriver(stage: Stage.Screens);
        game.Step();
        var indicator = game.Resolve<Node>(ScreenModuleInstaller.SAFE_AREA)
            .Spawn<LoadingComponent>(LoadingComponent.Template());
        indicator.Show("loading.loading");

        game.Wait(14.5);
        Assert.True(game.Sees("Loading"));
        game.Until(game.Resolve<I18N>().Get("loading.time_out"), 1);
        Assert.False(game.Sees("Loading"));
    }

    private static GameDriver Run(Script script, params Type[] steps)
    {
        var game = new GameDriver(stage: Compose) { ToleratesErrors = true, FramesPerSecond = 10 };
        game.Step();
        return game;

        void Compose(Scene scene)
        {
            Stage.Screens(scene);
            scene.Container.BindInstance(script);
            scene.Container.BindInstance(new LoadingSettings([], [new(GroupNames.GAME, steps)]));
            scene.Container.Bind<LoadingService>();
            scene.Add(LoadingScreen.Template(useGameGroup: true, out _));
        }
    }

    private sealed class Script
    {
        public required Action<Scripted> Act { get; set; }
        public bool HasTimeout { get; init; } = true;
        public float Progress { get; set; }
        public int Counted { get; set; }
    }

    private class Scripted(Script script) : SimpleLoadingOperation
    {
        public override bool HasTimeout => script.HasTimeout;
        public override float Progress => script.Progress;
        public override string FailTitle => "";
        public override string FailDescription => "";

        public void Finish() => Succeed();

        protected override void Start(LoadingArguments args) => script.Act(this);
    }

    private sealed class Counting(Script script) : Scripted(new Script { Act = step => step.Finish() })
    {
        protected override void Start(LoadingArguments args)
        {
            script.Counted++;
            base.Start(args);
        }
    }

    private sealed class FaultyOnce : Component, IOnLoadComplete
    {
        public int Calls { get; private set; }

        public void OnLoadComplete()
        {
            if (++Calls == 1)
                throw new InvalidOperationException("Not yet.");
        }
    }
}
