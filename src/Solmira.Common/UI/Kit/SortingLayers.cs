namespace Solmira.Common.UI;

/// <summary>The sorting layers of the game.</summary>
public static class SortingLayers
{
    /// <summary>The sea and the ground of a map.</summary>
    public const string TILEMAP_GROUND = "Tilemap/Ground";
    public const string WORLD = Renderer.DEFAULT_LAYER;

    /// <summary>What stands on a map, in front of its ground.</summary>
    public const string TILEMAP_DYNAMIC = "Tilemap/Dynamic";

    /// <summary>A building that has been lifted off the map.</summary>
    public const string TILEMAP_EDITOR = "Tilemap/Editor";
    public const string CLICKABLE = "Clickable";

    /// <summary>The front of the world, still behind the interface.</summary>
    public const string OVER_ALL = "OverAll";
    public const string HUD = "UI/HUD";
    public const string SCREENS = "UI/Default";
    public const string DRAGGABLES = "Draggables";
    public const string TOOLTIP = "UI/Tooltip";

    /// <summary>Floating texts and flying icons.</summary>
    public const string FEEDBACK = "UI/Feedback";

    /// <summary>The loading cover, and the dialogs that must show over it.</summary>
    public const string SYSTEM = "UI/System";

    public static IReadOnlyList<string> BackToFront { get; } =
    [
        TILEMAP_GROUND,
        WORLD,
        TILEMAP_DYNAMIC,
        TILEMAP_EDITOR,
        CLICKABLE,
        OVER_ALL,
        HUD,
        SCREENS,
        DRAGGABLES,
        TOOLTIP,
        FEEDBACK,
        SYSTEM,
    ];
}
