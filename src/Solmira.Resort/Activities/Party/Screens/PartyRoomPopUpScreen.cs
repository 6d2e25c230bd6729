using Solmira.Resort.UI;

namespace Solmira.Resort.Activities.Party.Screens;

internal sealed class PartyRoomPopUpScreenController(IPartyRoomManager partyRoomManager, Action onConfirmCallback)
    : IScreenController
{
    public IPartyRoom? PartyRoom => partyRoomManager.CurrentPartyRoom;
    public float TradeLaneCooldown => partyRoomManager.TradeLaneCooldown;

    public void OnConfirmParty() => onConfirmCallback();
}

/// <summary>Asks before a party is ended with booths still open, and shows which prizes that gives up.</summary>
internal sealed class PartyRoomPopUpScreen : UIScreen<PartyRoomPopUpScreenController>
{
    private const string DESCRIPTION_TEXT_KEY = "screen.party_room_pop_up.description";

    internal required Label m_descriptionText;
    internal required RewardItemsView[] m_rows;
    internal required Button m_confirmButton;

    [Inject]
    private readonly AssetService m_assetService = null!;

    private IPartyRoom? m_party;

    public static Node Template()
    {
        RewardItemsView[] rows = [.. Enumerable.Range(0, PartyRoomManager.BOOTHS).Select(_ => Prize())];
        return ResortKit
            .Popup(
                Kit.Title("screen.party_room_pop_up.title"),
                Kit.Row([.. rows.Select(row => row.Root)]),
                Kit.Body(out var description).Wrapped().Wide(760),
                Kit.Button(ButtonStyle.Primary, "screen.party_room.claim", out var confirm).Named("Confirm")
            )
            .With(
                new PartyRoomPopUpScreen
                {
                    m_descriptionText = description,
                    m_rows = rows,
                    m_confirmButton = confirm,
                    ShouldShowWorld = true,
                }
            );
    }

    protected override void OnInit() =>
        m_confirmButton.Clicked += () =>
        {
            Hide();
            Controller.OnConfirmParty();
        };

    protected override void OnBeforeShow()
    {
        var wait = TimeSpan.FromSeconds(Controller.TradeLaneCooldown).ToDisplayableDateTimeRelevantParts(2);
        m_descriptionText.Text = m_i18N.Get(DESCRIPTION_TEXT_KEY, wait);
        OnRefresh();
    }

    protected override void OnRefresh()
    {
        m_party = Controller.PartyRoom;
        foreach (var (index, row) in m_rows.Index())
        {
            var group = m_party?.PartyRoomGroups.ElementAtOrDefault(index);
            row.Root.SetActive(group is not null);
            row.StatusImage.Sprite = m_assetService.GetStatusIcon(index < m_party?.FilledLanes);
            row.Items.Show(group);
        }
    }

    protected override void OnUpdate()
    {
        if (Controller.PartyRoom != m_party)
            Hide();
    }

    private static RewardItemsView Prize() =>
        new(
            Kit.Inset(Kit.Icon(out var status, 72), PartyRoomGroupView.Template().Out(out PartyRoomGroupView items)),
            status,
            items
        );

    internal readonly record struct RewardItemsView(Node Root, Image StatusImage, PartyRoomGroupView Items);
}
