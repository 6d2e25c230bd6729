using Solmira.Common.UI.Raycasting;

namespace Solmira.Resort.World.Balloons;

/// <summary>A piece of interface that hangs in the world and keeps its size readable at every zoom.</summary>
internal sealed class Balloon : Component
{
    /// <summary>At the usual zoom, a pixel of the design is then about a pixel on the screen.</summary>
    private const float UNITS_PER_PIXEL = 0.0128f;

    [Inject]
    private readonly BalloonZoomManager m_balloonZoomManager = null!;

    /// <summary>Hangs a layout in the world, with the middle of its bottom edge on the node that is returned.</summary>
    public static Node Holding(out Canvas canvas, Node content, int order = 0)
    {
        canvas = new Canvas
        {
            Space = CanvasSpace.World,
            SortingLayer = SortingLayers.CLICKABLE,
            SortingOrder = order,
        };
        var sheet = new Node("Canvas") { LocalScale = new Vector2(UNITS_PER_PIXEL) }.With(
            canvas,
            new StackLayout(),
            new FennickGraphicRaycaster()
        );
        return new Node(nameof(Balloon)).With(new Balloon()).Add(sheet.Add(content.Anchored(Anchor.Bottom)));
    }

    /// <summary>The white pin round one icon, bobbing, for <see cref="Holding"/>.</summary>
    /// <param name="checkMark">A green tick on its shoulder.</param>
    public static Node Pin(out Image pin, out Image icon, out Node checkMark) =>
        Kit.Stack(
            Kit.Stack(
                    Kit.Picture("resort/balloons/pin", out pin).Solid(),
                    Kit.Icon(out icon, 58).Pinned(Anchor.Top, 0, -45),
                    Kit.Icon("check", 40).Pinned(Anchor.TopRight, -12, -14).Out(out checkMark)
                )
                .Drifting(0, 4, 1.2f)
        );

    protected override void OnEnable() => m_balloonZoomManager.AddBallon(Node);

    protected override void OnDisable() => m_balloonZoomManager.RemoveBallon(Node);
}
