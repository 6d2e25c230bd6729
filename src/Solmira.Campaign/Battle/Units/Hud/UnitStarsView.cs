namespace Solmira.Campaign.Battle.Units.Hud;

/// <summary>
/// A unit's merge level as stars that grow leftwards from its node, or as a skull for a boss. Everyone has the first
/// star, so it shows only with a second.
/// </summary>
internal sealed class UnitStarsView : Component
{
    private const int SKULL_LEVEL = -1;
    private const float SIZE = 28;
    private const float STEP = 11;

    /// <summary>The number of stars that the unit has, or -1 for the skull.</summary>
    public int Quantity { get; private set; }

    public void UpdateStars() => SetStarsActive(Node.FindInParents<BattleUnit>()!.CurrentMergeStatsData.MergeLevel);

    public void SetStarsActive(int quantity)
    {
        if (quantity == Quantity)
            return;

        Quantity = quantity;
        Node.DestroyChildren();
        if (quantity == SKULL_LEVEL)
            Node.Add(UnitPlacement.Symbol("icons/skull", SIZE + 8).At(-4, 0));
        for (var star = quantity - 1; quantity > 1 && star >= 0; star--)
            Node.Add(UnitPlacement.Symbol("icons/star", SIZE).At(-star * STEP, 0));
    }

    // Whoever spawns a unit may give it other stats at once.
    protected override void OnStart() => UpdateStars();
}
