using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Driving.Bots;

/// <summary>
/// Buys, merges, puts the tough in front, casts spells and levels heroes. It knows nothing of the rounds ahead, and its
/// seed decides between choices that are about as good, so that many seeds stand for many sensible players.
/// </summary>
internal sealed class SensiblePlayer(GameDriver game, Hand hand, Random random, Habits habits) : IPlayer
{
    private const double WHIM = 0.5;

    private readonly Coach m_coach = new(game, hand, random, habits);
    private readonly Caster m_caster = new(game, hand, habits);
    private Dictionary<PlayerBattleUnitData, BattleGridNode> m_formation = [];
    private string? m_plannedRound;

    private BattleShopManager Shop => game.Resolve<BattleShopManager>();
    private BattleManaManager Mana => game.Resolve<BattleManaManager>();
    private UnitSelectionManager Selection => game.Resolve<UnitSelectionManager>();

    public bool ImproveTeam() => m_coach.TryNewHero() || m_coach.LevelUp();

    public bool Prepare()
    {
        if (m_plannedRound != game.Battle.RoundID)
        {
            m_plannedRound = game.Battle.RoundID;
            m_formation = Formation.Plan(game.Grid, Shop.CurrentAvailableCharacters.Values, random, habits.PlacingWhim);
        }
        return Arrange() || Buy() || Merge();
    }

    public void Fight() => m_caster.Cast();

    private bool Arrange()
    {
        foreach (var (hero, cell) in m_formation)
        {
            if (Shop.FindUnit(hero) is not { } unit || unit.InitialGridNode == cell)
                continue;
            // While something is selected, a hero is picked up by its cell.
            hand.Drag(Selection.CurrentSelected.Empty() ? unit : unit.InitialGridNode!, cell);
            return true;
        }
        return false;
    }

    /// <summary>Front and back rows grow by turns.</summary>
    private bool Buy()
    {
        var bought = m_formation.Keys.Where(hero => Shop.FindUnit(hero) is not null).ToList();
        var wantsShooter = 2 * bought.Count(hero => hero.Role == Role.Shooter) < bought.Count;
        var next = m_formation
            .Keys.Except(bought)
            .Where(hero => Mana.HasEnoughtMana(Mana.GetUnitCost(hero)))
            .MaxBy(hero =>
                (
                    hero.Key == habits.Favourite,
                    hero.Role == Role.Shooter == wantsShooter,
                    hero.Role == Role.Guard,
                    random.Next()
                )
            );
        if (next is not null)
            hand.Drag($"Card {next.Key}", m_formation[next]);
        return next is not null;
    }

    /// <summary>A star that adds much strength for its price. While the favourite can still gain one, mana is saved for it.</summary>
    private bool Merge()
    {
        var favourite = habits.FavouriteOf(m_formation.Keys);
        var candidates = IsStillGrowing(favourite) ? [favourite!] : m_formation.Keys.AsEnumerable();
        if (candidates.Where(Shop.CanMergeUnit).MaxBy(Appeal) is not { } next)
            return false;
        if (Selection.CurrentSelectedUnit == next.Key || hand.Tap($"Card {next.Key}"))
            hand.Tap("Enhance");
        return true;
    }

    private bool IsStillGrowing(PlayerBattleUnitData? hero) =>
        hero is not null && !game.Units.IsUnitOnMaxMergeLevel(hero.Key, BattleUnitType.Ally);

    private double Appeal(PlayerBattleUnitData hero)
    {
        var unit = Shop.FindUnit(hero)!;
        var gain = Strength(game.Units.GetNextMergeStats(unit)!) - Strength(unit.CurrentMergeStatsData);
        return gain / Mana.GetUnitCost(hero) * (1 + WHIM * random.NextDouble());
    }

    /// <summary>Unlike the power that the game shows, it counts a shooter's blows like anyone's, so stars go to the front first.</summary>
    private static float Strength(BattleUnitStatsData stats) => stats.Health / 5 + 3 * stats.Attack * stats.AttackSpeed;
}
