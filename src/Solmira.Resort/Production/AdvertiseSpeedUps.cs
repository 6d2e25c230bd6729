namespace Solmira.Resort.Production;

/// <summary>
/// Tells whether the producer on screen may offer its ad again. By this rule only the clock ends a cooldown; the others
/// also end it early, but only between a screen's <see cref="SubscribeSignals"/> and <see cref="UnsubscribeSignals"/>.
/// </summary>
internal class AdvertiseSpeedUpBase
{
    [Inject]
    private readonly FactoryPersistence m_persistence = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private readonly List<IDisposable> m_subscriptions = [];

    public IPlayerFactory? PlayerFactory { get; private set; }

    public void SetPlayerFactory(IPlayerFactory playerFactory) => PlayerFactory = playerFactory;

    public bool IsReady()
    {
        if (PlayerFactory is null)
            Log.Error("Current player factory is null");
        else if (m_persistence.GetFactoryItemPersistence(PlayerFactory.Guid) is { } record)
            return m_timeManager.UtcNow >= record.SpeedUpAdCooldown;
        else
            Log.Error("Current FactoryItemPersistence is null");
        return false;
    }

    public virtual void SubscribeSignals() => UnsubscribeSignals();

    public void UnsubscribeSignals()
    {
        m_subscriptions.ForEach(subscription => subscription.Dispose());
        m_subscriptions.Clear();
    }

    protected void ResetCooldownOn<TSignal>()
        where TSignal : IProducerSignal => m_subscriptions.Add(m_signalBus.Subscribe<TSignal>(ResetCooldown));

    private void ResetCooldown<TSignal>(TSignal signal)
        where TSignal : IProducerSignal
    {
        if (signal.PlayerFactory.Guid == PlayerFactory?.Guid)
            m_persistence.ResetSpeedUpAdCooldown(PlayerFactory.Guid);
    }
}

/// <summary>A paid speed-up brings the ad back.</summary>
internal sealed class AdvertiseSpeedUpFactoryWaitItemFinish : AdvertiseSpeedUpBase
{
    public override void SubscribeSignals()
    {
        base.SubscribeSignals();
        ResetCooldownOn<OnSpeedUpProductSignal>();
    }
}

/// <summary>A product that reaches a shelf, or is taken from its machine, brings the ad back.</summary>
internal sealed class AdvertiseSpeedUpWaitItemFinish : AdvertiseSpeedUpBase
{
    public override void SubscribeSignals()
    {
        base.SubscribeSignals();
        ResetCooldownOn<OnCollectWorkshopJobSignal>();
        ResetCooldownOn<OnCollectFactoryJobSignal>();
    }
}
