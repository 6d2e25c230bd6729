using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Levels;
using Solmira.Resort.Shop.Store.Cards;

namespace Solmira.Resort.Shop.Ads;

/// <summary>Asks again and again whether the store has an ad, and whether a balloon may bring one. Nothing of it is saved.</summary>
internal sealed class AdvertiseScheduler : IOnLoadComplete
{
    private const string SECTION = "ADS";

    [Inject]
    private readonly IAdvertiseManager m_advertiseManager = null!;

    [Inject]
    private readonly WorldADManager m_worldADManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private readonly Cooldown m_refresh;
    private readonly Cooldown m_world;
    private readonly Cooldown m_cleanUp;
    private int m_adMinLevel;

    public AdvertiseScheduler(ITimeManager timeManager) =>
        (m_refresh, m_world, m_cleanUp) = (
            new(timeManager, _ => OnRefreshEnded()),
            new(timeManager, OnBalloonDue),
            new(timeManager, OnBalloonDue)
        );

    /// <summary>The store has an ad, and that has been announced.</summary>
    public bool CanNotificate { get; private set; }
    public bool Initialized { get; private set; }

    public void OnLoadComplete()
    {
        m_signalBus.Subscribe<OnApplicationFocusSignal>(OnApplicationFocus);
        m_refresh.FullSeconds = m_settings.Get(SECTION, "iap_ad_check_cooldown", 0);
        m_world.FullSeconds = m_settings.Get(SECTION, "world_ad_refresh_cooldown", 0);
        m_cleanUp.FullSeconds = m_settings.Get(SECTION, "world_ad_clean_up_cooldown", 0);
        m_adMinLevel = m_settings.Get(SECTION, "world_ad_min_level", 0);
        CheckAdsOnInitialize();
        Initialized = true;
    }

    public void CheckAdsOnInitialize()
    {
        RescheduleRefresh();
        RescheduleBalloon(m_world);
    }

    public bool CanShowIapAD() =>
        m_advertiseManager.CanShowAdPlacement(IAPScreenRewardedAdsItem.PLACEMENT)
        || m_advertiseManager.CanShowAdPlacement(IAPScreenFertilizerADItem.PLACEMENT);

    public bool CanCreateWorldAD() =>
        m_playerManager.CurrentLevel >= m_adMinLevel && m_advertiseManager.CanShowAdPlacement(WorldADManager.PLACEMENT);

    public void StartRefreshADCountdown()
    {
        StopRefreshADCountdown();
        m_refresh.Start(GetRefreshADCountdownCooldown());
    }

    public void StopRefreshADCountdown()
    {
        CanNotificate = CanShowIapAD();
        m_refresh.Stop();
    }

    /// <summary>Waits the full time, whatever was left.</summary>
    public void ResetRefreshADCountdown()
    {
        m_refresh.SecondsLeft = 0;
        StartRefreshADCountdown();
    }

    public void ResetWorldADCountdown() => m_world.Start(GetWorldADCooldown());

    public void ResetWorldADCleanUPCountdown() => m_cleanUp.Start(GetWorldAdCleanUPCooldown());

    public void TryStopWorldADCountdown() => m_world.Stop();

    public void TryStopWorldADCleanUPCountdown() => m_cleanUp.Stop();

    public int GetRefreshADCountdownCooldown() => m_refresh.NextWait;

    public int GetWorldADCooldown() => m_world.NextWait;

    public int GetWorldAdCleanUPCooldown() =>
        m_worldADManager.ShouldOverrideCooldown ? m_worldADManager.OverrideCooldownTime : m_cleanUp.NextWait;

    private void RescheduleRefresh()
    {
        if (!m_refresh.StopAndSeeIfDue() || !CanShowIapAD())
            m_refresh.Start(GetRefreshADCountdownCooldown());
        else if (!CanNotificate)
            AnnounceStoreAd();
    }

    private void OnRefreshEnded()
    {
        if (CanShowIapAD())
            AnnounceStoreAd();
        else
            ResetRefreshADCountdown();
    }

    private void AnnounceStoreAd()
    {
        m_signalBus.Fire<OnIapADIsAvailableSignal>();
        CanNotificate = true;
    }

    private void RescheduleBalloon(Cooldown cooldown)
    {
        if (cooldown.StopAndSeeIfDue() && !m_worldADManager.HasWorldAD && CanCreateWorldAD())
            m_worldADManager.TryCreateAD();
        else
            cooldown.Start(cooldown == m_cleanUp ? GetWorldAdCleanUPCooldown() : GetWorldADCooldown());
    }

    private void OnBalloonDue(Cooldown cooldown)
    {
        if (CanCreateWorldAD())
            m_worldADManager.TryCreateAD();
        else
            RescheduleBalloon(cooldown);
    }

    private void OnApplicationFocus(OnApplicationFocusSignal signal)
    {
        if (!signal.Focus)
            return;
        if (m_refresh.IsRunning)
            RescheduleRefresh();
        var balloon = m_cleanUp.IsRunning ? m_cleanUp : m_world;
        if (!m_worldADManager.HasWorldAD && balloon.IsRunning)
            RescheduleBalloon(balloon);
    }

    /// <summary>A wait that remembers when it is to end, so that it can be taken up again after the game has slept.</summary>
    private sealed class Cooldown(ITimeManager timeManager, Action<Cooldown> onEnd)
    {
        private Routine? m_countdown;
        private DateTime? m_end;

        public int FullSeconds { get; set; }

        /// <summary>As last measured.</summary>
        public int SecondsLeft { get; set; }
        public int NextWait => SecondsLeft >= 1 ? SecondsLeft : FullSeconds;
        public bool IsRunning => m_countdown is not null;

        public void Start(int seconds)
        {
            Stop();
            m_end = timeManager.UtcNow.AddSeconds(seconds);
            m_countdown = Coroutiner.WaitForSeconds(End, seconds);
        }

        public void Stop()
        {
            m_countdown?.Stop();
            m_countdown = null;
        }

        public bool StopAndSeeIfDue()
        {
            Stop();
            SecondsLeft = (int)((m_end - timeManager.UtcNow)?.TotalSeconds ?? 0);
            return SecondsLeft < 1;
        }

        private void End()
        {
            m_countdown = null;
            onEnd(this);
        }
    }
}
