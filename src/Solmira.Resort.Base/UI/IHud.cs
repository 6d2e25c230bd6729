namespace Solmira.Resort.UI;

/// <summary>The resort's HUD as the screens below it know it.</summary>
internal interface IHud
{
    /// <summary>Shows what fits the screen on top.</summary>
    void RefreshInGameElements();
}
