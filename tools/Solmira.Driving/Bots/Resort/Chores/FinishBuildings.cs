using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Upgrading;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Cuts the ribbon of what is built, and hands over the materials that it still takes.</summary>
internal sealed class FinishBuildings(GameDriver game) : IChore
{
    /// <summary>One that others hide must not hold up the rest.</summary>
    private readonly Dictionary<Guid, int> m_attempts = [];

    public bool TryDo()
    {
        if (game.Standing.Where(IsDue).MinBy(one => m_attempts.GetValueOrDefault(one.Id)) is not { } building)
            return false;
        m_attempts[building.Id] = m_attempts.GetValueOrDefault(building.Id) + 1;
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
