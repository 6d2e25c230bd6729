namespace Solmira.Campaign.Battle.Deck;

internal sealed record OnUnitLevelUpSignal(string UnitId, int CurrentLevel);
