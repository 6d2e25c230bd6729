using Newtonsoft.Json;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Production;

namespace Solmira.Resort.Events.Modules;

[StoredAs("CollectProductsEventModuleData")]
internal sealed class CollectProductsEventModuleData
    : BaseEventModuleData<CollectProductsEventModule, CollectProductsEventModulePersistence>
{
    [JsonProperty("item_id")]
    public int ItemId { get; init; }

    /// <summary>Items for each second of production.</summary>
    [JsonProperty("multiplier")]
    public float Multiplier { get; init; }
}

[StoredAs("CollectProductsEventModulePersistence")]
internal sealed class CollectProductsEventModulePersistence : BaseEventModulePersistence;

/// <summary>Pays the event's tokens for each product that is collected, the more the longer it took to make.</summary>
internal sealed class CollectProductsEventModule(
    string instanceId,
    CollectProductsEventModuleData data,
    CollectProductsEventModulePersistence persistence
)
    : BaseEventModule<CollectProductsEventModuleData, CollectProductsEventModulePersistence>(
        instanceId,
        data,
        persistence
    ),
        IProductTokens
{
    private const float LEAST_MULTIPLIER = 0.00001f;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly GameFactoryService m_factoryService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    public IItem Token => m_itemManager.GetItem(Data.ItemId);

    public override void OnActivated()
    {
        m_signalBus.Subscribe<OnRemoveFactoryProductSignal>(OnShelfEmptied);
        m_signalBus.Subscribe<OnCollectParallelFactoryProductSignal>(OnMachineEmptied);
    }

    public override void OnDeactivated()
    {
        m_signalBus.Unsubscribe<OnRemoveFactoryProductSignal>(OnShelfEmptied);
        m_signalBus.Unsubscribe<OnCollectParallelFactoryProductSignal>(OnMachineEmptied);
    }

    /// <param name="timeToComplete">In seconds.</param>
    public int GetRewardQuantity(int timeToComplete) =>
        (int)MathF.Ceiling(timeToComplete * MathF.Max(Data.Multiplier, LEAST_MULTIPLIER));

    public ItemReward GetReward(int timeToComplete) => new(Data.ItemId, GetRewardQuantity(timeToComplete));

    public void ClaimReward(IPlayerFactory playerFactory, int jobId, Vector2 explosionPosition)
    {
        if (m_factoryService.GetJobById(playerFactory, jobId) is not { } job)
        {
            Log.Warning($"[CollectProductsEventModule][ClaimReward] Job id {jobId} is null");
            return;
        }
        var seconds = m_factoryService.GetTimeToCompleteWithPowerup(playerFactory.FactoryKey, job);
        var tokens = GetReward(seconds);
        m_rewardService.ForceClaim(
            tokens,
            new RewardClaimerInfo(Vector2.Zero, ActionType.Produce, AnalyticsOrigin.Event, $"Event ID: {Token.EventId}")
        );
        m_explosionService.DoRewardExplosion(tokens, explosionPosition);
    }

    private void OnShelfEmptied(OnRemoveFactoryProductSignal signal) =>
        ClaimReward(signal.PlayerFactory, signal.JobId, signal.ExplosionPosition);

    private void OnMachineEmptied(OnCollectParallelFactoryProductSignal signal) =>
        ClaimReward(signal.PlayerFactory, signal.JobId, signal.ExplosionPosition);
}
