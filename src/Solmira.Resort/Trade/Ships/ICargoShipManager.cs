using Solmira.Resort.Economy.Events;
using Solmira.Resort.Levels.Celebrations;

namespace Solmira.Resort.Trade.Ships;

/// <summary>Keeps and saves the ships. One is named by its building's id and its lane, once those have been fetched.</summary>
internal interface ICargoShipManager : ICargoShipUnlocks
{
    /// <summary>As they are saved, so also those whose lane is gone.</summary>
    IReadOnlyDictionary<Guid, ICargoShip[]> CargoShips { get; }

    /// <summary>In lane order, each open one with a deal. A ship whose lane has left the table is null.</summary>
    ICargoShip?[] FetchCargoShips(Guid guid);

    ICargoShip GetCargoShip(Guid guid, int index);

    void CargoShipSetRewards(Guid guid, int index);

    void CargoShipUnlock(Guid guid, int index, bool isDebug);

    /// <summary>Counts the deal and makes the next.</summary>
    void FinishDeal(Guid guid, int index);

    DateTime? CargoShipGetCooldown(Guid guid, int index);

    void CargoShipSkipCooldown(Guid guid, int index);

    bool CargoShipCanCollectReward(Guid guid, int index);

    void CargoShipCompleteDeal(Guid guid, int index);

    bool CargoShipCanCompleteDeal(Guid guid, int index);

    void CargoShipCollectReward(ICargoShipDealReward reward, Guid guid, int index);

    void CargoShipCompleteRequirement(ICargoShipDealRequirement requirement, Guid guid, int index, bool isDebug);

    /// <summary>Only the level of the last finished deal is remembered.</summary>
    int GetCompletedCargoShipDealsQuantityByPlayerLevel(int level);

    IReadOnlyDictionary<string, Reward> GetEventTokens(Guid guid, int index);

    void PlayerHasCollectTokenReward(Guid guid, int index, bool canCollect);

    void AddEventTokens(Guid guid, int index, IEvent evt, Reward reward);

    /// <param name="evt">Null for all.</param>
    void RemoveEventTokens(Guid guid, int index, IEvent? evt);

    /// <summary>The experience for filling a box, unrounded.</summary>
    float GetRequirementXPQuantity(ICargoShip ship, int lane, DealItemRequirement requirement, IItem item);
}
