using Solmira.Common.Core.Audio;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.Shop.PiggyBank;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Ships.Screen;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.World.Pointing;

namespace Solmira.Resort.Activities.Party.Screens;

/// <summary>A crate of a booth. Filling it pays coins and experience at once.</summary>
internal sealed class PartyRoomItemRequirementView : Component, IPointerDownReceiver
{
    private const float BOUNCE_SECONDS = 0.1f;

    private static readonly AudioEvent s_loadSound = new("play_party_room_load");

    internal required ItemRequirementView m_requirementView;
    internal required CargoShipPopUpShower m_popUpShower;
    internal required Image m_boxImage;
    internal required Node m_glow;
    internal required Harvest m_harvest;

    [Inject]
    private readonly IPartyRoomManager m_partyRoomManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly BuyMissingItemScreenController.Factory m_missingItems = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly IAPService m_iapService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly BuildingPowerupManager m_powerupManager = null!;

    private Action? m_callbackComplete;
    private bool m_popUpShowerBottom;
    private float m_xpMultiplier;
    private float m_softCurrencyMultiplier;
    private int m_index;
    private int m_laneIndex;

    /// <summary>Null until a party has had a crate for this shelf.</summary>
    public DealItemRequirement? DealItemRequirement { get; private set; }

    public static Node Template(Harvest harvest)
    {
        var glow = Kit.Icon(CargoAssets.FOLDER + "shine", 190).Pulsing(1.1f, 0.9f).Pinned(Anchor.Bottom, 0, 92);
        var tag = Kit.Stack(Kit.Text(Theme.Small with { Size = 30 }, out var text))
            .On("kit/tag")
            .Padded(16, 0)
            .Tall(42)
            .AtLeast(78)
            .Pinned(Anchor.Bottom, 0, 28);
        var face = Kit.Stack(Kit.Icon(out var icon, 104).Pinned(Anchor.Bottom, 0, 94), tag).Fill();
        var contents = ItemRequirementView
            .Template(new CellFace(face, icon, text) { Tag = tag.Get<Image>() })
            .Out(out ItemRequirementView view);
        var shower = new CargoShipPopUpShower { OpensBeside = true };
        return Kit.Stack(glow, Kit.Picture(PartyAssets.FOLDER + "crate-open", out var box), contents)
            .Sized(260, 136)
            .Solid()
            .With(
                new ClickHandler(),
                shower,
                new PartyRoomItemRequirementView
                {
                    m_requirementView = view,
                    m_popUpShower = shower,
                    m_boxImage = box,
                    m_glow = glow,
                    m_harvest = harvest,
                }
            );
    }

    public void SetInfo(
        DealItemRequirement dealItemRequirement,
        Action callbackComplete,
        int index,
        int laneIndex,
        bool popUpShowerBottom,
        float xpMultiplier,
        float softCurrencyMultiplier
    )
    {
        (DealItemRequirement, m_callbackComplete) = (dealItemRequirement, callbackComplete);
        (m_index, m_laneIndex, m_popUpShowerBottom) = (index, laneIndex, popUpShowerBottom);
        (m_xpMultiplier, m_softCurrencyMultiplier) = (xpMultiplier, softCurrencyMultiplier);
        UpdateInfo();
    }

    public void UpdateInfo()
    {
        if (DealItemRequirement is not { } crate)
            return;
        m_boxImage.Sprite = Art.Get(PartyAssets.FOLDER + (crate.IsDone ? "crate-closed" : "crate-open"));
        m_requirementView.Node.SetActive(!crate.IsDone);
        m_glow.SetActive(!crate.IsDone && crate.CanDeliver);
        m_popUpShower.Enabled = !crate.IsDone;
        if (crate.IsDone)
            return;
        m_requirementView.ConstructForCargoShipScreen(crate.ItemRequirement, useCheckmark: false);
        m_popUpShower.SetInfo(
            () => CheckDeal(crate),
            onCoupomClick: null,
            crate.ItemRequirement,
            DealXp(crate),
            m_popUpShowerBottom,
            enableCupom: false,
            cupomId: -1,
            DealSoftCurrency(crate)
        );
    }

    public void HideToolipShower()
    {
        if (m_popUpShower.IsActiveAndEnabled)
            m_popUpShower.HidePopup();
    }

    public void OnPointerDown(PointerEvent eventData) => Animtion();

    public void Animtion()
    {
        m_boxImage.Node.KillTweens();
        m_boxImage.Node.LocalScale = Vector2.One;
        m_boxImage.Node.TweenScale(new Vector2(1.05f, 0.95f), BOUNCE_SECONDS).Loops(2, LoopType.BackAndForth);
    }

    protected override void OnCreate() =>
        Listen<OnCompleteDealPartyRoomSignal>(signal =>
        {
            if (signal.ItemId == DealItemRequirement?.ItemId)
                UpdateInfo();
        });

    private int DealXp(IDealRequirement crate) =>
        (int)MathF.Ceiling(m_itemManager.GetItem(crate.ItemId).BaseXp * m_xpMultiplier * crate.Quantity);

    private int DealSoftCurrency(IDealRequirement crate)
    {
        var price = m_powerupManager.GetItemPriceWithModifiers(crate.ItemId) * crate.Quantity;
        return m_eventManager.MultiplySoftCurrency((int)MathF.Ceiling(m_softCurrencyMultiplier * price));
    }

    private void CheckDeal(DealItemRequirement crate)
    {
        if (crate.IsDone)
            m_announcer.Refuse("floating_text.is_complete");
        else if (crate.CanDeliver)
            Complete(crate);
        else
            m_missingItems.Offer([crate.ItemRequirement], () => Complete(crate), ActionType.PartyRoom);
    }

    private void Complete(DealItemRequirement crate)
    {
        // The party may have run out while the player was buying what was missing.
        if (
            m_partyRoomManager.CurrentPartyRoom is not { } party
            || !party.Requirements[m_laneIndex].Contains(crate)
            || crate is not { IsDone: false, CanDeliver: true }
        )
            return;

        crate.Deliver();
        m_announcer.SayAny("floating_text.trade_complete");
        Pay(crate);
        m_audioManager.PostEvent(s_loadSound, Node);
        m_iapService.IncreasePiggyBankReward(PiggyBankRewardType.PartyRoom);
        m_signalBus.Fire(new OnCompleteDealPartyRoomSignal(party, m_index, m_laneIndex, crate.ItemId));
        m_callbackComplete?.Invoke();
        Animtion();
    }

    private void Pay(IDealRequirement crate)
    {
        List<Reward> pay =
        [
            new ExperienceReward(DealXp(crate)),
            new ItemReward((int)ItemID.Soft_Currency, DealSoftCurrency(crate)),
        ];
        m_rewardService.ForceClaim(
            pay,
            new RewardClaimerInfo(Vector2.Zero, ActionType.Produce, AnalyticsOrigin.PartyRoom, "PartyRoom")
        );
        m_harvest.Celebrate(pay, Node.Position);
    }
}
