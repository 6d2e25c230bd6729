using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Heroes;

namespace Solmira.Driving.Bots;

/// <summary>What a sensible player does on the team's screen. Each method tells whether it found anything to do.</summary>
internal sealed class Coach(GameDriver game, Hand hand, Random random, Habits habits)
{
    private const double CURIOSITY = 0.7;

    private readonly HashSet<string> m_considered = [];

    private DeckService Deck => game.Resolve<DeckService>();

    /// <summary>
    /// More often than not, a new hero takes the place of one who stands in the same row. The favourite always does.
    /// </summary>
    public bool TryNewHero()
    {
        var team = Deck.GetPlayerDeckAsUnitData();
        m_considered.UnionWith(team.Select(hero => hero.Key));
        if (Deck.AllUnlockedCharacters.Find(hero => m_considered.Add(hero.data.Key))?.data is not { } newcomer)
            return false;

        var favourite = habits.FavouriteOf(team);
        var rivals = team.FindAll(hero => hero != favourite && IsShooter(hero) == IsShooter(newcomer));
        if (rivals.Count > 0 && (random.NextDouble() < CURIOSITY || newcomer.Key == habits.Favourite))
            hand.Tap(
                CardOf(rivals[random.Next(rivals.Count)]),
                "Replace",
                $"CharacterListScreen/Hero {newcomer.Key}",
                "Select"
            );
        return true;
    }

    /// <summary>Spends the coins on the favourite, and then evenly on the team.</summary>
    public bool LevelUp()
    {
        var levels = game.Resolve<BattleUnitLevel>();
        var team = Deck.GetPlayerDeckAsUnitData();
        var favourite = habits.FavouriteOf(team);
        var pupil = team.Where(hero => game.Resolve<BattleUnitUpgradeManager>().CanUnitLevelUp(hero.Key))
            .MinBy(hero => (hero != favourite, levels.GetCharacterLevel(hero.Key)));
        if (pupil is not null)
            hand.Tap(CardOf(pupil), "Details", "CharacterDetailScreen/Upgrade", "LevelUp/Continue");
        return pupil is not null;
    }

    private static bool IsShooter(PlayerBattleUnitData hero) => hero.Role == Role.Shooter;

    private static string CardOf(PlayerBattleUnitData hero) => $"CharacterSelectionScreen/Hero {hero.Key}";
}
