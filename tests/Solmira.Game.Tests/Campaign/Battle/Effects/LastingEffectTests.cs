using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Units;
using static Solmira.Campaign.Battle.Units.BattleUnitStatistics;
using static Solmira.Game.Tests.Campaign.Battle.Effects.EffectBench;

namespace Solmira.Game.Tests.Campaign.Battle.Effects;

public sealed class LastingEffectTests : IDisposable
{
    private readonly EffectBench m_bench = new();

    private GameDriver Game => m_bench.Game;
    private BattleUnit Foe => m_bench.Foe;

    public void Dispose() => m_bench.Dispose();

    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void TicksBeginAfterTheDelayAndEndWithTheDuration(int framesPerSecond)
    {
        Game.FramesPerSecond = framesPerSecond;
        m_bench.Cast(Row("Burn", 10, duration: 3, tick: 1, delay: 1));

        Game.Wait(0.5);
        foreach (var health in new[] { 1000, 990, 980, 970, 970 })
        {
            Foe.Has(Stats.Health, health);
            Game.Wait(1);
        }
        Assert.Empty(Foe.EffectsController.ActiveEffects);
    }

    [Fact]
    public void StacksUseTheFirstRecordNeverLengthenItAndAreAllTakenBack()
    {
        m_bench.Cast(Row("AttackModifier", 10, duration: 2, maxStack: 3));
        Game.Wait(1);
        for (var cast = 0; cast < 4; cast++)
            m_bench.Cast(Row("AttackModifier", 500, duration: 60, maxStack: 9));
        Foe.Has(Stats.Attack, 130);

        Game.Wait(1.2);
        Foe.Has(Stats.Attack, 100);
    }

    [Fact]
    public void ModifiersKeepTheirLimitsAndRestoreTheStat()
    {
        (string Type, float Value, Stats Stat, float During)[] cases =
        [
            ("CriticalChanceModifier", 3, Stats.CriticalChance, 1),
            ("BlockChanceModifier", -1, Stats.BlockingChance, 0),
            ("DamageReductionModifier", 0.5f, Stats.DamageReduction, 0.5f),
            ("AttackSpeedModifier", -5, Stats.AttackSpeed, 0.2f),
            ("SpeedModifier", 9, Stats.Speed, 4),
            ("MaxHealthModifier", -400, Stats.MaxHealth, 600),
            ("UltimateEnergyModifier", -70, Stats.UltimateEnergy, 30),
            ("ShieldModifier", 40, Stats.Shield, 40),
        ];
        Foe.Set((Stats.Energy, 80));
        foreach (var (type, value, _, _) in cases)
            m_bench.Cast(Row(type, value, duration: 1));

        Game.Wait(0.5);
        Assert.All(cases, row => Foe.Has(row.Stat, row.During));
        Game.Wait(1);
        Assert.All(cases, row => Foe.Has(row.Stat, Foe.BaseStats.GetStat(row.Stat)));
        Foe.Has(Stats.Health, 600);
        Foe.Has(Stats.Energy, 30);
    }

    [Fact]
    public void AHealStopsAtFullHealthAndOnlyAnInstantOneCuresPoison()
    {
        m_bench.Cast(Row("Poison", 50, duration: 60, tick: 30));
        m_bench.Cast(Row("CurrentHealthModifier", 10, duration: 0.5f));
        Game.Wait(1);
        Foe.Has(Stats.Health, 960);
        Assert.NotNull(BattleEffectsManager.GetActiveEffect(Foe, "Poison"));

        m_bench.Cast(Row("CurrentHealthModifier", 100));
        Foe.Has(Stats.Health, 1000);
        Assert.Empty(Foe.EffectsController.ActiveEffects);
        Foe.Counts(Info.TotalHealReceived, 110);
        Foe.Counts(Info.FinalHealReceived, 50);
    }

    [Fact]
    public void AHealInTheAirDoesNotRaiseTheDying()
    {
        m_bench.Cast(Row("CurrentHealthModifier", 500, projectile: "petal"));
        Foe.Set((Stats.Health, 0));
        Foe.ProcessDeath();

        m_bench.UntilShotsLand();

        Foe.Has(Stats.Health, 0);
    }

    [Fact]
    public void AStunDrainsEnergyAndEndsEvenIfItsProjectileComesTooLate()
    {
        Foe.Set((Stats.Energy, 50));
        m_bench.Cast(Row("Stun", 20, duration: 1));
        Game.Wait(0.5);
        Assert.True(Foe.Conditions.Has(UnitConditions.Stunned));
        Foe.Has(Stats.Energy, 30);
        Game.Wait(1);

        m_bench.Cast(Row("Stun", 0, duration: 0.1f, projectile: "spore"));
        Game.Wait(3);

        Assert.False(Foe.Conditions.Has(UnitConditions.Stunned));
    }
}
