using Solmira.Campaign.Battle.Units;

namespace Solmira.Driving.Bots;

/// <summary>What sets one sensible player apart from another.</summary>
/// <param name="PlacingWhim">How far from the best cell a hero may be put.</param>
/// <param name="SecondsBetweenCasts">How long the player looks on before casting again.</param>
/// <param name="Favourite">The hero who gets silver and mana first. Without one, they go to all alike.</param>
internal sealed record Habits(double PlacingWhim, double SecondsBetweenCasts, string? Favourite = null)
{
    public static readonly Habits Good = new(1.5, 2);
    public static readonly Habits Middling = new(4, 6);

    public PlayerBattleUnitData? FavouriteOf(IEnumerable<PlayerBattleUnitData> team) =>
        team.FirstOrDefault(hero => hero.Key == Favourite);
}
