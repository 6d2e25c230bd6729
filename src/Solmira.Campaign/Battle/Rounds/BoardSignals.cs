using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Spells;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Rounds;

internal sealed record OnBuyUnitSignal(BattleUnitData BattleUnitData);

internal sealed record OnSellUnitSignal(BattleUnitData BattleUnitData);

internal sealed record OnMergeUnitSignal(BattleUnitData BattleUnitData);

internal sealed record OnUpdateManaSignal(int CurrentMana);

internal sealed record OnTapOnGridSignal(BattleGridNode BattleGridNode);

internal sealed record OnTapOnBackgroundSignal;

internal sealed record OnPlayerSpellReadySignal(PlayerSkillsData PlayerSkillsData);
