namespace Solmira.Campaign.Battle.Mana;

internal sealed record OnUpdateManaSignal(int CurrentMana);
