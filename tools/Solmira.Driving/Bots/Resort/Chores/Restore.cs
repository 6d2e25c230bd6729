using Solmira.Resort.Buildings;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Restores ruins, and gives producers their second level: when a quest asks for it, or from what is to spare.</summary>
internal sealed class Restore(GameDriver game, Plan plan) : IChore
{
    /// <summary>A producer stands still until its ribbon is cut.</summary>
    private const double UPGRADE_SECONDS = 200;

    public bool TryDo()
    {
        var affordable = game.Standing.Where(building =>
            building.CanUpgrade() && !building.IsUpgrading && (plan.Savings.Matters(building) || IsWorthIt(building))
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

    private bool IsWorthIt(IBuilding building) =>
        building.Model.IsProducer
        && plan.SecondsLeft > UPGRADE_SECONDS
        && plan.Savings.Allow(building.CurrentUpgradeRequirements ?? [])
        && plan.Savings.IsSmallChange(building.CurrentUpgradeRequirements ?? []);
}
