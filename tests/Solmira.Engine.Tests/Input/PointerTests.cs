using static Solmira.Engine.Tests.Input.Desk;

namespace Solmira.Engine.Tests.Input;

public sealed class PointerTests : IDisposable
{
    private readonly Desk m_desk = new();
    private readonly List<string> m_heard = [];

    private string Heard => string.Join(" ", m_heard);

    public void Dispose() => m_desk.Dispose();

    [Fact]
    public void PressAndReleaseInsideOneFrameIsAClick()
    {
        m_desk.Show(Box("a", 100, new Presses(m_heard)).Add(Box("icon", 20)));
        m_desk.Input.PressPointer(At(0, 0));
        m_desk.Input.ReleasePointer(At(0, 0));
        m_desk.Step();

        Assert.Equal("a.down a.up a.click", Heard);
        Assert.Equal((true, true, false), (Pointer.WentDown, Pointer.WentUp, Pointer.IsDown));
        m_desk.Step();
        Assert.False(Pointer.WentDown || Pointer.WentUp);
    }

    [Theory]
    [InlineData(9, "a.down a.up a.click")]
    [InlineData(10, "a.down a.begin a.drag a.drag a.up a.end")]
    public void ADragStartsAtTheThresholdEndsAfterTheReleaseAndIsNoClick(float distance, string expected)
    {
        m_desk.Show(Box("a", 100, new Presses(m_heard), new Drags(m_heard)));
        m_desk.Press(0, 0).Move(distance, 0).Step(3).Move(0, 0).Release(0, 0);
        Assert.Equal(expected, Heard);
    }

    [Fact]
    public void APressIsGivenUpWhenItSlidesOffOrItsListMoves()
    {
        var list = Box("list", 400).Add(Box("a", 100, new Presses(m_heard)));
        m_desk.Show(list).Press(0, 0).Release(150, 0);
        list.With(new Drags(m_heard));
        m_desk.Press(0, 0).Move(20, 0).Release(20, 0);
        Assert.Equal("a.down a.up a.down a.up list.begin list.drag list.end", Heard);
    }

    [Fact]
    public void AClickInTheWorldMeansWhatWasPressedHoweverTheWorldTrembles()
    {
        var fighter = new Node("fighter").With(new CircleCollider(0.3f), new SpriteRenderer(), new Presses(m_heard));
        m_desk.World.Add(new Node("ground").With(new BoxCollider(new(4)), new Presses(m_heard)), fighter);
        Click(-20, meanwhile: () => fighter.Position += new Vector2(0.4f, 0));
        Click(0, meanwhile: () => fighter.Position -= new Vector2(0.2f, 0));
        Assert.Equal("fighter.down fighter.up fighter.click ground.down ground.up ground.click", Heard);

        // It does not if the hand has moved on, or if a screen has come between.
        m_heard.Clear();
        m_desk.Press(20, 0).Release(60, 0).Step(30);
        Click(20, meanwhile: () => m_desk.Show(Box("screen", 100)));
        Assert.Equal("fighter.down fighter.up fighter.down fighter.up", Heard);

        void Click(float x, Action meanwhile)
        {
            m_desk.Press(x, 0);
            meanwhile();
            m_desk.Step().Release(x, 0).Step(30);
        }
    }

    [Fact]
    public void TheSecondHalfOfADoubleClickReachesNothingNew()
    {
        var lid = Box("lid", 100, new Presses(m_heard));
        m_desk.Show(Box("floor", 400, new Presses(m_heard), new Drags(m_heard)), lid).Click(0, 0).Click(0, 0);
        Assert.Equal("lid.down lid.up lid.click lid.down lid.up lid.click", Heard);

        // What lies behind cannot be clicked yet, but be dragged.
        m_heard.Clear();
        lid.SetActive(false);
        Assert.False(m_desk.Press(3, 3).Release(3, 3).Input.WouldStray(At(60, 0)) || Pointer.WentUp);
        m_desk.Press(0, 0).Move(20, 0).Release(20, 0);
        Assert.Equal("floor.begin floor.drag floor.end", Heard);

        // What comes back with another question is new, too.
        m_heard.Clear();
        m_desk.Step(30).Click(0, 0);
        lid.SetActive(true);
        m_desk.Step(30).Click(0, 0);
        lid.AppearAnew();
        m_desk.Click(0, 0).Step(30).Click(0, 0);
        Assert.Equal("floor.down floor.up floor.click lid.down lid.up lid.click lid.down lid.up lid.click", Heard);

        // Some clicks seem to ask for a second one, which then has longer to come.
        m_heard.Clear();
        m_desk.Step(30).Click(0, 0);
        lid.SetActive(false);
        Pointer.AwaitSecondClick(1);
        m_desk.Step(30).Click(0, 0).Step(60).Click(0, 0);
        Assert.Equal("lid.down lid.up lid.click floor.down floor.up floor.click", Heard);
        lid.SetActive(true);
        m_desk.Step(30).Click(0, 0);

        // On a slow machine it may come up only frames later.
        lid.SetActive(false);
        m_desk.Runtime.Step(0.3);
        m_desk.Input.PressPointer(At(0, 0));
        m_desk.Runtime.Step(0.3);
        Assert.False(Pointer.WentDown);
    }

    [Fact]
    public void ZonesHearEnterAndExitDuringADragAndUnderARestingPointer()
    {
        var zone = Box("zone", 100, new Hovers(m_heard)).Pinned(Anchor.Center, 300);
        m_desk.Show(Box("a", 100, new Drags([])), zone).Press(0, 0).Move(300, 0).Move(0, 0).Release(0, 0);
        zone.AnchoredPosition = default;
        m_desk.Step();
        Assert.Equal("zone.enter zone.exit zone.enter", Heard);
    }

    [Fact]
    public void AnAbandonedDragIsSilentAndLosingTheWindowIsNoClick()
    {
        m_desk.Show(Box("a", 100, new Presses(m_heard), new Drags(m_heard))).Press(0, 0).Move(20, 0);
        m_desk.Input.LastEvent(0)!.IsDragging = false;
        m_desk.Move(40, 0).Release(40, 0).Press(0, 0).Runtime.SetFocus(false);
        m_desk.Step().Release(0, 0);
        Assert.Equal("a.down a.begin a.drag a.up a.down a.up", Heard);
    }

    [Fact]
    public void WhoOwnsTheInputLeavesNothingToTheRest()
    {
        var owner = new Keys(m_heard);
        var inside = Box("inside", 100, new Presses(m_heard)).Pinned(Anchor.Center, 300);
        m_desk.Show(new Node("owner").With(owner).Add(inside), Box("game", 100, new Presses(m_heard)));
        m_desk.Input.Owner = owner;

        m_desk.Input.SetButton(MouseButton.Right, isHeld: true);
        m_desk.Input.Scroll(Vector2.One);
        m_desk.Input.PressKey(Key.S);
        m_desk.Press(0, 0);
        Assert.Equal((0f, false, false), (Mouse.Wheel, Mouse.IsHeld(MouseButton.Right), Keyboard.IsDown(Key.S)));
        Assert.False(Pointer.IsDown || Pointer.WentDown || Keyboard.WentDown(Key.S));
        m_desk.Release(0, 0).Click(300, 0);
        Assert.Equal("S inside.down inside.up inside.click", Heard);

        owner.Enabled = false;
        m_desk.Step().Press(0, 0);
        Assert.True(Pointer.WentDown && Keyboard.IsDown(Key.S));
        Assert.EndsWith("game.down", Heard);
    }

    [Fact]
    public void HitsRunFrontToBackAndWhatIsFilteredCoversNothing()
    {
        m_desk.World.Add(
            new Node("high").With(new CircleCollider(1), new SpriteRenderer { SortingOrder = 5 }),
            new Node("low") { Layer = "Ground" }.With(
                new BoxCollider(Vector2.One),
                new SpriteRenderer(),
                new Presses(m_heard)
            ),
            new Node("off").With(new CircleCollider(1) { Enabled = false })
        );
        m_desk.Show(
            Box("lifted", 100, new Canvas { OverrideSorting = true, SortingOrder = 1 }),
            Box("back", 100),
            Box("front", 100),
            Box("ghost", 100, new CanvasGroup { BlocksPointer = false }),
            new Node().Sized(10).Pinned(Anchor.Center, 40).With(new Mask()).Add(Box("masked", 400))
        );
        Assert.Equal(["lifted", "front", "back", "high", "low"], Pointer.NodesAt(At(0, 0)).Select(node => node.Name));

        m_desk.ScreenRays.EventMask = m_desk.WorldRays.EventMask = LayerMask.Of("Ground");
        m_desk.Click(0, 0);
        Assert.Equal("low.down low.up low.click", Heard);
    }

    [Fact]
    public void TheWorldBeyondTheWindowIsOutOfReach()
    {
        m_desk.World.Add(new Node().With(new CircleCollider(100), new Presses(m_heard)));
        m_desk.Click(0, Canvas.DesignSize.Y / 2 + 20);
        Assert.Equal("", Heard);
        m_desk.Click(0, Canvas.DesignSize.Y / 2 - 20);
        Assert.NotEqual("", Heard);
    }

    [Theory]
    [InlineData(50, 50, true)]
    [InlineData(150, 150, false)]
    [InlineData(-10, 50, false)]
    public void APolygonIsHitInsideItsOutline(float x, float y, bool isHit)
    {
        m_desk.World.Add(new Node { LocalScale = new(2) }.With(new PolygonCollider(new(0, 0), new(1, 0), new(0, 1))));
        Assert.Equal(isHit, Pointer.NodesAt(At(x, y)).Count == 1);
    }

    [Fact]
    public void TargetsAreListedWithAPointThatReachesThem()
    {
        var covered = Box("covered", 50, new Presses(m_heard));
        m_desk.Show(Box("rim", 200, new Presses(m_heard)), covered, Box("lid", 120));

        var target = Assert.Single(PointerTargets.All());
        m_desk.Click(target.Point.X - 960, target.Point.Y - 540);
        Assert.Equal("rim.down rim.up rim.click", Heard);
        Assert.Null(PointerTargets.PointOn(covered));
    }

    [Fact]
    public void AHeldKeyGoesDownOnce()
    {
        m_desk.Input.PressKey(Key.Escape);
        m_desk.Step();
        Assert.True(Keyboard.WentDown(Key.Escape));
        m_desk.Input.PressKey(Key.Escape);
        m_desk.Step();
        Assert.Equal((false, true), (Keyboard.WentDown(Key.Escape), Keyboard.IsDown(Key.Escape)));
    }

    [Fact]
    public void ARestingPointerAllocatesNothing()
    {
        m_desk.World.Add(new Node().With(new CircleCollider(1)));
        m_desk.ScreenRays.EventMask = LayerMask.Of(Node.DEFAULT_LAYER);
        m_desk.Show(Box("a", 100, new Button(), new StackLayout())).Move(0, 0).Step(5);
        var before = GC.GetAllocatedBytesForCurrentThread();
        m_desk.Step(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    private sealed class Presses(List<string> heard)
        : Component,
            IPointerDownHandler,
            IPointerUpHandler,
            IPointerClickHandler
    {
        public void OnPointerDown(PointerEvent pointer) => heard.Add($"{Node.Name}.down");

        public void OnPointerUp(PointerEvent pointer) => heard.Add($"{Node.Name}.up");

        public void OnPointerClick(PointerEvent pointer) => heard.Add($"{Node.Name}.click");
    }

    private sealed class Drags(List<string> heard) : Component, IBeginDragHandler, IDragHandler, IEndDragHandler
    {
        public void OnBeginDrag(PointerEvent pointer) => heard.Add($"{Node.Name}.begin");

        public void OnDrag(PointerEvent pointer) => heard.Add($"{Node.Name}.drag");

        public void OnEndDrag(PointerEvent pointer) => heard.Add($"{Node.Name}.end");
    }

    private sealed class Hovers(List<string> heard) : Component, IPointerEnterHandler, IPointerExitHandler
    {
        public void OnPointerEnter(PointerEvent pointer) => heard.Add($"{Node.Name}.enter");

        public void OnPointerExit(PointerEvent pointer) => heard.Add($"{Node.Name}.exit");
    }

    private sealed class Keys(List<string> heard) : Component, IKeyboardHandler
    {
        public void OnKey(Key key, KeyModifiers modifiers) => heard.Add($"{key}");

        public void OnText(string text) { }

        public void OnFocusLost() { }
    }
}
