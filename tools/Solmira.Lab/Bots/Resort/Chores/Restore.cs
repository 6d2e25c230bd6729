namespace Solmira.Lab.Bots.Resort.Chores;

/// <summary>Restores ruins, and gives a producer its second level if a quest asks for it.</summary>
internal sealed class Restore(GameDriver game, Plan plan) : IChore
{
    public bool TryDo()
    {
        var affordable = game.Standing.Where(building =>
            plan.Savings.Matters(building) && building.CanUpgrade() && !building.IsUpgrading
        );
        if (affordable.MaxBy(building => game.IsAskedFor(building.ModelKey)) is not { } next)
            return false;
        game.TapBuilding(next);
        if (!next.IsLocked)
            game.Tap("Plaque/Upgrade");
        game.Tap("UpgradeBuildingScreen/Upgrade");
        game.Until(() => next.IsUpgrading, 2);
        return true;
    }
}
