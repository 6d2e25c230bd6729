namespace Solmira.Campaign.Battle.Units;

/// <summary>The drawing order of what surrounds the units.</summary>
internal static class UnitSorting
{
    /// <summary>The layer over the units of every row. The fight's numbers lie on it too, over all the bars.</summary>
    public const string TOP = SortingLayers.OVER_ALL;
    public const int DISC = -700;
    public const int BARS = -1;
    public const int GIANT_BARS = 0;

    // These two lie on the HUD's layer, over all that is on the board.
    public const int OVERLAY = 10;
    public const int CASTER = 20;
}
