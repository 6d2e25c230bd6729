using System.Globalization;
using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Effects.Projectiles;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Game.Tests.Campaign.Battle.Effects;

/// <summary>
/// A real fight in which nobody acts on their own, so that a test can cast records one by one. Every unit has 1000
/// health and 100 attack, no luck, no skills and no energy of its own.
/// </summary>
internal sealed class EffectBench : IDisposable
{
    private static readonly BattleUnitStatsData s_plain = new()
    {
        Level = 1,
        MergeLevel = 1,
        Health = 1000,
        Attack = 100,
        AttackSpeed = 1,
        MovementSpeed = 1,
        Range = 1,
        UltimateEnergy = 100,
    };

    /// <param name="allies">Where the player's units stand; by default there is one, on 1,2.</param>
    /// <param name="enemies">Where the enemies stand; by default there is one, on 5,2.</param>
    public EffectBench((int X, int Y)[]? allies = null, (int X, int Y)[]? enemies = null)
    {
        Game.SetUpFight(
            new FightPlan(Pieces("glof", allies ?? [(1, 2)]), Pieces("grunt", enemies ?? [(5, 2)])) { Duration = 0 }
        );
        Game.Units.AllUnits.ForEach(unit => unit.SetStats(s_plain));
        Game.Resolve<SignalBus>()
            .Subscribe<OnRoundStateStartedSignal>(() =>
                Game.Units.AllUnits.ForEach(unit => unit.BehaviorTree.Enabled = false)
            );
        Game.Ready();
    }

    public GameDriver Game { get; } = GameDriver.Loaded();
    public BattleEffectsManager Effects => Game.Resolve<BattleEffectsManager>();
    public BattleUnit Hero => Game.Units.Allies[0];
    public BattleUnit Foe => Game.Units.Enemies[0];
    public List<Projectile> Flying =>
        Game.Runtime.Scenes.Active.Root.FindAll<Projectile>().FindAll(shot => shot.IsFlying);

    /// <summary>How much health each enemy has lost.</summary>
    public float[] Wounds => [.. Game.Units.Enemies.Select(unit => s_plain.Health - unit.GetCurrentStat(Stats.Health))];

    public static BattleEffectsData Row(
        string type,
        object value,
        float duration = 0,
        int tick = 0,
        float delay = 0,
        int maxStack = 1,
        string projectile = "",
        EffectValueType valueType = EffectValueType.Flat,
        string key = "test"
    ) =>
        new()
        {
            Key = key,
            Type = type,
            BaseValue = Convert.ToString(value, CultureInfo.InvariantCulture)!,
            ValueType = valueType,
            Duration = duration,
            Tick = tick,
            Delay = delay,
            MaxStack = maxStack,
            ProjectileResource = projectile,
            IsProjectileVisible = true,
            AffectAreaRelativeType = BattleUnitRelativeType.Opponent,
        };

    /// <summary>Casts from the hero onto the first enemy, unless told otherwise.</summary>
    public void Cast(
        BattleEffectsData row,
        BattleUnit? on = null,
        BattleUnit? by = null,
        BattleEffectContext context = BattleEffectContext.SpecialAttack
    ) => Effects.ExecuteEffect(row, by ?? Hero, on ?? Foe, context, 0);

    public void UntilShotsLand() => Game.Until(() => Flying.Count == 0);

    public Int2 CellOf(BattleUnit unit) => Game.Grid.GetNodeByUnit(unit)!.Index;

    public void Dispose() => Game.Dispose();

    private static Piece[] Pieces(string key, (int X, int Y)[] cells) =>
        [.. cells.Select(cell => new Piece(key, cell.X, cell.Y))];
}

/// <summary>Short ways to set and check a unit's stats.</summary>
internal static class UnitStatChecks
{
    extension(BattleUnit unit)
    {
        public void Set(params (Stats Stat, float Value)[] stats)
        {
            foreach (var (stat, value) in stats)
                unit.CurrentStats.SetStats(stat, value);
        }

        public void Has(Stats stat, float expected) => Assert.Equal(expected, unit.GetCurrentStat(stat), 0.01f);

        public void Counts(BattleUnitStatistics.Info info, float expected) =>
            Assert.Equal(expected, unit.Statistics.GetStatistic(info), 0.01f);
    }
}
