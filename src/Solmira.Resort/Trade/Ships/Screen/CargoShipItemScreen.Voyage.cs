using Solmira.Common.Core.Audio;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Trade.Ships.Screen;

// The ship under way: its countdown, and the ways to shorten that.
internal sealed partial class CargoShipItemScreen
{
    private const int GEMS = (int)ItemID.Hard_Currency;

    private static readonly AudioEvent s_speedUpSound = new("play_cargo_ship_speed_up");

    internal required Node m_timerPanel;
    internal required Countdown m_countdown;
    internal required GemPriceButton m_speedUpPrice;
    internal required CouponButton m_couponButton;

    [Inject]
    private readonly ISpeedUpManager m_speedUpManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    /// <summary>The card has seen the ship leave, and not yet come back.</summary>
    private bool m_isCooldown;
    private TimeSpan m_voyageTime;

    public Button CooldownButton => m_speedUpPrice.Button;

    private TimeSpan Remaining => m_cargoShipManager.CargoShipGetCooldown(m_guid, Index)!.Value - m_timeManager.UtcNow;
    private int SpeedUpCost => m_speedUpManager.Cost(SpeedUpType.CARGO_SHIP, new(seconds: Remaining.TotalSeconds));

    public void OnSpeedUpClick() => SpeedUp(new ItemRequirement(GEMS, SpeedUpCost), isDebug: false);

    public void SpeedUpFromSrOptions() => SpeedUp(null, isDebug: true);

    /// <summary>The coupon turns into the gems that the speed-up then takes.</summary>
    public void OnUseSpeedUpCoupom()
    {
        var cost = SpeedUpCost;
        m_storageManager.RemoveCoupon(
            (int)ItemID.Cargoship_SpeedUp_Coupom,
            1,
            ActionType.SpeedUp,
            AnalyticsOrigin.CargoShip,
            CargoShip.CargoShipBuildingKey,
            "ShipSpeedUp",
            Index,
            (int)Remaining.TotalMinutes,
            $"{GEMS}",
            cost
        );
        m_storageManager.AddItem(GEMS, cost, ActionType.SpeedUp, AnalyticsOrigin.CargoShip, detailedOrigin: "Coupon");
        SpeedUp(new ItemRequirement(GEMS, cost), isDebug: false);
    }

    /// <summary>The crates come on deck with the next frame, as at any return.</summary>
    public void SpeedUp(ItemRequirement? requirement, bool isDebug)
    {
        if (!isDebug)
            m_requirementService.Consume(
                requirement!,
                new RequirementAnalyticsInfo(
                    ActionType.SpeedUp,
                    AnalyticsOrigin.CargoShip,
                    Ships.CargoShip.DetailedOrigin(CargoShip)
                )
            );
        m_cargoShipManager.CargoShipSkipCooldown(m_guid, Index);
        m_audioManager.PostEvent(s_speedUpSound, Node);
        ShowArrival();
        m_signalBus.Fire<OnCargoShipSpeedUpSignal>();
    }

    protected override void OnUpdate()
    {
        if (!m_isCooldown)
            return;
        if (CargoShip.IsUnderWay)
        {
            ShowCountdown();
            return;
        }
        m_isCooldown = false;
        RefreshInstantiator();
        ShowArrival();
        m_signalBus.Fire<OnCargoShipLaneEndedAutomaticSignal>();
    }

    private void ShowUnderWay()
    {
        (m_isCooldown, m_voyageTime) = (true, CargoShip.VoyageTime);
        m_cargoShipManager.PlayerHasCollectTokenReward(m_guid, Index, canCollect: true);
        m_cargoShipService.ScheduleShipReturn(Index);
        ShipOnMap?.PlayAnimation(isGoing: true);

        DesactiveRequirements();
        m_crates.Clear();
        m_statusText.Text = "";
        m_shipMiniatureImage.Sprite = m_assetService.GetCargoShipShipScreenSprite(isEmpty: false);

        // A ship that was at sea already must not leave again whenever the screen is refreshed.
        if (m_shipAnimatorState != ShipMiniatureStates.None)
            PlayShipMiniatureAnimation(ShipMiniatureStates.ShipDeparting);
        ShowCountdown();
        m_couponButton.CheckButtonState();
    }

    private void ShowCountdown()
    {
        m_timerPanel.SetActive(m_shipAnimatorState == ShipMiniatureStates.None || !m_shipMiniatureAnimator.IsPlaying);
        HangUpTokens();
        m_countdown.Show(Remaining, m_voyageTime);
        m_speedUpPrice.Price = SpeedUpCost;
    }

    private void ShowArrival()
    {
        m_cargoShipService.UnScheduleShipReturn(Index);
        ShipOnMap?.PlayAnimation(isGoing: false);
        m_timerPanel.SetActive(false);
        m_shipMiniatureImage.Sprite = m_assetService.GetCargoShipShipScreenSprite(isEmpty: true);
        PlayShipMiniatureAnimation(ShipMiniatureStates.ShipArriving);
        CheckIfCanCollectEventToken();
    }
}
