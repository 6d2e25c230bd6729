using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Shop;

internal sealed record OnBuyUnitSignal(BattleUnitData BattleUnitData);

internal sealed record OnSellUnitSignal(BattleUnitData BattleUnitData);

internal sealed record OnMergeUnitSignal(BattleUnitData BattleUnitData);
