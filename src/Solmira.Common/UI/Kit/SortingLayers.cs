namespace Solmira.Common.UI;

/// <summary>The sorting layers of the game.</summary>
public static class SortingLayers
{
    public const string WORLD = Renderer.DEFAULT_LAYER;
    public const string CLICKABLE = "Clickable";
    public const string HUD = "UI/HUD";
    public const string SCREENS = "UI/Default";
    public const string DRAGGABLES = "Draggables";
    public const string TOOLTIP = "UI/Tooltip";

    /// <summary>Floating texts and flying icons.</summary>
    public const string FEEDBACK = "UI/Feedback";

    /// <summary>The loading cover, and the dialogs that must show over it.</summary>
    public const string SYSTEM = "UI/System";

    public static IReadOnlyList<string> BackToFront { get; } =
    [WORLD, CLICKABLE, HUD, SCREENS, DRAGGABLES, TOOLTIP, FEEDBACK, SYSTEM];
}
