using Solmira.Common.Tutorial;
using Solmira.Common.UI.Raycasting;

namespace Solmira.Game.Tests.Common.UI;

public sealed class KitTests : IDisposable
{
    private readonly GameDriver m_game = new(stage: ComposeStage);

    public KitTests() => m_game.Step();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void ADropdownPicksAnOptionAndOtherwiseOnlyCloses()
    {
        Show(
            Kit.Row(Kit.Dropdown(out var dropdown), Counting("beside", out var clicks).Out(out var beside))
                .Anchored(Anchor.Bottom)
        );
        dropdown.Options = ["All", "Rare", "Epic"];
        List<int> chosen = [];
        dropdown.ValueChanged += chosen.Add;

        m_game.Tap(dropdown);
        m_game.Tap("Epic");
        m_game.Tap(dropdown);
        Assert.Null(PointerTargets.PointOn(beside));
        m_game.Tap(new Int2(10, 10));
        Assert.False(dropdown.IsOpen);
        m_game.Tap(dropdown);
        m_game.Key(Key.Escape);

        Assert.Equal([2], chosen);
        Assert.Equal(("Epic", false, 0), (dropdown.Caption.Text, dropdown.IsOpen, clicks.Count));
    }

    [Fact]
    public void ABarThatStartedEmptyStaysInsideItsTrack()
    {
        Show(Kit.Column(Kit.Bar(ButtonStyle.Primary, out var bar)).Wide(408));
        bar.Value = 0.5f;
        m_game.Step();
        Assert.Equal(200, bar.Fill.Node.Size.X);
    }

    [Fact]
    public void ADialogWithALongListStaysOnTheScreenAndScrollsToItsEnd()
    {
        var list = Kit.Column(Kit.Space(500), Kit.Space(500), Kit.Space(500), Counting("last", out var clicks));
        Show(Kit.Dialog(Kit.Scroll(Axis.Vertical, out var view, list).Flex()).Out(out var dialog));
        Assert.InRange(dialog.Size.Y, 900, 1080);
        Assert.False(m_game.Sees("last"));

        m_game.Drag(view.Scrollbar!.Node.Children[0], new Int2(640, 719));
        m_game.Tap("last");
        Assert.Single(clicks);
    }

    [Fact]
    public void TheTutorialLockLeavesOnlyItsLayersOnCanvasesAndInTheWorld()
    {
        var pointed = Counting("pointed", out _);
        pointed.Layer = NodeLayers.TUTORIAL_UI;
        Show(pointed, Kit.Scrim());
        m_game.Runtime.Scenes.Active.Add(
            new Node("hut").With(new CircleCollider(1)),
            new Node("cell") { Layer = NodeLayers.TUTORIAL_WORLD }.With(new CircleCollider(1)),
            new Node("guide") { Layer = NodeLayers.TUTORIAL }.With(new CircleCollider(1))
        );
        IEnumerable<string> Hits() =>
            Pointer.NodesAt(m_game.Runtime.ScreenSize / 2).Select(node => node.Name).Distinct();

        m_game.Resolve<SignalBus>().Fire<OnTutorialLockSignal>();
        Assert.Equal(["pointed", "cell", "guide"], Hits());
        m_game.Resolve<SignalBus>().Fire<OnTutorialUnlockSignal>();
        Assert.Equal(["Scrim", "pointed", "hut", "cell", "guide"], Hits());
    }

    private static Node Counting(string name, out List<string> clicks)
    {
        var heard = clicks = [];
        var node = Kit.IconButton(ButtonStyle.Primary, "plus", out var button).Named(name);
        button.Clicked += () => heard.Add(name);
        return node;
    }

    private static void ComposeStage(Scene scene) =>
        scene
            .Install(new RaycastInstaller())
            .Add(
                new Node("World camera").With(new Camera(), new FennickPhysics2DRaycaster()),
                new Node("Tutorial camera").With(
                    new Camera
                    {
                        Depth = 1,
                        Layers = new HashSet<string> { NodeLayers.TUTORIAL },
                    },
                    new WorldRaycaster(),
                    new TutorialCameraController()
                )
            );

    private void Show(params Node[] nodes)
    {
        m_game.Runtime.Scenes.Active.Add(Kit.Canvas(SortingLayers.SCREENS, 0, Kit.Screen(nodes)));
        m_game.Step();
    }
}
