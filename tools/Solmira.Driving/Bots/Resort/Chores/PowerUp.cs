using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Spends coupons and blueprints at the observatory, on the building that has had the fewest.</summary>
internal sealed class PowerUp(GameDriver game) : IChore
{
    public bool TryDo()
    {
        if (!game.IsOpen(BuildingPowerupUpgradeService.TECHNOLOGY_CENTER_KEY))
            return false;
        var service = game.Resolve<BuildingPowerupUpgradeService>();
        var hasCoupon = game.Storage.GetItemAmount((int)ItemID.Upgrade_Building_Coupom) > 0;
        var models = game.Producers.Select(producer => game.ModelOf(producer.FactoryKey));
        if (
            models.Where(model => (hasCoupon || service.CanUpgrade(model)) && NextStep(model) is not null).MinBy(Level)
            is not { } next
        )
            return false;
        var level = Level(next);
        game.TapBuilding(game.BuildingOf(BuildingPowerupUpgradeService.TECHNOLOGY_CENTER_KEY));
        game.ScrollTo($"Cabinet/{next.Key}", "Cabinet");
        game.Tap($"Cabinet/{next.Key}");
        game.Tap($"Flasks/{NextStep(next)}");
        game.Tap(hasCoupon ? "Desk/Coupon" : "Upgrade");
        game.Until(() => Level(next) > level, 2);
        return true;

        PowerupType? NextStep(IBuildingModel model) =>
            game
                .Powerups.GetAvailableBuildingPowerupByLevel(model, Level(model))
                .FindLast(step => !service.IsPowerupOnMaxLevel(model, step.UpgradeType))
                ?.UpgradeType;
    }

    private int Level(IBuildingModel model) => game.Powerups.GetOverallLevel(model);
}
