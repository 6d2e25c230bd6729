using Solmira.Common.UI.Feedback;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Trade.Ships;
using Solmira.Resort.Trade.Ships.Screen;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Hud.Buttons;

/// <summary>Opens the harbour. It shows a tick while a ship is back, or else counts the boxes that could be filled.</summary>
internal sealed class HUDCargoShip() : HUDFeatureButton(FeatureKeys.CARGO_SHIP)
{
    internal required Button m_button;
    internal required Node m_notificationBadge;
    internal required Node m_rewardNotification;
    internal required Label m_dealsNotificationText;

    [Inject]
    private readonly CargoShipScreenController.Factory m_cargoShipControllerFactory = null!;

    [Inject]
    private readonly CargoShipService m_cargoShipService = null!;

    [Inject]
    private readonly NotificationManager m_notificationManager = null!;

    public static Node Template(out HUDCargoShip widget) =>
        HudKit
            .Tile("cargo", "hud.cargo_ship", out var button)
            .Add(
                Kit.Badge(out var count).Pinned(Anchor.TopRight, -16, -12).Out(out var badge).Hidden(),
                Kit.Icon(CargoAssets.TICK, 56)
                    .Named("Back")
                    .Pinned(Anchor.TopRight, -16, -12)
                    .Out(out var tick)
                    .Hidden()
            )
            .AsWidget(
                "Ships",
                widget = new HUDCargoShip
                {
                    m_button = button,
                    m_notificationBadge = badge,
                    m_rewardNotification = tick,
                    m_dealsNotificationText = count,
                }
            );

    protected override void WireFeature()
    {
        m_button.Clicked += OpenHarbour;
        Listen<OnExplosionEnd>(RefreshBadge);
        Listen<OnCargoShipLaneEndedAutomaticSignal>(RefreshBadge);
        Listen<OnStorageUpdateItemSignal>(RefreshBadge);
        Listen<OnStorageAddItemSignal>(RefreshBadge);
        Listen<OnApplicationFocusSignal>(RefreshBadge);
    }

    protected override void RefreshBadge()
    {
        var ships = m_cargoShipService.GetCargoships();
        var isBack = m_notificationManager.HasCargoShipRewardAvailable(ships);
        var boxes = isBack ? 0 : m_notificationManager.CargoShipDealsCompleted(ships);
        m_rewardNotification.SetActive(isBack);
        m_notificationBadge.SetActive(boxes > 0);
        m_dealsNotificationText.Text = $"{boxes}";
    }

    private void OpenHarbour()
    {
        if (m_cargoShipService.CargoShipBuilding is { } office)
            OpenOrLeadToRuin(office, () => m_cargoShipControllerFactory.Open(office));
    }
}
