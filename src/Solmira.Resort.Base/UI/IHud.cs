namespace Solmira.Resort.UI;

/// <summary>Lets a screen bring the HUD back when its own show is over.</summary>
internal interface IHud
{
    /// <summary>Shows what fits the screen on top.</summary>
    void RefreshInGameElements();
}
