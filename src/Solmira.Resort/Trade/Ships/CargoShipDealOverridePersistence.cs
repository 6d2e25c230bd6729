using Newtonsoft.Json;

namespace Solmira.Resort.Trade.Ships;

/// <summary>Which designer deals wait in each lane, and which have been paid.</summary>
internal interface ICargoShipDealOverridePersistence
{
    List<string> CompletedDealsGuids { get; }

    /// <summary>By lane key, the next one first.</summary>
    Dictionary<string, List<string>> DealsGuidsToCompleteByLane { get; }

    /// <summary>Throws if it waits there already.</summary>
    void AddGuidInPendingList(string laneKey, string guid);

    void RemoveGuidFromCompletedList(string guid);

    /// <summary>Completes the lane's first designer deal, if this deal has paid just what that promises.</summary>
    void RemoveGuidFromPendingList(string laneKey, ICargoShipDeal cargoShipDeal);

    void RemoveGuidFromPendingList(string laneKey, string guid);

    void ForceRemoveFirstDealInPendingList(string laneKey);

    /// <summary>Empty if none waits.</summary>
    string GetNextGuidInListToCompleteByLane(string laneKey);

    /// <summary>Puts it first.</summary>
    void ReinsertOverridedDeal(string laneKey, string guid);
}

[StoredAs("CargoShipDealOverridePersistence")]
internal sealed class CargoShipDealOverridePersistence
    : BasePersistable<CargoShipDealOverridePersistence>,
        ICargoShipDealOverridePersistence
{
    private const string LOG = "[CargoShipDealOverridePersistence]";

    [JsonProperty("completed_deals_guids", NullValueHandling = NullValueHandling.Ignore)]
    private readonly List<string> m_completedDealsGuids = [];

    [JsonProperty("deals_guids_to_complete_by_lane", NullValueHandling = NullValueHandling.Ignore)]
    private readonly Dictionary<string, List<string>> m_dealsGuidsToCompleteByLane = [];

    [Inject]
    private readonly CargoShipService m_cargoShipService = null!;

    public List<string> CompletedDealsGuids => m_completedDealsGuids;
    public Dictionary<string, List<string>> DealsGuidsToCompleteByLane => m_dealsGuidsToCompleteByLane;

    public void AddGuidInPendingList(string laneKey, string guid)
    {
        var queue = m_dealsGuidsToCompleteByLane[laneKey] = QueueOf(laneKey) ?? [];
        if (queue.Contains(guid))
            throw new ArgumentException($"{LOG}[AddGuidInPendingList]: Guid is duplicated'{guid}'");
        queue.Add(guid);
        IsDirty = true;
    }

    public void AddGuidInCompletedList(string guid)
    {
        if (m_completedDealsGuids.Contains(guid))
            throw new ArgumentException($"{LOG}[AddGuidInCompletedList]: Guid is duplicated '{guid}'");
        m_completedDealsGuids.Add(guid);
    }

    public void RemoveGuidFromCompletedList(string guid) => m_completedDealsGuids.Remove(guid);

    public void RemoveGuidFromPendingList(string laneKey, string guid) => QueueOf(laneKey)?.Remove(guid);

    public void RemoveGuidFromPendingList(string laneKey, ICargoShipDeal cargoShipDeal)
    {
        if (
            FirstOf(laneKey) is not { } guid
            || m_cargoShipService.GetCargoShipDealOverride(laneKey, guid) is not { Rewards: var promised }
            || promised.Count != cargoShipDeal.Rewards?.Length
            || !promised.Zip(cargoShipDeal.Rewards, IsPaidBy).All(isPaid => isPaid)
        )
            return;
        ForceRemoveFirstDealInPendingList(laneKey);
        AddGuidInCompletedList(guid);
    }

    public void ForceRemoveFirstDealInPendingList(string laneKey)
    {
        if (FirstOf(laneKey) is null)
            return;
        m_dealsGuidsToCompleteByLane[laneKey].RemoveAt(0);
        IsDirty = true;
    }

    public string GetNextGuidInListToCompleteByLane(string laneKey)
    {
        const string HERE = $"{LOG}[GetNextGuidInListToCompleteByLane]:";
        if (QueueOf(laneKey) is not [_, ..] queue)
        {
            Log.Info(
                m_dealsGuidsToCompleteByLane.ContainsKey(laneKey)
                    ? $"{HERE} Lane '{laneKey}' list has not been initialized or has no elements"
                    : $"{HERE} Couldn't find lane '{laneKey}'"
            );
            return "";
        }
        var completed = queue.TakeWhile(m_completedDealsGuids.Contains).ToList();
        completed.ForEach(guid => Log.Warning($"{HERE} Guid is duplicated'{guid}'"));
        if (completed.Count == queue.Count)
            return "";
        queue.RemoveRange(0, completed.Count);
        return queue[0];
    }

    public void ReinsertOverridedDeal(string laneKey, string guid)
    {
        RemoveGuidFromPendingList(laneKey, guid);
        QueueOf(laneKey)?.Insert(0, guid);
    }

    private static bool IsPaidBy(Reward promised, ICargoShipDealReward? crate) =>
        promised is not ItemReward item
        || crate?.ItemReward is not { } paid
        || (item.ItemId, item.Quantity) == (paid.ItemId, paid.Quantity);

    private List<string>? QueueOf(string laneKey) => m_dealsGuidsToCompleteByLane.GetValueOrDefault(laneKey);

    private string? FirstOf(string laneKey)
    {
        var guid = QueueOf(laneKey)?.FirstOrDefault();
        if (guid is null)
            Log.Info($"{LOG}[RemoveGuidFromPendingList]: Couldn't find lane '{laneKey}'");
        return guid;
    }
}
