namespace Solmira.Campaign.Battle.Units;

/// <summary>The drawing order of what surrounds the units. All but the disc lie on the HUD's layer.</summary>
internal static class UnitSorting
{
    public const int DISC = -700;
    public const int BARS = 0;
    public const int OVERLAY = 10;
    public const int CASTER = 20;
}
