using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Buildings.Notifications;

/// <summary>Keeps the observatory's pin away unless the player has the blueprints for a power-up.</summary>
internal sealed class TechnologyCenterBalloon(Node pin) : Component, IOnLoadComplete
{
    [Inject]
    private readonly BuildingPowerupManager m_powerupManager = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    public void OnLoadComplete() => Check();

    protected override void OnStart()
    {
        Listen<OnStorageAddItemSignal>(signal => CheckFor(signal.Item));
        Listen<OnStorageRemoveItemSignal>(signal => CheckFor(signal.Item));
        Listen<OnBuildingPowerupUpgradeSignal>(Check);
        Listen<OnLaneUnlockedSignal>(Check);
        Listen<OnBuildingUnlockedSignal>(Check);
        Check();
    }

    private void CheckFor(IItem item)
    {
        if (item.ItemType == ItemType.BLUEPRINTS)
            Check();
    }

    private void Check() =>
        pin.SetActive(!m_friendMode.IsFriendMode && m_powerupManager.CheckIfAnyBuildingIsAvailableToPowerUp());
}
