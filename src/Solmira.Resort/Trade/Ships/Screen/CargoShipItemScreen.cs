using Solmira.Common.Core.Audio;
using Solmira.Common.UI.Feedback;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Buildings.Views.Harbour;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Trade.Ships.Screen;

/// <summary>The card of one lane, which is locked, loading, under way or back. It reads which from the ship.</summary>
internal sealed partial class CargoShipItemScreen : Component
{
    internal required CellList<CargoShipRequirementItemScreen> m_boxes;
    internal required CellList<CargoShipRewardItemScreen> m_crates;
    internal required Label m_statusText;
    internal required Image m_pier;
    internal required Node m_mooringRope;

    /// <summary>The whole ship, with its cells on deck.</summary>
    internal required Animator m_shipMiniatureAnimator;
    internal required Image m_shipMiniatureImage;
    internal required BuildingLevelView m_buildingLevelView;

    [Inject]
    private readonly ICargoShipManager m_cargoShipManager = null!;

    [Inject]
    private readonly CargoShipService m_cargoShipService = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private Guid m_guid;
    private ShipMiniatureStates m_shipAnimatorState;
    private Routine? m_arrival;

    /// <summary>The miniature's animator has a clip named after each but the first.</summary>
    public enum ShipMiniatureStates
    {
        None,
        ShipIdling,
        ShipDeparting,
        ShipArriving,
    }

    public ICargoShip CargoShip { get; private set; } = null!;
    public int Index => CargoShip.LaneIndex;
    public Image ShipMiniature => m_shipMiniatureImage;

    /// <summary>The cells of the deal's boxes, while it is loading.</summary>
    public IEnumerable<CargoShipRequirementItemScreen> CargoShipRequirementItemScreens => m_boxes.Shown;

    /// <summary>The cells of the deal's crates, once it is back.</summary>
    public IEnumerable<CargoShipRewardItemScreen> CargoShipRewardItemScreens => m_crates.Shown;

    private bool IsLocked => CargoShip is { IsUnlocked: false, CargoShipTradeLane.UnlockRequirements: not [] };
    private ShipView? ShipOnMap => m_cargoShipService.ShipViews.ElementAtOrDefault(Index);

    public void SetCargoShip(Guid guid, ICargoShip cargoShip)
    {
        (m_guid, CargoShip) = (guid, cargoShip);
        m_unlockPanel.SetActive(false);
        m_timerPanel.SetActive(false);
        CheckState();
    }

    public void CheckState()
    {
        m_cargoShipService.PierViews.ElementAtOrDefault(Index)?.SetState(CargoShip.IsUnlocked);
        m_pier.Sprite = Art.Get(CargoAssets.FOLDER + (IsLocked ? "pier-broken" : "pier"));
        if (IsLocked)
        {
            UnlockRequirementPopulate();
            PlayShipMiniatureAnimation(ShipMiniatureStates.None);
            return;
        }
        if (CargoShip.IsUnderWay)
            ShowUnderWay();
        else
        {
            RefreshInstantiator();
            ShipOnMap?.SetIdle();
            CheckShipMiniatureState();
        }
        CheckForEventTokenReward();
    }

    /// <summary>Moors the miniature, unless the lane is locked or its ship at sea.</summary>
    public void CheckShipMiniatureState()
    {
        PlayShipMiniatureAnimation(
            IsLocked || CargoShip.IsUnderWay ? ShipMiniatureStates.None : ShipMiniatureStates.ShipIdling
        );
        if (m_cargoShipService.CargoShipBuilding is { } office)
            m_buildingLevelView.SetupView(office.Model, Index);
    }

    /// <summary>Puts on deck the boxes of a ship that is loading, or the crates of one that is back.</summary>
    public void RefreshInstantiator()
    {
        var isBack = m_cargoShipManager.CargoShipCanCollectReward(m_guid, Index);
        if (isBack && CargoShip.CargoShipDeal!.Rewards is null)
            m_cargoShipManager.CargoShipSetRewards(m_guid, Index);
        var boxes = (isBack ? null : CargoShip.CargoShipDeal?.Requirements) ?? [];
        var crates = (isBack ? CargoShip.CargoShipDeal!.Rewards : null) ?? [];
        m_boxes.Show(boxes, (cell, box) => cell.SetRequirement(CargoShip, box, m_guid));
        m_crates.Show(crates, (cell, crate) => cell.SetReward(CargoShip, crate, m_guid));
        m_shipMiniatureImage.Sprite = m_assetService.GetCargoShipShipScreenSprite(isEmpty: true);
        m_statusText.Text = m_i18N.Get(
            boxes is not [] ? "screen.cargoship.loading"
            : crates is not [] ? "screen.cargoship.collect"
            : "screen.cargoship.no_deal"
        );
    }

    public void DesactiveRequirements() => m_boxes.Clear();

    /// <param name="animationState">None hides it, as does any state while the card is not on screen.</param>
    public void PlayShipMiniatureAnimation(ShipMiniatureStates animationState)
    {
        var state = Node.IsActive ? animationState : ShipMiniatureStates.None;
        m_shipMiniatureAnimator.Node.SetActive(state != ShipMiniatureStates.None);
        m_buildingLevelView.Node.SetActive(state == ShipMiniatureStates.ShipIdling);
        m_mooringRope.SetActive(state == ShipMiniatureStates.ShipIdling);
        if (state == m_shipAnimatorState)
            return;
        m_shipAnimatorState = state;
        m_arrival?.Stop();
        if (state != ShipMiniatureStates.None)
            m_shipMiniatureAnimator.Play($"{state}");
        if (state == ShipMiniatureStates.ShipArriving)
            m_arrival = StartRoutine(WaitForEndOfAnimation(ShipMiniatureStates.ShipIdling));
    }

    protected override void OnCreate()
    {
        ButtonUnlock.Clicked += Unlock;
        m_speedUpPrice.FreeStyle = FontStyleType.Yellow;
        m_speedUpPrice.Confirmed += OnSpeedUpClick;
        m_couponButton.Button.Clicked += OnUseSpeedUpCoupom;
        Listen<OnAllRewardsCollectedOnCargoShipSignal>(OnCargoShipLaneRewardsCollected);

        // The other lanes' boxes and crates bring levels and goods under the open screen.
        Listen<OnPlayerLevelUpSignal>(UpdateIfLocked);
        Listen<OnResortLevelUpSignal>(UpdateIfLocked);
        Listen<OnStorageAddItemSignal>(UpdateIfLocked);

        // A crate's pop-up lies there, and would cut the sentence.
        Listen<OnScreenBeforeShowSignal>(signal => ShowStatus(signal.Screen, isShown: false));
        Listen<OnScreenAfterHideSignal>(signal => ShowStatus(signal.Screen, isShown: true));
    }

    protected override void OnEnable() => CheckShipMiniatureState();

    protected override void OnDisable() => m_shipAnimatorState = ShipMiniatureStates.None;

    private void ShowStatus(IUIScreen screen, bool isShown)
    {
        if (screen is CargoShipPopUpScreen)
            m_statusText.Node.SetActive(isShown);
    }

    private IEnumerator<Wait> WaitForEndOfAnimation(ShipMiniatureStates targetState)
    {
        yield return Wait.Seconds(m_shipMiniatureAnimator.CurrentLength);
        yield return Wait.Frame;
        m_arrival = null;
        PlayShipMiniatureAnimation(targetState);
    }
}
