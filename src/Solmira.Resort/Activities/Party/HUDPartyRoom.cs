using Solmira.Resort.Activities.Party.Screens;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Trade;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Activities.Party;

/// <summary>Opens the party, also while its tent lies in ruins, and counts the crates that could be filled.</summary>
internal sealed class HUDPartyRoom() : HUDFeatureButton(FeatureKeys.PARTY_ROOM)
{
    internal required Button m_button;
    internal required Node m_notification;
    internal required Label m_notificationText;

    [Inject]
    private readonly IPartyRoomManager m_partyRoomManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly PartyRoomScreenController.Factory m_controllerFactory = null!;

    public static Node Template(out HUDPartyRoom widget) =>
        HudKit
            .Tile("party", "hud.party_room", out var button)
            .Add(Kit.Badge(out var count).Hidden().Out(out var badge))
            .AsWidget(
                "Party",
                widget = new HUDPartyRoom
                {
                    m_button = button,
                    m_notification = badge,
                    m_notificationText = count,
                }
            );

    protected override void WireFeature()
    {
        m_button.Clicked += m_controllerFactory.Open;
        Listen<OnStorageUpdateItemSignal>(RefreshBadge);
        Listen<OnStorageAddItemSignal>(RefreshBadge);
        Listen<OnStartPartyRoomSignal>(RefreshBadge);
        Listen<OnCompleteDealPartyRoomSignal>(RefreshBadge);
        Listen<OnCompletePartyRoomSignal>(RefreshBadge);
    }

    protected override void RefreshBadge()
    {
        var count = m_partyRoomManager.CurrentPartyRoom is { Started: true } party
            ? party.Requirements.SelectMany(booth => booth).CountDeliverable(m_storageManager)
            : 0;
        m_notification.SetActive(count > 0);
        m_notificationText.Text = $"{count}";
    }
}
