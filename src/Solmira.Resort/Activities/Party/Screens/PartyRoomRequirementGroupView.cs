using Solmira.Resort.Production.Rooms;
using Solmira.Resort.Trade;

namespace Solmira.Resort.Activities.Party.Screens;

/// <summary>A booth: a crate on each shelf, and a badge that counts the full ones.</summary>
internal sealed class PartyRoomRequirementGroupView : Component
{
    private const int LOWEST_CRATE = PartyRoomManager.CRATES_PER_BOOTH - 1;
    private const float SHELF_PITCH = 150;

    internal required Image m_checkContainer;
    internal required Node m_checkImage;
    internal required Label m_quantityText;
    internal required Node m_curtain;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly IPartyRoomManager m_partyRoomManager = null!;

    private IReadOnlyList<IDealRequirement> m_requirements = [];
    private int m_laneIndex;

    public required PartyRoomItemRequirementView[] Boxes { get; init; }

    private bool IsFull => m_requirements.All(crate => crate.IsDone);

    public static Node Template(int lane, Harvest harvest)
    {
        Node[] crates =
        [
            .. Enumerable
                .Range(0, PartyRoomManager.CRATES_PER_BOOTH)
                .Select(shelf =>
                    PartyRoomItemRequirementView
                        .Template(harvest)
                        .Named($"Crate{shelf}")
                        .Pinned(Anchor.Center, 0, 77 - shelf * SHELF_PITCH)
                ),
        ];
        var badge = Kit.Stack(Kit.Caption(out var quantity), Kit.Icon("check", 50).Out(out var check))
            .Named("Badge")
            .On(PartyAssets.FOLDER + "badge-red")
            .Sized(128, 60)
            .Pinned(Anchor.Top, 0, -134);
        var curtain = Kit.Picture($"{PartyAssets.FOLDER}curtain-{lane + 1}").Pinned(Anchor.Center, 0, -68);
        var ribbon = Kit.Picture($"{PartyAssets.FOLDER}ribbon-{lane + 1}").Pinned(Anchor.Top, 0, -52);
        return Kit.Stack([Kit.Picture($"{PartyAssets.FOLDER}booth-{lane + 1}"), ribbon, curtain, .. crates, badge])
            .Named($"Booth{lane}")
            .With(
                new PartyRoomRequirementGroupView
                {
                    Boxes = Array.ConvertAll(crates, crate => crate.Get<PartyRoomItemRequirementView>()),
                    m_checkContainer = badge.Get<Image>(),
                    m_checkImage = check,
                    m_quantityText = quantity,
                    m_curtain = curtain,
                }
            );
    }

    public void SetInfo(
        IReadOnlyList<IDealRequirement> dealRequirements,
        int laneIndex,
        float xpMultiplier,
        float softCurrencyMultiplier
    )
    {
        (m_requirements, m_laneIndex) = (dealRequirements, laneIndex);
        foreach (var (index, (box, crate)) in Boxes.Zip(dealRequirements).Index())
            box.SetInfo(
                (DealItemRequirement)crate,
                CheckCompletion,
                index,
                laneIndex,
                popUpShowerBottom: index == LOWEST_CRATE,
                xpMultiplier,
                softCurrencyMultiplier
            );
        CheckState();
    }

    /// <summary>Shows its crates, or draws the curtain.</summary>
    public void SetOpen(bool isOpen)
    {
        m_curtain.SetActive(!isOpen);
        m_checkContainer.Node.SetActive(isOpen);
        foreach (var (index, box) in Boxes.Index())
        {
            box.HideToolipShower();
            box.Node.SetActive(isOpen && index < m_requirements.Count);
            if (isOpen)
                box.Animtion();
        }
    }

    public void CheckState()
    {
        m_checkContainer.Sprite = Art.Get(PartyAssets.FOLDER + (IsFull ? "badge-green" : "badge-red"));
        m_checkImage.SetActive(IsFull);
        m_quantityText.Node.SetActive(!IsFull);
        m_quantityText.Text = $"{m_requirements.Count(crate => crate.IsDone)}/{m_requirements.Count}";
    }

    private void CheckCompletion()
    {
        if (IsFull && m_partyRoomManager.CurrentPartyRoom is { } party)
            m_signalBus.Fire(new OnCompleteGroupDealPartyRoomSignal(party, m_laneIndex));
        CheckState();
    }
}
