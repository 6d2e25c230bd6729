using Newtonsoft.Json;

namespace Solmira.Resort.Production;

/// <summary>What brings a producer's ad back before its cooldown has run out.</summary>
internal enum FactoryAdvertiseType
{
    /// <summary>A speed-up that is paid for.</summary>
    FACTORY_WAIT_ITEM_FINISH = 1,

    /// <summary>Nothing.</summary>
    WAIT_HIGHER_COOLDOWN,

    /// <summary>A product that reaches the shelves, or is taken from its machine.</summary>
    WAIT_ITEM_FINISH,
}

/// <summary>A row of the table "factory": what the buildings of one model make. Its class is its kind.</summary>
internal interface IGameFactoryData
{
    /// <summary>The id of the building model.</summary>
    int Id { get; }
    string Key { get; }
    int InitialQueueSlots { get; }
    int MaxSlots { get; }

    /// <summary>By the number of slots bought so far; the last price repeats.</summary>
    List<int> PriceBySlot { get; }
    int ItemIdToBuySlot { get; }
    int InitialShelveSlots { get; }

    /// <summary>By building level, which only counts the levels: it gates no job.</summary>
    Dictionary<int, List<Job>> JobsByLevels { get; }
    FactoryAdvertiseType AdvertiseSpeepUpType { get; }

    /// <summary>Whether its ads have a placement of their own, rather than that of its screen.</summary>
    bool IsDifferentPlacementKey();

    string? GetPlacementKey();
}

[StoredAs("GameFactoryData")]
internal class GameFactoryData : IGameFactoryData
{
    [JsonProperty("building_id")]
    public int Id { get; init; }

    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("initial_queue_slots")]
    public int InitialQueueSlots { get; init; }

    [JsonProperty("max_slots")]
    public int MaxSlots { get; init; }

    [JsonProperty("price_by_slot", NullValueHandling = NullValueHandling.Ignore)]
    public List<int> PriceBySlot { get; init; } = [];

    [JsonProperty("item_id_to_buy_slot")]
    public int ItemIdToBuySlot { get; init; }

    [JsonProperty("initial_shelve_slots")]
    public int InitialShelveSlots { get; init; }

    [JsonProperty("levels", NullValueHandling = NullValueHandling.Ignore)]
    public Dictionary<int, List<Job>> JobsByLevels { get; init; } = [];

    [JsonProperty("ad_speed_up_type")]
    public FactoryAdvertiseType AdvertiseSpeepUpType { get; init; }

    public virtual bool IsDifferentPlacementKey() => false;

    public virtual string? GetPlacementKey() => null;
}

/// <summary>Runs one job at a time from a queue, and puts the products on shelves.</summary>
[StoredAs("FactoryData")]
internal sealed class FactoryData : GameFactoryData;

/// <summary>Runs all its jobs at once, each on a machine that keeps the product until it is taken.</summary>
[StoredAs("WorkshopData")]
internal sealed class WorkshopData : GameFactoryData;

/// <summary>Works as a workshop does, and makes blueprints.</summary>
[StoredAs("FennickUniversityData")]
internal sealed class FennickUniversityData : GameFactoryData
{
    public override bool IsDifferentPlacementKey() => true;

    public override string GetPlacementKey() => Key.ToLowerInvariant();
}
