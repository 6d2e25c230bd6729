using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Pointing;

namespace Solmira.Game.Tests.Resort.World;

public sealed class ClickHandlerTests
{
    [Fact]
    public void EachEventGoesToTheEnabledReceiversOfTheNearestNodeThatHasItsKind()
    {
        using var game = GameDriver.InResort();
        List<string> heard = [];
        var child = new Node("Child").With(
            new SortingGroup { SortingLayer = SortingLayers.OVER_ALL },
            new BoxCollider(new Vector2(2)),
            new Clicked("first", heard),
            new Clicked("disabled", heard) { Enabled = false },
            new Clicked("second", heard)
        );
        var place = game.WorldCamera.Node.Position;
        game.Resolve<Grid>()
            .Node.Add(
                new Node { LocalPosition = place }
                    .With(new Clicked("parent", heard), new Released(heard))
                    .Add(child)
            );
        var point = game.LookAt(place);

        game.Tap(point);
        game.Resolve<CameraManager>().DisableMovement();
        game.Drag(point, point + new Int2(300, 0));

        Assert.Equal(["up", "first", "second", "up"], heard);
    }

    private sealed class Clicked(string name, List<string> heard) : Component, IPointerClickReceiver
    {
        public void OnPointerClick(PointerEvent eventData) => heard.Add(name);
    }

    private sealed class Released(List<string> heard) : Component, IPointerUpReceiver
    {
        public void OnPointerUp(PointerEvent eventData) => heard.Add("up");
    }
}
