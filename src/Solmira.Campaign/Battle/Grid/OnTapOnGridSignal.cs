namespace Solmira.Campaign.Battle.Grid;

internal sealed record OnTapOnGridSignal(BattleGridNode BattleGridNode);
