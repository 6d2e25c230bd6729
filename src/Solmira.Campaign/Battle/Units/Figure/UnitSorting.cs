namespace Solmira.Campaign.Battle.Units.Figure;

/// <summary>The drawing order of what surrounds the units.</summary>
internal static class UnitSorting
{
    /// <summary>The layer over the units of every row. Numbers lie on it too, over all the bars.</summary>
    public const string TOP = SortingLayers.OVER_ALL;

    /// <summary>Of what marks a unit, which hides no bar.</summary>
    public const string MARKS = SortingLayers.CLICKABLE;
    public const int DISC = -700;
    public const int BARS = -2;
    public const int GIANT_BARS = -1;

    /// <summary>
    /// Behind the others of his row, so that his reach hides nobody whom he fights, and with room for those who shine
    /// through him.
    /// </summary>
    public const int GIANT_STEP_BACK = 2;

    /// <summary>Of a giant's touch area: behind those of all others, so that he hides nobody from the pointer.</summary>
    public const int GIANT_TOUCH = -1;

    // These two lie on the HUD's layer, over all that is on the board.
    public const int OVERLAY = 10;
    public const int CASTER = 20;
}
