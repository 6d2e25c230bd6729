using Newtonsoft.Json;
using Solmira.Resort.Economy.Claimers;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Loading;

namespace Solmira.Resort.Trade.Ships;

/// <summary>A designer deal: a row of "cargoshipdealoverride", which a lane offers once in place of a drawn deal.</summary>
internal sealed class CargoShipDealOverride
{
    public const int MAX_BOXES = 5;

    [JsonProperty("guid")]
    public string Guid { get; init; } = "";

    [JsonProperty("lane_key")]
    public string LaneKey { get; init; } = "";

    /// <summary>It is queued from this level on.</summary>
    [JsonProperty("player_level")]
    public int PlayerLevel { get; init; }

    [JsonProperty("order_by_level")]
    public int OrderByLevel { get; init; }

    /// <summary>The seconds of the voyage; below 1, the lane's table decides.</summary>
    [JsonProperty("cooldown")]
    public int Cooldown { get; init; }

    /// <summary>Only a <see cref="CargoShipDealOverrideReward"/> queues it.</summary>
    [JsonProperty("is_reward")]
    public bool IsReward { get; init; }

    [JsonProperty("requirements")]
    public List<Requirement> Requirements { get; init; } = [];

    [JsonProperty("rewards")]
    public List<Reward> Rewards { get; init; } = [];

    public ItemReward? GetItemRewardByItemID(int itemId) =>
        Rewards.OfType<ItemReward>().FirstOrDefault(reward => reward.ItemId == itemId);
}

/// <summary>The designer deals by lane key, player level and order. Lanes and levels stay in the table's order.</summary>
internal sealed class CargoShipOverrideTable
    : OrderedDictionary<string, OrderedDictionary<int, SortedList<int, CargoShipDealOverride>>>
{
    /// <summary>Throws if two rows share lane, level and order.</summary>
    public CargoShipOverrideTable(params IEnumerable<CargoShipDealOverride> rows)
    {
        foreach (var row in rows)
        {
            TryAdd(row.LaneKey, []);
            this[row.LaneKey].TryAdd(row.PlayerLevel, []);
            if (!this[row.LaneKey][row.PlayerLevel].TryAdd(row.OrderByLevel, row))
                throw new InvalidDataException($"The designer deal '{row.Guid}' has the place of another.");
        }
    }

    public IEnumerable<CargoShipDealOverride> DealsOf(string laneKey) =>
        this[laneKey].Values.SelectMany(level => level.Values);
}

[LoadingGroup(GroupNames.GAME)]
internal sealed class CargoShipDealOverrideLoadingOperation(CargoShipService cargoShipService) : TableLoadingOperation
{
    public override string FailTitle => "Failed to load cargo ship override file";
    public override string FailDescription => "There was an error loading cargo ship override." + TRY_AGAIN;

    protected override void LoadTables()
    {
        cargoShipService.SetCargoShipOverrideData(new(Table<CargoShipDealOverride>("cargoshipdealoverride")));

        // All that the harbour needs is there now, and its piers should stand before the cover lifts.
        cargoShipService.Init();
    }
}

/// <summary>Queues a designer deal last, even one that has been completed.</summary>
internal sealed class CargoShipDealOverrideRewardClaimer(
    CargoShipDealOverrideReward reward,
    ICargoShipDealOverridePersistence designerDeals
) : GrantClaimer<CargoShipDealOverrideReward>(reward)
{
    protected override void OnClaim()
    {
        designerDeals.RemoveGuidFromCompletedList(Reward.Guid);
        designerDeals.RemoveGuidFromPendingList(Reward.LaneKey, Reward.Guid);
        designerDeals.AddGuidInPendingList(Reward.LaneKey, Reward.Guid);
    }
}
