using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Trade.Lanes;

namespace Solmira.Resort.Trade.Ships;

/// <summary>Decides what a ship asks and pays: by its lane's next designer deal, or else by the lane's algorithms.</summary>
internal interface ICargoShipBuilder
{
    /// <summary>A ship for each lane of the building.</summary>
    ICargoShip[] Build(Guid guid);

    bool HasTradeLane(string cargoShipKey);

    TradeLane GetCargoShipTradeLane(string cargoShipKey);

    /// <summary>Takes in saved ships and numbers their lanes, unless the building has ships already.</summary>
    void SetCargoShipsByGuid(Guid guid, ICargoShip[] ships);

    /// <summary>Null if the lane has nothing to ask, or no way to pay.</summary>
    ICargoShipDeal? GetCargoShipDeal(Guid guid, string cargoShipKey);

    /// <summary>Null without the lane's setting.</summary>
    List<CargoShipDeliverytime>? GetCargoShipDeliverytimes(string key);

    ICargoShipDealReward[] GetCargoShipDealRewards(TradeLane cargoShipTradeLane, int quantity);

    /// <summary>In seconds, or -1 where the lane's table decides.</summary>
    int GetCargoShipDealOverrideCooldown(Guid guid, string cargoShipKey);
}

internal sealed class CargoShipBuilder : ICargoShipBuilder
{
    private const string DEAL_LOG = "[CargoShipBuilder][GetCargoShipDeal]:";
    private const string REWARDS_LOG = "[CargoShipBuilder][GetCargoShipDealRewards]:";
    private const int NO_COOLDOWN = -1;

    private readonly Dictionary<Guid, ICargoShip[]> m_cargoShipsByGuid = [];

    [Inject]
    private readonly DealItemReward.Factory m_rewardFactory = null!;

    [Inject]
    private readonly DealItemRequirement.Factory m_requirementFactory = null!;

    [Inject]
    private readonly CargoShip.Factory m_shipFactory = null!;

    [Inject]
    private readonly CargoShipDeal.Factory m_dealFactory = null!;

    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    [Inject]
    private readonly TradeLanesManager m_tradeLanesManager = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly IJsonNetConverter m_jsonConverter = null!;

    [Inject]
    private readonly CargoShipService m_cargoShipService = null!;

    [Inject]
    private readonly ICargoShipDealOverridePersistence m_designerDeals = null!;

    public static string DeliveryTimeSetting(string laneKey) => $"{laneKey}_delivery_time_by_level";

    public ICargoShip[] Build(Guid guid) =>
        m_cargoShipsByGuid[guid] =
            m_cargoShipsByGuid.GetValueOrDefault(guid)
            ??
            [
                .. m_tradeLanesManager
                    .GetTradeLanesByBuilding(m_buildingManager.GetBuilding(guid))
                    .Select((lane, index) => m_shipFactory.Create(new(lane.Key, lane.BuildingId, index))),
            ];

    public bool HasTradeLane(string cargoShipKey) => m_tradeLanesManager.FindTradeLane(cargoShipKey) is not null;

    public TradeLane GetCargoShipTradeLane(string cargoShipKey) => m_tradeLanesManager.GetTradeLaneByKey(cargoShipKey);

    public void SetCargoShipsByGuid(Guid guid, ICargoShip[] ships)
    {
        if (m_cargoShipsByGuid.TryAdd(guid, ships))
            foreach (var (index, ship) in ships.Index())
                ship.SetLaneIndex(index);
    }

    public ICargoShipDeal? GetCargoShipDeal(Guid guid, string cargoShipKey)
    {
        var boxes = NextDesignerDeal(cargoShipKey, DEAL_LOG) is { } designed ? BoxesOf(designed) : [];
        if (boxes is [] && GetCargoShipTradeLane(cargoShipKey) is { SourceAlgorithm: not null } lane)
            boxes = [.. lane.GetTradeRequeriment()?.OfType<ItemRequirement>() ?? []];
        return boxes is []
            ? null
            : m_dealFactory.Create([
                .. boxes.Select(box => m_requirementFactory.Create(new(box, AnalyticsOrigin.CargoShip))),
            ]);
    }

    public List<CargoShipDeliverytime>? GetCargoShipDeliverytimes(string key) =>
        m_jsonConverter.Deserialize<List<CargoShipDeliverytime>>(m_settings.Get("", DeliveryTimeSetting(key), ""));

    public ICargoShipDealReward[] GetCargoShipDealRewards(TradeLane cargoShipTradeLane, int quantity)
    {
        var rewards = NextDesignerDeal(cargoShipTradeLane.Key, REWARDS_LOG) is { } designed
            ? RewardsOf(designed, quantity)
            : [];
        if (rewards.Count < quantity)
            rewards.AddRange(GetTradeRewardList(quantity - rewards.Count, cargoShipTradeLane).OfType<ItemReward>());
        return [.. rewards.Select(reward => m_rewardFactory.Create(new(reward, AnalyticsOrigin.None)))];
    }

    public IEnumerable<Reward> GetTradeRewardList(int quantity, TradeLane cargoShipTradeLane) =>
        cargoShipTradeLane.GetTradeRewardWithLevel(quantity) ?? [];

    public int GetCargoShipDealOverrideCooldown(Guid guid, string cargoShipKey)
    {
        var next = m_cargoShipService.GetNextGuidByLane(cargoShipKey);
        if (next == "")
            return NO_COOLDOWN;
        if (m_cargoShipService.GetCargoShipDealOverride(cargoShipKey, next) is { } designed)
            return designed.Cooldown >= 1 ? designed.Cooldown : NO_COOLDOWN;
        Log.Warning(
            $"{DEAL_LOG} CargoShipDealOverride of guid '{next}' is null, this can happen in migration cases, so is expected"
        );
        return NO_COOLDOWN;
    }

    private static List<ItemRequirement> BoxesOf(CargoShipDealOverride designed)
    {
        var boxes = designed.Requirements.OfType<ItemRequirement>().ToList();
        if (boxes is [])
            Log.Error($"{DEAL_LOG} The number of items required in deal {designed.Guid} is zero");
        if (boxes.Count > CargoShipDealOverride.MAX_BOXES)
            Log.Error($"{DEAL_LOG} The quantity of items required in the deal {designed.Guid} is greater than five");
        return [.. boxes.Take(CargoShipDealOverride.MAX_BOXES)];
    }

    /// <summary>None if it was written for another number of boxes; it then stays the lane's next deal.</summary>
    private List<ItemReward> RewardsOf(CargoShipDealOverride designed, int quantity)
    {
        if (designed.Rewards.Count != quantity)
        {
            m_designerDeals.ReinsertOverridedDeal(designed.LaneKey, designed.Guid);
            return [];
        }
        var rewards = designed.Rewards.OfType<ItemReward>().ToList();
        if (rewards.Count < quantity)
            Log.Error(
                $"{REWARDS_LOG} The number of deal {designed.Guid} requirements in the spreadsheet is greater than the rewards"
            );
        return rewards;
    }

    /// <summary>One that has left the table is dropped from the queue.</summary>
    private CargoShipDealOverride? NextDesignerDeal(string laneKey, string log)
    {
        var guid = m_cargoShipService.GetNextGuidByLane(laneKey);
        if (guid == "")
            return null;
        if (m_cargoShipService.GetCargoShipDealOverride(laneKey, guid) is { } designed)
            return designed;
        m_designerDeals.ForceRemoveFirstDealInPendingList(laneKey);
        Log.Warning($"{log} CargoShipDealOverride of guid '{guid}' is null");
        return null;
    }
}
