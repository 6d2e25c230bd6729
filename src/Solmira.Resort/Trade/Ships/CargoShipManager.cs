using Newtonsoft.Json;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Levels;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Trade.Ships;

[StoredAs("CargoShipManager")]
internal sealed class CargoShipManager : BasePersistable<CargoShipManager>, ICargoShipManager
{
    /// <summary>A lane that opens at this level is announced as the harbour itself.</summary>
    private const int HARBOUR_LEVEL = 6;

    [JsonProperty("cargo_ship_deals")]
    private readonly Dictionary<Guid, ICargoShip[]> m_cargoShips = [];

    [JsonProperty("completed_cargo_ship_deals_by_level")]
    private readonly Dictionary<int, int> m_completedCargoShipDealsByLevel = [];

    [Inject]
    private readonly ICargoShipBuilder m_builder = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly BuildingPowerupManager m_powerupManager = null!;

    public IReadOnlyDictionary<Guid, ICargoShip[]> CargoShips => m_cargoShips;

    public ICargoShip?[] FetchCargoShips(Guid guid)
    {
        if (m_cargoShips.TryGetValue(guid, out var ships))
            m_builder.SetCargoShipsByGuid(guid, ships);
        else if ((ships = m_builder.Build(guid)) is not [])
            (m_cargoShips[guid], IsDirty) = (ships, true);
        return Array.ConvertAll(ships, ship => Ready(guid, ship));
    }

    public ICargoShip GetCargoShip(Guid guid, int index) => m_cargoShips[guid][index];

    public DateTime? CargoShipGetCooldown(Guid guid, int index) => GetCargoShip(guid, index).GetCooldown();

    public bool CargoShipCanCollectReward(Guid guid, int index) => GetCargoShip(guid, index).CanCollectReward();

    public bool CargoShipCanCompleteDeal(Guid guid, int index) => GetCargoShip(guid, index).CanCompleteDeal();

    public void CargoShipUnlock(Guid guid, int index, bool isDebug)
    {
        Change(guid, index, ship => ship.Unlock(isDebug));
        FetchCargoShipDeals(guid, GetCargoShip(guid, index));
    }

    public void CargoShipCompleteRequirement(
        ICargoShipDealRequirement requirement,
        Guid guid,
        int index,
        bool isDebug
    ) => Change(guid, index, ship => ship.CompleteRequirement(requirement, isDebug));

    public void CargoShipCompleteDeal(Guid guid, int index) => Change(guid, index, ship => ship.CompleteDeal(index));

    public void CargoShipSkipCooldown(Guid guid, int index) => Change(guid, index, ship => ship.SkipCooldown());

    public void CargoShipSetRewards(Guid guid, int index) => Change(guid, index, ship => ship.SetRewards());

    public void CargoShipCollectReward(ICargoShipDealReward reward, Guid guid, int index) =>
        Change(guid, index, ship => ship.CollectReward(reward));

    public void FinishDeal(Guid guid, int index)
    {
        var level = m_playerManager.CurrentLevel;
        var count = GetCompletedCargoShipDealsQuantityByPlayerLevel(level) + 1;
        m_completedCargoShipDealsByLevel.Clear();
        m_completedCargoShipDealsByLevel[level] = count;
        Change(guid, index, ship => ship.FinishDeal());
        FetchCargoShipDeals(guid, GetCargoShip(guid, index));
    }

    public int GetCompletedCargoShipDealsQuantityByPlayerLevel(int level) =>
        m_completedCargoShipDealsByLevel.GetValueOrDefault(level);

    public IReadOnlyDictionary<string, Reward> GetEventTokens(Guid guid, int index) =>
        GetCargoShip(guid, index).EventTokens;

    public void PlayerHasCollectTokenReward(Guid guid, int index, bool canCollect)
    {
        if (GetCargoShip(guid, index).CanCollectTokens != canCollect)
            Change(guid, index, ship => ship.CanCollectTokenReward(canCollect));
    }

    public void AddEventTokens(Guid guid, int index, IEvent evt, Reward reward)
    {
        if (GetCargoShip(guid, index).EventTokens.TryAdd(evt.InstanceId, reward))
            IsDirty = true;
        else
            Log.Warning("Tried to add other event token reward to the same cargo ship lane.");
    }

    public void RemoveEventTokens(Guid guid, int index, IEvent? evt)
    {
        if (evt is null)
            Change(guid, index, ship => ship.EventTokens.Clear());
        else if (GetCargoShip(guid, index).EventTokens.Remove(evt.InstanceId))
            IsDirty = true;
        else
            Log.Warning($"Tried to remove an nonexistent key {evt.InstanceId} from cargo ship token reward");
    }

    public float GetRequirementXPQuantity(ICargoShip ship, int lane, DealItemRequirement requirement, IItem item) =>
        item.BaseXp
        * (float)ship.ModifierXp
        * requirement.Quantity
        * m_powerupManager.GetActivePowerupMultiplier(ship.CargoShipBuildingKey, PowerupType.IncreaseXP, lane);

    public List<RewardViewData> GetCargoShipUnlocked(int level) =>
        [
            .. m_cargoShips
                .Values.SelectMany(ships => ships)
                .Where(ship =>
                    m_builder.HasTradeLane(ship.CargoShipKey)
                    && ship.CargoShipTradeLane.UnlockRequirements.OfType<ResortLevelRequirement>()
                        .Any(rank => rank.Level == level)
                )
                .Select(_ => Announcement(isLane: level != HARBOUR_LEVEL)),
        ];

    private RewardViewData Announcement(bool isLane) =>
        new(
            m_assetService.GetCargoShipForLevelUpSprite(isLane),
            m_i18N.Get(isLane ? "screen.cargoship.lane.name" : "screen.cargoship.title"),
            0,
            m_itemManager.GetItem((int)(isLane ? ItemID.CargoShipLane : ItemID.CargoShip))
        );

    private ICargoShip? Ready(Guid guid, ICargoShip ship)
    {
        if (!m_builder.HasTradeLane(ship.CargoShipKey))
        {
            Log.Warning($"[CargoShipManager] The lane '{ship.CargoShipKey}' of a saved ship is not in the table.");
            return null;
        }
        ship.SubscribeSignals();
        FetchCargoShipDeals(guid, ship);
        return ship;
    }

    private void FetchCargoShipDeals(Guid guid, ICargoShip ship)
    {
        if (ship is { IsUnlocked: false, CargoShipTradeLane.UnlockRequirements: [] })
            Change(guid, ship.LaneIndex, _ => ship.Unlock(isDebug: false));
        if (
            ship is not { IsUnlocked: true, CargoShipDeal: null }
            || m_builder.GetCargoShipDeal(guid, ship.CargoShipKey) is not { } deal
        )
            return;
        ship.RestartRewards();
        ship.SetCargoShipDeal(deal);
        ship.SetCooldown(ship.GetCooldownAsSeconds(guid, ship.CargoShipKey));
        IsDirty = true;
    }

    private void Change(Guid guid, int index, Action<ICargoShip> change)
    {
        change(GetCargoShip(guid, index));
        IsDirty = true;
    }
}
