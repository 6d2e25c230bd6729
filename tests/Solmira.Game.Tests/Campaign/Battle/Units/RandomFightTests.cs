using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Grid.Navigation;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.Core.Audio;
using Solmira.Hosting;

namespace Solmira.Game.Tests.Campaign.Battle.Units;

/// <summary>Random teams on random boards, watched frame by frame.</summary>
public sealed class RandomFightTests
{
    private const int FIGHTS_PER_GAME = 4;
    private const double SECONDS_BETWEEN_SPELLS = 5;
    private const double LONGEST_IDLING = 4;

    private static readonly string[] s_modifiers =
    [
        GridModifierKeys.BOMB,
        GridModifierKeys.BURNING_GROUND,
        GridModifierKeys.ENERGY_BOOST,
        GridModifierKeys.ROCK,
        GridModifierKeys.TELEPORT_ORIGIN + "A",
        GridModifierKeys.TELEPORT_DESTINATION + "A",
    ];

    private static readonly string[] s_spells = ["fireball", "heal", "bolt", "shield", "frost", "quake"];

    [Theory]
    [InlineData(1, 30)]
    [InlineData(2, 30)]
    [InlineData(3, 30)]
    [InlineData(4, 60)]
    [InlineData(5, 60)]
    [InlineData(6, 144)]
    public void EveryFightEndsInGoodOrder(int seed, int framesPerSecond)
    {
        using var game = GameDriver.Loaded(new LaunchOptions { Seed = seed });
        game.FramesPerSecond = framesPerSecond;
        var random = new Random(seed);
        for (var fight = 0; fight < FIGHTS_PER_GAME; fight++)
        {
            game.SetUpFight(Plan(game, random) with { Rounds = 2 });
            var heroes = game.Units.Allies.Count;
            if (!Watch(game, random).IsWon)
                game.Tap("Retry");

            game.UntilPreparation();
            Assert.Equal(heroes, game.Units.Allies.Count);
            Assert.All(game.Units.AllUnits, unit => Assert.True(unit is { IsAlive: true, IsFighting: false }));
            if (Watch(game, random).IsWon && game.Units.AllUnits.Count > 0)
            {
                game.UntilPreparation();
                Watch(game, random);
            }
            game.Until(() => game.Units.AllUnits.Count == 0);
            Assert.All(game.Grid.AllNodes, cell => Assert.True(cell.IsAvailable()));
        }
    }

    [Fact]
    public void TheSameSeedGivesTheSameFight()
    {
        var first = Story(seed: 7);

        Assert.Equal(first, Story(seed: 7));
        Assert.Equal(first, Story(seed: 7, soundVolume: 0));
        Assert.NotEqual(first, Story(seed: 8));

        static List<string> Story(int seed, float soundVolume = 100)
        {
            using var game = GameDriver.Loaded(new LaunchOptions { Seed = seed });
            game.Resolve<AudioManager>().SetSfxVolume(soundVolume);
            game.SetUpFight(Plan(game, new Random(11)));
            return Watch(game, new Random(12)).Story;
        }
    }

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(144)]
    public void WalkingAndStrikingKeepTheirPaceAtAnyFrameRate(int framesPerSecond)
    {
        using var game = GameDriver.Loaded();
        game.FramesPerSecond = framesPerSecond;
        game.SetUpFight(new([new("glof", 0, 2)], [new("grunt", 7, 2)]) { EnemyHealth = 100, EnemyAttack = 0 });
        var grunt = game.Unit("grunt");
        game.Ready();
        var start = Time.Now;

        game.Until(() => Time.Now >= start + 12, 30);

        // It walks three cells, and then strikes in the middle of each cycle.
        var stats = grunt.CurrentMergeStatsData;
        var blows = MathF.Round((12 - 3 / stats.MovementSpeed) * stats.AttackSpeed);
        Assert.Equal(3, grunt.Statistics.GetStatistic(BattleUnitStatistics.Info.TotalDistance));
        Assert.InRange(
            grunt.Statistics.GetStatistic(BattleUnitStatistics.Info.BasicAttackActivations),
            blows - 1,
            blows
        );
    }

    private static FightPlan Plan(GameDriver game, Random random)
    {
        var cells = game.Grid.AllNodes.OrderBy(_ => random.Next()).ToList();
        var heroes = game.Units.AllyUnitDatas.OrderBy(_ => random.Next()).Take(random.Next(1, 9));
        var enemies = game.Units.EnemyUnitDatas;
        return new(
            [.. heroes.Select(hero => Place(hero.Key, cell => !cell.IsEnemyNode))],
            [
                .. Enumerable
                    .Range(0, random.Next(1, 12))
                    .Select(_ => Place(enemies[random.Next(enemies.Count)].Key, cell => cell.IsEnemyNode)),
            ]
        )
        {
            Modifiers =
            [
                .. Enumerable
                    .Range(0, random.Next(8))
                    .Select(_ => Place(s_modifiers[random.Next(s_modifiers.Length)], _ => true)),
            ],
            EnemyHealth = 0.3f + random.NextSingle(),
            EnemyAttack = 0.5f + random.NextSingle(),
        };

        Piece Place(string key, Predicate<BattleGridNode> fits)
        {
            var cell = cells.Find(fits)!;
            cells.Remove(cell);
            return new(key, cell.Index.X, cell.Index.Y);
        }
    }

    /// <summary>Plays a round, with a spell now and then. Its story is every unit's place and health at the end of the fight.</summary>
    private static (bool IsWon, List<string> Story) Watch(GameDriver game, Random random)
    {
        game.Ready();
        var (units, grid, navigation) = (game.Units.AllUnits, game.Grid, game.Resolve<BattleGridNavigationService>());
        Dictionary<BattleUnit, (float Deeds, double Since)> progress = [];
        List<string> story = [];
        var isWon = false;
        game.Until(
            () =>
            {
                if (game.Battle.RoundState is not BattleState)
                    return true;
                if (random.NextDouble() < Time.Delta / SECONDS_BETWEEN_SPELLS)
                    CastAnySpell(game, random);
                foreach (var unit in units)
                {
                    CheckCells(unit, grid);
                    CheckProgress(unit, navigation, progress, units);
                }
                isWon = units.Exists(unit =>
                    unit is { UnitType: BattleUnitType.Ally, IsAlive: true, IsFighting: false }
                );
                story = units.ConvertAll(unit =>
                    $"{unit.Node.Name} {unit.Node.Position} {unit.GetCurrentStat(Stats.Health)}"
                );
                return false;
            },
            180
        );
        game.Step(2);
        Assert.Equal(1, Time.Scale);
        return (isWon, story);
    }

    private static void CastAnySpell(GameDriver game, Random random) =>
        game.Resolve<BattleEffectsManager>()
            .ExecuteSkill(
                s_spells[random.Next(s_spells.Length)],
                game.Grid.AllNodes[random.Next(game.Grid.AllNodes.Count)],
                BattleEffectContext.PlayerSkill
            );

    private static void CheckCells(BattleUnit unit, BattleGridService grid)
    {
        // A cell has one occupant, so a unit that shared one would have lost its own.
        Assert.Equal(unit.IsDead ? 0 : 1, grid.AllNodes.Count(cell => cell.NodeUnit == unit));
        Assert.InRange(grid.AllNodes.Count(cell => cell.ReservedForActor == unit), 0, unit.IsDead ? 0 : 1);
    }

    /// <summary>A unit may rest only while it is stunned, or has nobody to fight or no way to them.</summary>
    private static void CheckProgress(
        BattleUnit unit,
        BattleGridNavigationService navigation,
        Dictionary<BattleUnit, (float Deeds, double Since)> progress,
        List<BattleUnit> units
    )
    {
        var mayRest =
            !unit.IsFighting
            || unit.Conditions.Has(UnitConditions.Stunned)
            || (unit.IsAlive && !units.Exists(other => other.UnitType != unit.UnitType && other.IsAlive))
            || (unit.IsAlive && !navigation.IsUnitMoving(unit) && !CanReachTarget());
        var deeds =
            unit.Statistics.GetStatistic(BattleUnitStatistics.Info.BasicAttackActivations)
            + unit.Statistics.GetStatistic(BattleUnitStatistics.Info.SpecialSkillActivations)
            + unit.Statistics.GetStatistic(BattleUnitStatistics.Info.UltimateSkillActivations)
            + unit.Statistics.GetStatistic(BattleUnitStatistics.Info.TotalDistance)
            + (unit.IsAlive ? 0 : 1);
        if (mayRest || !progress.TryGetValue(unit, out var last) || last.Deeds != deeds)
            progress[unit] = (deeds, Time.Now);
        else if (Time.Now - last.Since > LONGEST_IDLING)
            Assert.Fail(
                $"{unit.Node.Name} is stuck in {unit.BattleUnitView.SkeletonAnimation.State.GetCurrent()!.Clip.Name}."
            );

        bool CanReachTarget() =>
            unit.Target is { IsAlive: true } target
                ? CanReach(target)
                : units.Exists(other => other.UnitType != unit.UnitType && other.IsAlive && CanReach(other));

        bool CanReach(BattleUnit other) =>
            navigation.GetPathForTarget(unit, other).Status != TargetCalculationStatus.CannotComplete;
    }
}
