using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Trade.Lanes;

namespace Solmira.Resort.Trade.Ships;

/// <summary>The ship of one lane. Change it through <see cref="ICargoShipManager"/>, which saves it.</summary>
[StoredAs("ICargoShip")]
internal interface ICargoShip
{
    /// <summary>The key of its lane.</summary>
    string CargoShipKey { get; }
    string CargoShipBuildingKey { get; }
    int LaneIndex { get; }
    bool IsUnlocked { get; }

    /// <summary>The event tokens of this voyage are still to be handed out.</summary>
    bool CanCollectTokens { get; }

    /// <summary>Null while the lane is locked, or has nothing to offer.</summary>
    ICargoShipDeal? CargoShipDeal { get; }
    TradeLane CargoShipTradeLane { get; }
    List<CargoShipDeliverytime>? CargoShipDeliverytime { get; }
    double ModifierPrice { get; }
    double ModifierXp { get; }

    /// <summary>Every crate has been collected.</summary>
    bool CanFinishDeal { get; }

    /// <summary>By the instance id of the event.</summary>
    Dictionary<string, Reward> EventTokens { get; }

    /// <summary>It has left, and is not back yet.</summary>
    bool IsUnderWay { get; }

    /// <summary>The whole length of the current deal's voyage, with the lane's power-ups.</summary>
    TimeSpan VoyageTime { get; }

    void SetRewards();

    void SetLaneIndex(int index);

    bool CanUnlock();

    /// <param name="isDebug">Pays nothing.</param>
    void Unlock(bool isDebug);

    void SkipCooldown();

    /// <summary>The time of return.</summary>
    DateTime? GetCooldown();

    bool CanCollectReward();

    /// <summary>Sends it off.</summary>
    void CompleteDeal(int shipIndex);

    void RefreshTimeToComplete();

    /// <summary>Every box is full, and it has not left.</summary>
    bool CanCompleteDeal();

    void SubscribeSignals();

    void RestartRewards();

    void SetCargoShipDeal(ICargoShipDeal? deal);

    void CollectReward(ICargoShipDealReward reward);

    /// <param name="isDebug">Takes no goods.</param>
    void CompleteRequirement(ICargoShipDealRequirement requirement, bool isDebug);

    void FinishDeal();

    void SetCooldown(int cooldown);

    void CanCollectTokenReward(bool canCollect);

    bool IsAboveLevelRequirement();

    /// <summary>The seconds that the lane's table gives for the player's level.</summary>
    float CalculateCooldown();

    /// <summary>The seconds that the lane's next designer deal fixes, or -1.</summary>
    int GetCooldownAsSeconds(Guid guid, string laneKey);

    PlayerLevelRequirement? GetPlayerLevelRequirement();
}
