namespace Solmira.Game.UI;

/// <summary>The sorting layers of the game.</summary>
public static class SortingLayers
{
    public const string WORLD = Renderer.DEFAULT_LAYER;
    public const string CLICKABLE = "Clickable";
    public const string HUD = "UI/HUD";
    public const string SCREENS = "UI/Default";
    public const string DRAGGABLES = "Draggables";
    public const string TOOLTIP = "UI/Tooltip";

    public static IReadOnlyList<string> BackToFront { get; } = [WORLD, CLICKABLE, HUD, SCREENS, DRAGGABLES, TOOLTIP];
}
