using Solmira.Common.UI.Raycasting;

namespace Solmira.Resort.Buildings.Views;

internal static class WorldCanvas
{
    /// <summary>Shows a piece of interface on the map, centred on the node, at 100 pixels to a unit.</summary>
    public static Node Of(Node content, out Canvas canvas)
    {
        canvas = new Canvas { Space = CanvasSpace.World, SortingLayer = SortingLayers.CLICKABLE };
        var node = new Node("Canvas") { LocalScale = new Vector2(0.01f) };
        return node.With(canvas, new FennickGraphicRaycaster()).Add(content.Pinned(Anchor.Center));
    }
}
