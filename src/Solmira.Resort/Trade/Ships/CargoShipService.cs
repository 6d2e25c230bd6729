using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Levels;
using Solmira.Resort.Loading;

namespace Solmira.Resort.Trade.Ships;

/// <summary>The harbour: its lanes, the designer deals that wait for them, and its piers and ships on the map.</summary>
internal sealed partial class CargoShipService : IOnLoadComplete, IOnFriendLoadComplete, ICargoLanes
{
    public const string CargoShipKey = FeatureBuildings.CARGO_SHIP_KEY;

    [Inject]
    private readonly ICargoShipManager m_cargoShipManager = null!;

    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly ICargoShipDealOverridePersistence m_designerDeals = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    private ICargoShip?[] m_cargoShips = [];

    public bool IsInitialized { get; private set; }
    public IBuilding? CargoShipBuilding { get; private set; }
    public CargoShipOverrideTable CargoShipOverrideDatas { get; private set; } = [];

    public IEnumerable<CargoLane> UnlockableLanes =>
        GetUnlockableCargoShips().Select(ship => new CargoLane(ship.LaneIndex, ship.IsUnlocked));

    public void OnLoadComplete() => Init();

    /// <summary>Runs once. Ships that are fetched before the lanes have loaded would be saved without them.</summary>
    public void Init()
    {
        if (IsInitialized)
            return;
        CargoShipBuilding = m_buildingManager.GetBuilding(CargoShipKey);
        if (CargoShipBuilding is { } building)
        {
            if (m_friendMode.IsFriendMode)
                CreateVisitedShips(building);
            else
                OpenHarbour(building);
        }
        IsInitialized = true;
    }

    /// <summary>In lane order. There are none while the city loads, or in a visit.</summary>
    public List<ICargoShip> GetCargoships() => [.. m_cargoShips.OfType<ICargoShip>()];

    public List<ICargoShip> GetUnlockedCargoShips() => GetCargoships().FindAll(ship => ship.IsUnlocked);

    /// <summary>Those whose player level has been reached, locked or not.</summary>
    public List<ICargoShip> GetUnlockableCargoShips() =>
        GetCargoships().FindAll(ship => ship.IsAboveLevelRequirement());

    public bool IsCargoShipItemUnlocked(IItem item) => m_playerManager.CurrentLevel >= item.AlgorithmLevel;

    public void SetCargoShipOverrideData(CargoShipOverrideTable table) => CargoShipOverrideDatas = table;

    public string GetNextGuidByLane(string laneKey) => m_designerDeals.GetNextGuidInListToCompleteByLane(laneKey);

    public CargoShipDealOverride? GetCargoShipDealOverride(string laneKey, string guid)
    {
        var hasLane = CargoShipOverrideDatas.ContainsKey(laneKey);
        var deal = hasLane ? CargoShipOverrideDatas.DealsOf(laneKey).FirstOrDefault(row => row.Guid == guid) : null;
        if (deal is null)
            Log.Warning(
                "[CargoShipService][GetCargoShipDealOverride]: Couldn't find "
                    + (hasLane ? $"guid '{guid}'" : $"lane '{laneKey}'")
            );
        return deal;
    }

    /// <summary>Queues the designer deals of the levels that the player has reached.</summary>
    public void UpdateCargoShipOverrides()
    {
        foreach (var deal in CargoShipOverrideDatas.Keys.SelectMany(CargoShipOverrideDatas.DealsOf))
            if (
                deal.PlayerLevel <= m_playerManager.CurrentLevel
                && !deal.IsReward
                && !m_designerDeals.CompletedDealsGuids.Contains(deal.Guid)
                && m_designerDeals.DealsGuidsToCompleteByLane.GetValueOrDefault(deal.LaneKey)?.Contains(deal.Guid)
                    != true
            )
                m_designerDeals.AddGuidInPendingList(deal.LaneKey, deal.Guid);
    }

    private void OpenHarbour(IBuilding building)
    {
        m_cargoShips = m_cargoShipManager.FetchCargoShips(building.Id);
        CreateWorldShips(building);
        UpdateCargoShipOverrides();
        m_signalBus.Subscribe<OnApplicationFocusSignal>(OnApplicationFocus);
        m_signalBus.Subscribe<OnPlayerLevelUpSignal>(UpdateCargoShipOverrides);
        m_signalBus.Subscribe<OnPlaceBuildingSignal>(SortShips);
    }
}
