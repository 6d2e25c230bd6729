namespace Solmira.Resort.Buildings;

/// <summary>It has reached level 1.</summary>
internal sealed record OnBuildingUnlockedSignal(IBuilding Building);

internal sealed record OnBuildingUpgradeStartSignal(IBuilding Building);

internal sealed record OnBuildingUpgradeCompleteSignal(IBuilding Building);

internal sealed record OnBuildingBlockedSignal(IBuilding Building);

internal sealed record OnBuildingUnblockedSignal(IBuilding Building);

internal sealed record OnBuildingClickedSignal(IBuilding Building);

internal sealed record OnBuildingMoveSignal(IBuilding Building);

internal sealed record OnPlaceBuildingSignal(IBuilding Building, bool IsBuying, bool IsBuildingFromStorage);

/// <summary>The player has finished its construction.</summary>
internal sealed record OnBuildingConstructionFinishSignal(IBuilding Building, bool IsBuying);

/// <summary>Its construction's timer has run out.</summary>
internal sealed record OnBuildingConstructionEndedSignal(IBuilding Building);

internal sealed record OnEnterEditModeSignal(Node BuildingObj);

internal sealed record OnExitEditModeSignal(Guid BuildingGuid);

internal sealed record OnNeedToRefreshHudShopSignal;
