using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Buildings;

/// <summary>News of one building.</summary>
internal interface IBuildingSignal
{
    IBuilding Building { get; }
}

/// <summary>It has reached level 1.</summary>
internal sealed record OnBuildingUnlockedSignal(IBuilding Building) : IBuildingSignal;

internal sealed record OnBuildingUpgradeStartSignal(IBuilding Building) : IBuildingSignal;

internal sealed record OnBuildingUpgradeCompleteSignal(IBuilding Building) : IBuildingSignal;

internal sealed record OnBuildingBlockedSignal(IBuilding Building) : IBuildingSignal;

internal sealed record OnBuildingUnblockedSignal(IBuilding Building) : IBuildingSignal;

internal sealed record OnBuildingClickedSignal(IBuilding Building) : IBuildingSignal;

internal sealed record OnBuildingMoveSignal(IBuilding Building) : IBuildingSignal;

internal sealed record OnPlaceBuildingSignal(IBuilding Building, bool IsBuying, bool IsBuildingFromStorage)
    : IBuildingSignal;

/// <summary>The player has finished its construction.</summary>
internal sealed record OnBuildingConstructionFinishSignal(IBuilding Building, bool IsBuying) : IBuildingSignal;

/// <summary>The ribbon of a new building has been cut.</summary>
internal sealed record OnRibbonCutSignal(Vector2 Place);

/// <summary>Its construction's timer has run out.</summary>
internal sealed record OnBuildingConstructionEndedSignal(IBuilding Building) : IBuildingSignal;

internal sealed record OnBuildingFlippedSignal(
    IBuilding Building,
    IsoTile IsoTile,
    bool IsFlipped,
    Int2 CellPosition,
    Tilemap Tilemap
) : IBuildingSignal;

internal sealed record OnEnterEditModeSignal(Node BuildingObj);

internal sealed record OnExitEditModeSignal(Guid BuildingGuid);

/// <summary>Nothing calls this yet.</summary>
internal sealed record OnNeedToRefreshHudShopSignal;
