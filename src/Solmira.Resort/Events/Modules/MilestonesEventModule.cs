using Newtonsoft.Json;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Events.Modules;

[StoredAs("MilestonesGroup")]
internal sealed class MilestonesGroup
{
    /// <summary>Saves remember a taken milestone by it.</summary>
    [JsonProperty("guid")]
    public string Guid { get; init; } = "";

    [JsonProperty("target_quantity")]
    public long TargetQuantity { get; init; }

    [JsonProperty("rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Rewards { get; init; } = [];
}

[StoredAs("MilestonesEventModuleData")]
internal sealed class MilestonesEventModuleData
    : BaseEventModuleData<MilestonesEventModule, MilestonesEventModulePersistence>
{
    /// <summary>The item whose gains count.</summary>
    [JsonProperty("requirement_id")]
    public int ItemId { get; init; }

    [JsonProperty("milestones_group", NullValueHandling = NullValueHandling.Ignore)]
    public List<MilestonesGroup> MilestonesGroups { get; init; } = [];
}

[StoredAs("MilestonesEventModulePersistence")]
internal sealed class MilestonesEventModulePersistence : BaseEventModulePersistence
{
    [JsonProperty]
    public long Progress { get; private set; }

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public List<string> MilestoneGuidDone { get; private set; } = [];

    public void UpdateProgress(long quantity)
    {
        Progress += quantity;
        MakeDirty();
    }

    public void AddMilestoneGuidDone(string? guid)
    {
        if (string.IsNullOrEmpty(guid) || MilestoneGuidDone.Contains(guid))
            throw new ArgumentException(
                $"[MilestonesEventModulePersistence][AddMilestoneGuidDone]: Invalid guid '{guid}'"
            );
        MilestoneGuidDone.Add(guid);
        MakeDirty();
    }
}

/// <summary>A ladder of prizes for the tokens gained. It records which are taken; the screens pay them.</summary>
internal sealed class MilestonesEventModule(
    string instanceId,
    MilestonesEventModuleData data,
    MilestonesEventModulePersistence persistence
) : BaseEventModule<MilestonesEventModuleData, MilestonesEventModulePersistence>(instanceId, data, persistence)
{
    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    /// <summary>By rising target.</summary>
    public List<MilestonesGroup> MilestonesGroups { get; } =
    [.. data.MilestonesGroups.OrderBy(group => group.TargetQuantity)];

    /// <summary>All that was gained; spending does not lower it.</summary>
    public long Progress => Persistence.Progress;
    public int MilestoneGuidDoneQuantity => Persistence.MilestoneGuidDone.Count;
    public override IItem EventItem => m_itemManager.GetItem(Data.ItemId);
    public override string ViewTabName => m_i18N.Get("events.modules.m_a.title");
    public override string Name => m_i18N.Get("modules.milestones.name");

    public override void OnActivated() => m_signalBus.Subscribe<OnStorageAddItemSignal>(OnStorageAddItem);

    public override void OnDeactivated() => m_signalBus.Unsubscribe<OnStorageAddItemSignal>(OnStorageAddItem);

    public override bool HasRewardToCollect() => MilestonesGroups.Exists(CanMilestoneGroupClaim);

    public override Reward[] CalculateRewards() => RewardsOf(CanMilestoneGroupClaim);

    /// <summary>Read <see cref="CalculateRewards"/> first: it is empty afterwards.</summary>
    public override void CollectAllRemainingRewards()
    {
        foreach (var group in MilestonesGroups.Where(CanMilestoneGroupClaim))
            AddMilestoneCompleted(group);
    }

    public override Reward[] GetAlreadyCollectedRewards() => RewardsOf(IsTaken);

    public bool IsTaken(MilestonesGroup group) => Persistence.MilestoneGuidDone.Contains(group.Guid);

    public bool CanMilestoneGroupClaim(MilestonesGroup? group)
    {
        if (!string.IsNullOrEmpty(group?.Guid))
            return Progress >= group.TargetQuantity && !IsTaken(group);
        Log.Error("[MilestonesEventModule][CanMilestoneGroupClaim]: MilestonesGroup is null or empty");
        return false;
    }

    /// <exception cref="ArgumentException">It cannot be claimed.</exception>
    public void AddMilestoneCompleted(MilestonesGroup? group)
    {
        const string SOURCE = "[MilestonesEventModule][AddMilestoneCompleted]";
        if (group is null)
            throw new ArgumentException($"{SOURCE}: MilestonesGroup is null");
        if (Progress < group.TargetQuantity)
            throw new ArgumentException($"{SOURCE}: MilestonesGroup {group.Guid} progress is less than target");
        Persistence.AddMilestoneGuidDone(group.Guid);
        var index = MilestonesGroups.TakeWhile(other => other.Guid != group.Guid).Count();
        m_signalBus.Fire(new OnCollectMilestoneSignal(Event.Data.Id, Event.InstanceId, Progress, index));
    }

    private Reward[] RewardsOf(Func<MilestonesGroup, bool> which) =>
        [.. MilestonesGroups.Where(which).SelectMany(group => group.Rewards)];

    private void OnStorageAddItem(OnStorageAddItemSignal signal)
    {
        if (signal.Item.Id == Data.ItemId)
            Persistence.UpdateProgress(signal.Amount);
    }
}
