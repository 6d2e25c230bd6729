using Solmira.Game.Tutorial;
using Solmira.Game.UI.Raycasting;
using Solmira.Lab.Driving;

namespace Solmira.Game.Tests.UI;

public sealed class KitTests
{
    [Fact]
    public void ADropdownPicksAnOptionAndOtherwiseOnlyCloses()
    {
        using var game = Show(Kit.Row(Kit.Dropdown(out var dropdown), Counting("beside", out var clicks)).Anchored(Anchor.Bottom));
        dropdown.Options = ["All", "Rare", "Epic"];
        List<int> chosen = [];
        dropdown.ValueChanged += chosen.Add;

        game.Tap(dropdown);
        game.Tap("Epic");
        game.Tap(dropdown);
        Assert.False(game.Sees("beside"));
        game.Tap(new Int2(10, 10));
        Assert.False(dropdown.IsOpen);
        game.Tap(dropdown);
        game.Key(Key.Escape);

        Assert.Equal([2], chosen);
        Assert.Equal(("Epic", false, 0), (dropdown.Caption.Text, dropdown.IsOpen, clicks.Count));
    }

    [Fact]
    public void ABarThatStartedEmptyStaysInsideItsTrack()
    {
        using var game = Show(Kit.Column(Kit.Bar(ButtonStyle.Primary, out var bar)).Wide(408));
        bar.Value = 0.5f;
        game.Step();
        Assert.Equal(200, bar.Fill.Node.Size.X);
    }

    [Fact]
    public void ADialogWithALongListStaysOnTheScreenAndScrollsToItsEnd()
    {
        var list = Kit.Column(Kit.Space(500), Kit.Space(500), Kit.Space(500), Counting("last", out var clicks));
        using var game = Show(Kit.Dialog(Kit.Scroll(Axis.Vertical, out var view, list).Flex()).Out(out var dialog));
        Assert.InRange(dialog.Size.Y, 900, 1080);
        Assert.False(game.Sees("last"));

        game.Drag(view.Scrollbar!.Node.Children[0], new Int2(640, 719));
        game.Tap("last");
        Assert.Single(clicks);
    }

    [Fact]
    public void TheTutorialLockLeavesOnlyItsLayersOnCanvasesAndInTheWorld()
    {
        var pointed = Counting("pointed", out _);
        pointed.Layer = NodeLayers.TUTORIAL_UI;
        using var game = Show(pointed, Kit.Scrim());
        game.Runtime.Scenes.Active.Add(
            new Node("hut").With(new CircleCollider(1)),
            new Node("cell") { Layer = NodeLayers.TUTORIAL_WORLD }.With(new CircleCollider(1))
        );
        IEnumerable<string> Hits() => Pointer.NodesAt(game.Runtime.ScreenSize / 2).Select(node => node.Name);

        game.Resolve<SignalBus>().Fire<OnTutorialLockSignal>();
        Assert.Equal(["pointed", "cell"], Hits());
        game.Resolve<SignalBus>().Fire<OnTutorialUnlockSignal>();
        Assert.Equal(["Scrim", "pointed", "hut", "cell"], Hits());
    }

    private static Node Counting(string name, out List<string> clicks)
    {
        var heard = clicks = [];
        var node = Kit.IconButton(ButtonStyle.Primary, "plus", out var button).Named(name);
        button.Clicked += () => heard.Add(name);
        return node;
    }

    private static GameDriver Show(params Node[] nodes)
    {
        var game = new GameDriver(
            stage: scene =>
                scene
                    .Install(new RaycastInstaller())
                    .Add(new Node().With(new Camera(), new FennickPhysics2DRaycaster()), Kit.Canvas(SortingLayers.SCREENS, 0, Kit.Screen(nodes)))
        );
        game.Step(2);
        return game;
    }
}
