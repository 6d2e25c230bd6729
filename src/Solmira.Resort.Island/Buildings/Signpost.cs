using Solmira.Resort.World.Cameras;

namespace Solmira.Resort.Buildings;

/// <summary>Says in words where a building stands.</summary>
internal sealed class Signpost(BuildingService buildings, CameraManager cameras, I18N i18N)
{
    /// <summary>From the right, against the clock.</summary>
    private static readonly string[] s_ways =
    [
        "east",
        "north_east",
        "north",
        "north_west",
        "west",
        "south_west",
        "south",
        "south_east",
    ];

    /// <summary>What is so near to a building needs no direction.</summary>
    private static readonly Vector2 s_neighbourhood = new(14, 9);

    /// <summary>Adds the way to what the building is called, from another one or else from the middle of the view.</summary>
    public string WithWay(string name, string modelKey, string? originKey = null)
    {
        if (buildings.GetBuildingView(modelKey) is not { } view)
            return name;
        var map = cameras.MainCamera.View;
        var (here, nearby) =
            originKey is not null && buildings.GetBuildingView(originKey) is { } origin
                ? (origin.Node.Position, s_neighbourhood)
                : (map.Center, map.Size / 2);
        var offset = view.Node.Position - here;
        var eighth = (int)MathF.Round(MathF.Atan2(offset.Y, offset.X) / MathF.Tau * s_ways.Length);
        var isNear = Rect.Around(default, nearby).Contains(offset);
        var way = isNear ? "near" : s_ways[(eighth + s_ways.Length) % s_ways.Length];
        return i18N.Get($"building.way.{way}", name);
    }
}
