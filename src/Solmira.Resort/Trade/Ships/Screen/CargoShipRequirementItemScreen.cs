using Solmira.Common.Core.Audio;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.Shop.PiggyBank;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.World.Pointing;

namespace Solmira.Resort.Trade.Ships.Screen;

/// <summary>A box to fill, from stock, by purchase or by coupon. The last one sends the ship off.</summary>
internal sealed class CargoShipRequirementItemScreen : CargoShipCell
{
    /// <summary>The lowest lane has no room for a pop-up below it.</summary>
    private const int BOTTOM_LANE = 2;
    private const int COUPON = (int)ItemID.Cargoship_Fill_Box_Coupom;

    private static readonly AudioEvent s_loadSound = new("play_cargo_ship_load");

    internal required ItemRequirementView m_requirementView;
    internal required CargoShipPopUpShower m_popUpShower;
    internal required Node m_checkmark;
    internal required Node m_glow;

    [Inject]
    private readonly IAPService m_iapService = null!;

    [Inject]
    private readonly BuyMissingItemScreenController.Factory m_buyMissingItemDataFactory = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    public DealItemRequirement DealRequirement { get; private set; } = null!;
    public ICargoShipDealRequirement CargoShipDealRequirement => DealRequirement;

    private int DealXp =>
        (int)
            MathF.Ceiling(
                m_cargoShipManager.GetRequirementXPQuantity(
                    m_cargoShip,
                    CargoShipIndex,
                    DealRequirement,
                    m_itemManager.GetItem(DealRequirement.ItemId)
                )
            );

    public static Node Template(Harvest harvest)
    {
        var glow = Kit.Icon(CargoAssets.FOLDER + "shine", 210).Pulsing(1.1f, 0.9f);
        var contents = ItemRequirementView.Template(Contents("front-open", glow)).Out(out ItemRequirementView view);
        var tick = Kit.Icon(CargoAssets.TICK, 84).Named("Checkmark").Pinned(Anchor.Bottom, 0, 64);
        var shower = new CargoShipPopUpShower();
        return Crate(out var crate, contents, tick)
            .Named("Box")
            .With(
                new ClickHandler(),
                shower,
                new CargoShipRequirementItemScreen
                {
                    m_backgroundImage = crate,
                    m_contents = contents,
                    m_harvest = harvest,
                    m_requirementView = view,
                    m_popUpShower = shower,
                    m_checkmark = tick,
                    m_glow = glow,
                }
            );
    }

    public void SetRequirement(ICargoShip cargoShip, ICargoShipDealRequirement cargoShipDealRequirement, Guid guid)
    {
        (m_cargoShip, m_guid, DealRequirement) = (cargoShip, guid, (DealItemRequirement)cargoShipDealRequirement);
        UpdateView();
    }

    public void UpdateView()
    {
        var isOpen = !DealRequirement.IsDone;
        ShowCrate(isOpen, isReward: false);
        m_checkmark.SetActive(!isOpen);
        m_popUpShower.Enabled = isOpen;
        if (!isOpen)
            return;
        m_requirementView.ConstructForCargoShipScreen(DealRequirement.ItemRequirement, useCheckmark: false);
        m_glow.SetActive(DealRequirement.CanDeliver);
        m_popUpShower.SetInfo(
            CheckDeal,
            OnUseCoupom,
            DealRequirement.ItemRequirement,
            DealXp,
            showBottom: CargoShipIndex != BOTTOM_LANE,
            enableCupom: true,
            COUPON
        );
    }

    public void CheckDeal()
    {
        m_signalBus.Fire<OnCargoShipPopUpClicked>();
        if (DealRequirement.IsDone)
            m_announcer.Refuse("floating_text.is_complete");
        else if (DealRequirement.CanDeliver)
            CompleteCargoShipRequirement(isDebug: false);
        else
            m_buyMissingItemDataFactory.Offer(
                [DealRequirement.ItemRequirement],
                () => CompleteCargoShipRequirement(isDebug: false),
                ActionType.CargoShipFillBox
            );
    }

    /// <summary>The coupon turns into the goods that the box then takes.</summary>
    public void OnUseCoupom()
    {
        var (itemId, quantity) = (DealRequirement.ItemId, DealRequirement.Quantity);
        m_storageManager.RemoveCoupon(
            COUPON,
            1,
            ActionType.Deal,
            AnalyticsOrigin.CargoShip,
            m_cargoShip.CargoShipBuildingKey,
            "FillBoxCargoship",
            CargoShipIndex,
            productID: $"{itemId}",
            productQuantity: quantity
        );
        m_storageManager.AddItem(
            itemId,
            quantity,
            ActionType.Deal,
            AnalyticsOrigin.CargoShip,
            detailedOrigin: "Coupon"
        );
        m_signalBus.Fire<OnCargoShipPopUpClicked>();
        CompleteCargoShipRequirement(isDebug: false);
    }

    /// <param name="isDebug">Takes no goods.</param>
    public void CompleteCargoShipRequirement(bool isDebug)
    {
        m_cargoShipManager.CargoShipCompleteRequirement(DealRequirement, m_guid, CargoShipIndex, isDebug);
        UpdateView();
        Settle("floating_text.trade_complete", DealXp, s_loadSound);
        m_signalBus.Fire(new OnCargoShipRequirementCompleteSignal(m_cargoShip));
        m_iapService.IncreasePiggyBankReward(PiggyBankRewardType.FillCrateCargoShip);
        CheckCompletDeal();
    }

    public void CheckCompletDeal()
    {
        if (!m_cargoShipManager.CargoShipCanCompleteDeal(m_guid, CargoShipIndex))
            return;
        m_cargoShipManager.CargoShipCompleteDeal(m_guid, CargoShipIndex);
        RefreshLane();
    }

    // The stock and the lane's power-ups can change under the open screen: by a crate, a purchase or the observatory.
    protected override void OnCreate()
    {
        Listen<OnCargoShipRequirementCompleteSignal>(UpdateIfShown);
        Listen<OnScreenAfterHideSignal>(UpdateIfShown);
    }

    private void UpdateIfShown()
    {
        if (IsActiveAndEnabled)
            UpdateView();
    }
}
