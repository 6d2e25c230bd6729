using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Buildings;

/// <summary>One building on the map or in storage. Below level 1 it is still to be built or restored.</summary>
internal interface IBuilding : IHasLevel
{
    /// <summary>On the map, also the instance id of its tile.</summary>
    Guid Id { get; }
    bool IsLocked { get; }
    bool IsBlocked { get; }
    bool IsUpgrading { get; }

    /// <summary>The time is up. Nothing finishes by itself: that takes <see cref="FinishUpgrade"/>.</summary>
    bool IsUpgradeComplete { get; }

    /// <summary>It is upgrading, and the time is not up yet.</summary>
    bool IsCountingDown => IsUpgrading && !IsUpgradeComplete;
    DateTime UpgradeTime { get; }

    /// <summary>Its construction began unpaid, and is paid when it is finished.</summary>
    bool IsBuying { get; }
    string ModelKey { get; }

    /// <summary>Unset in a saved building that nobody has fetched in this scene.</summary>
    IBuildingModel Model { get; set; }

    IBuildingBehaviour Behaviour { get; }

    /// <summary>Null unless it stands on the map.</summary>
    BuildingView? View { get; }

    /// <summary>What the next level costs; null if there is none.</summary>
    List<Requirement>? CurrentUpgradeRequirements { get; }

    /// <summary>Brings a saved building into line with its model.</summary>
    void Initialize();

    bool HasUpgrade();

    bool CanUpgrade();

    /// <param name="forceUpgrade">Starts it without a test and without a charge.</param>
    void StartUpgrade(bool forceUpgrade = false, bool isBuying = false);

    void FinishUpgrade();

    void UpdateBehaviour();

    void SetView(BuildingView view);

    void Block();

    void Unblock();

    /// <summary>Back to the model's initial level, without a signal.</summary>
    void Reset();

    void ChangeUpgradeTimeTo(DateTime value);

    /// <summary>Jumps up to a level, without the rewards of its row.</summary>
    void ForceImmediateBuildingUpgrade(int level);
}
