using Solmira.Resort.World.Balloons;

namespace Solmira.Resort.World.Pointing;

/// <summary>Points at things on the map, which are of any shape.</summary>
internal static class MapPointing
{
    /// <summary>From the roof downwards, as shares of the height.</summary>
    private static readonly float[] s_heights = [0.8f, 0.7f, 0.6f, 0.5f, 0.4f, 0.3f, 0.2f];

    /// <summary>From above, to a spot that answers the pointer.</summary>
    /// <param name="part">Where to look for the spot, in a thing whose parts lie far apart.</param>
    public static TutorialPointer.Data DownTo(Node target, Node? part = null) =>
        new(target, PointerDirection.Down, PointerType.CURVE_ARROW)
        {
            WorldOffset = FindSpot(part ?? target) - target.Position,
        };

    /// <summary>
    /// From above, to the balloon that hangs over a building, so that it can be read; from the side if another hangs over
    /// that one; or else to the building.
    /// </summary>
    public static TutorialPointer.Data ToBalloonOf(Node building)
    {
        var balloons = building.FindAll<Balloon>().FindAll(static balloon => balloon.Content.IsActive);
        if (balloons.MinBy(static balloon => balloon.Content.WorldRect.Min.Y) is not { Content: var lowest })
            return DownTo(building);
        var direction = balloons.Count > 1 ? PointerDirection.Right : PointerDirection.Down;
        return new(lowest, direction, PointerType.CURVE_ARROW);
    }

    private static Vector2 FindSpot(Node target)
    {
        if (target.FindAll<Collider>().MaxBy(shape => shape.Bounds.Size.X * shape.Bounds.Size.Y) is not { } shape)
            return target.Position;
        var middleLine = s_heights.Select(height => shape.Bounds.At(new Vector2(0.5f, height)));
        return middleLine.Where(shape.Contains).FirstOrDefault(shape.Bounds.Center);
    }
}
