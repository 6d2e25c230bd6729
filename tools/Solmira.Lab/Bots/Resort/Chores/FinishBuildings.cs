using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Upgrading;

namespace Solmira.Lab.Bots.Resort.Chores;

/// <summary>Cuts the ribbon of what is built, and hands over the materials that it still takes.</summary>
internal sealed class FinishBuildings(GameDriver game) : IChore
{
    public bool TryDo()
    {
        if (game.Standing.FirstOrDefault(IsDue) is not { } building)
            return false;
        game.TapBuilding(building);
        if (game.FrontScreen is UpgradeBuildingScreen)
            game.Tap("UpgradeBuildingScreen/Upgrade");
        game.Until(() => !building.IsUpgrading, 2);
        game.Wait(1);
        return true;
    }

    private bool IsDue(IBuilding building) =>
        building.IsUpgradeComplete && (!building.IsBuying || game.CanPay(building.CurrentUpgradeRequirements ?? []));
}
