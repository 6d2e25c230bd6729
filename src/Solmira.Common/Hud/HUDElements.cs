namespace Solmira.Common.Hud;

/// <summary>The parts of the HUD that a screen wants to stay visible.</summary>
[Flags]
public enum HUDElements
{
    None = 0,
    CurrencyHUD = 2,
}
