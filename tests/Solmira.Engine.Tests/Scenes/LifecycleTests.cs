namespace Solmira.Engine.Tests.Scenes;

public sealed class LifecycleTests : IDisposable
{
    private readonly List<string> m_calls = [];
    private readonly List<LogEntry> m_log = [];
    private readonly Runtime m_game;

    public LifecycleTests() => m_game = new Runtime(new HostServices { WriteLog = m_log.Add });

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void AComponentLivesFromJoiningASceneUntilTheEndOfTheFrameThatDestroysIt()
    {
        var probe = new Probe("a", m_calls);
        var tree = new Node().Add(new Node().With(probe));
        Assert.Empty(Calls());

        m_game.Scenes.Active.Add(tree);
        Assert.Equal("a create, a enable", Calls());
        m_game.Step(0.05);
        Assert.Equal("a start, a fixed, a fixed, a update", Calls());

        tree.Destroy();
        Assert.False(probe.Exists());
        Assert.Null(m_game.Scenes.Find<Probe>(includeInactive: true));
        Assert.Empty(Calls());
        m_game.Step(0.05);
        Assert.Equal("a disable, a destroy", Calls());
    }

    [Fact]
    public void AnInactiveComponentIsInjectedAndHearsSignalsButGetsNoCallbacks()
    {
        var listener = new Listener();
        var node = new Node().With(listener, new Probe("a", m_calls));
        node.SetActive(false);
        m_game.Scenes.Active.Add(node);
        var signals = m_game.Scenes.Active.Container.Resolve<SignalBus>();

        signals.Fire("one");
        m_game.Step(0.01);
        node.Destroy();
        signals.Fire("two");
        m_game.Step(0.01);

        Assert.Equal(["one"], listener.Heard);
        Assert.Empty(Calls());
    }

    [Fact]
    public void ANodeMovedIntoADetachedTreeSleepsUntilThatTreeIsShown()
    {
        var node = new Node().With(new Probe("a", m_calls));
        m_game.Scenes.Active.Add(node);
        var holder = new Node();
        holder.SetActive(false);

        m_game.Scenes.Active.Add(holder.Add(node));
        m_game.Step(0.01);
        Assert.Equal("a create, a enable, a disable", Calls());

        holder.SetActive(true);
        Assert.Equal("a enable", Calls());
    }

    [Fact]
    public void ALateCallerCanRefillAListThatHasBeenDestroyed()
    {
        var list = new Node().Add(new Node());
        m_game.Scenes.Active.Add(list);
        list.Destroy();

        list.DestroyChildren();
        var row = list.Spawn<Probe>(new Node().With(new Probe("a", m_calls)));

        Assert.False(row.Exists());
        Assert.Empty(Calls());
    }

    [Fact]
    public void AThrowingCallbackIsLoggedAndTheFrameGoesOn()
    {
        m_game.Scenes.Active.Add(new Node().With(new Thrower(), new Probe("a", m_calls)));
        m_game.Step(0.01);

        Assert.Contains("a update", Calls());
        Assert.IsType<NotSupportedException>(Assert.Single(m_log).Exception);
    }

    [Fact]
    public void ASceneSwitchEndsTheOldSceneAndKeepsWhatIsMarked()
    {
        m_game.Scenes.Active.Add(new Node().With(new Probe("old", m_calls)));
        var kept = new Node().KeepAcrossScenes();
        m_game.Scenes.Register(
            "next",
            scene =>
            {
                scene.Add(new Node().With(new Probe("new", m_calls)));
                scene.Container.Bind<Service>().WithArguments(m_calls);
            }
        );
        var load = m_game.Scenes.Load("next", allowActivation: false);
        m_game.Step(0);
        Assert.False(load.IsDone);
        Calls();

        load.AllowActivation = true;
        m_game.Step(0);

        Assert.Equal(
            "old disable, old destroy, new create, new enable, initialize, new start, tick, new update",
            Calls()
        );
        Assert.True(kept.IsActive);
        Assert.NotNull(m_game.Scenes.Load("unknown").Error);
    }

    [Fact]
    public void RectanglesFollowTheirAnchorsAndCanKeepTheirPlaceWhenMoved()
    {
        var corner = new Node
        {
            AnchorMin = Vector2.One,
            AnchorMax = Vector2.One,
            AnchoredPosition = new(-10, -10),
        };
        var stretched = new Node
        {
            AnchorMin = Vector2.Zero,
            AnchorMax = Vector2.One,
            SizeDelta = new(-20, -20),
        };
        var parent = new Node { LocalScale = new(2) }.Add(stretched.Add(corner));
        Assert.Equal(new Vector2(-40), corner.Position);

        parent.Size = new Vector2(220, 120);
        Assert.Equal(new Vector2(180, 80), corner.Position);

        corner.SetParent(new Node { LocalPosition = new(100, 0) }, keepWorldPose: true);
        Assert.Equal(new Vector2(180, 80), corner.Position);
        Assert.Equal(new Vector2(2), corner.LocalScale);
    }

    private string Calls()
    {
        var calls = string.Join(", ", m_calls);
        m_calls.Clear();
        return calls;
    }

    private sealed class Probe(string name, List<string> calls) : Component
    {
        protected override void OnCreate() => calls.Add($"{name} create");

        protected override void OnEnable() => calls.Add($"{name} enable");

        protected override void OnStart() => calls.Add($"{name} start");

        protected internal override void OnFixedUpdate() => calls.Add($"{name} fixed");

        protected internal override void OnUpdate() => calls.Add($"{name} update");

        protected override void OnDisable() => calls.Add($"{name} disable");

        protected override void OnDestroy() => calls.Add($"{name} destroy");
    }

    private sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];

        [Inject]
        private void Connect() => Listen<string>(Heard.Add);
    }

    private sealed class Thrower : Component
    {
        protected internal override void OnUpdate() => throw new NotSupportedException();
    }

    private sealed class Service(List<string> calls) : IInitializable, ITickable
    {
        public void Initialize() => calls.Add("initialize");

        public void Tick() => calls.Add("tick");
    }
}
