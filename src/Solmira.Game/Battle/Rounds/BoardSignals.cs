namespace Solmira.Game.Battle.Rounds;

/// <summary>The unit has already been marked dead.</summary>
internal sealed record OnBattleUnitDieSignal(BattleUnit Unit);

/// <summary>A unit was spawned. <c>Team</c> is the live list of the units of both sides.</summary>
internal sealed record OnAddCharacterToBattleSignal(
    List<BattleUnit> Team,
    BattleUnit BattleUnit,
    BattleUnitType BattleUnitType,
    BattleUnitData UnitData,
    BattleGridNode? BattleGridNode
);

/// <summary>A unit was taken off the board. <c>Team</c> is the live list of the units of both sides.</summary>
internal sealed record OnRemoveCharacterFromBattleSignal(
    List<BattleUnit> Team,
    BattleUnit BattleUnit,
    BattleUnitType BattleUnitType,
    BattleUnitData UnitData,
    BattleGridNode? BattleGridNode
);

internal sealed record OnBuyUnitSignal(BattleUnitData BattleUnitData);

internal sealed record OnSellUnitSignal(BattleUnitData BattleUnitData);

internal sealed record OnMergeUnitSignal(BattleUnitData BattleUnitData);

internal sealed record OnUpdateManaSignal(int CurrentMana);

internal sealed record OnTapOnGridSignal(BattleGridNode BattleGridNode);

internal sealed record OnTapOnUnitSignal(BattleUnit BattleUnit);

internal sealed record OnTapOnBackgroundSignal;

internal sealed record OnPlayerSpellReadySignal(PlayerSkillsData PlayerSkillsData);
