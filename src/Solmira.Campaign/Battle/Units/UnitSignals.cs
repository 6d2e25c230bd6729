using Solmira.Campaign.Battle.Grid;

namespace Solmira.Campaign.Battle.Units;

/// <summary>The player has tapped a unit, or the cell that it stands on.</summary>
internal sealed record OnTapOnUnitSignal(BattleUnit BattleUnit);

/// <summary>Everyone on the field has been let loose.</summary>
internal sealed record OnFightStartedSignal;

/// <summary>A unit has no health left, and begins to fall.</summary>
internal sealed record OnBattleUnitFallSignal(BattleUnit Unit);

/// <summary>A fallen hero stands again, to join in the cheer.</summary>
internal sealed record OnFallenHeroStoodUpSignal(BattleUnit Unit);

/// <summary>A boss has hit the ground.</summary>
internal sealed record OnBossLandedSignal(BattleUnit Boss);

/// <summary>A unit has finished dying.</summary>
internal sealed record OnBattleUnitDieSignal(BattleUnit Unit);

/// <summary>A unit has come onto the field. The team is everyone on it, of both sides.</summary>
internal sealed record OnAddCharacterToBattleSignal(
    BattleUnitData UnitData,
    BattleUnitType BattleUnitType,
    BattleUnit BattleUnit,
    List<BattleUnit> Team,
    BattleGridNode BattleGridNode
);

/// <summary>A unit has left the field. A dead one stood on no cell.</summary>
internal sealed record OnRemoveCharacterFromBattleSignal(
    BattleUnitData UnitData,
    BattleUnitType BattleUnitType,
    BattleUnit BattleUnit,
    List<BattleUnit> Team,
    BattleGridNode? BattleGridNode
);

/// <summary>The player has picked a hero up.</summary>
internal sealed record OnStartDragUnitSignal(BattleUnit BattleUnit);

/// <summary>The player has let go of a hero.</summary>
internal sealed record OnFinishDragUnitSignal(BattleUnit? BattleUnit);
