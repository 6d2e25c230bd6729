using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using static Solmira.Campaign.Battle.Units.BattleUnitStatistics;
using static Solmira.Game.Tests.Campaign.Battle.Effects.EffectBench;

namespace Solmira.Game.Tests.Campaign.Battle.Effects;

public sealed class DamageTests : IDisposable
{
    private readonly EffectBench m_bench = new();

    private BattleUnit Hero => m_bench.Hero;
    private BattleUnit Foe => m_bench.Foe;

    public void Dispose() => m_bench.Dispose();

    [Fact]
    public void SkillDamageIsReducedThenAbsorbedAndRedrawsTheShield()
    {
        Foe.Set((Stats.DamageReduction, 0.2f), (Stats.BlockingChance, 1), (Stats.BlockingEffectiveness, 1));
        m_bench.Cast(Row("ShieldModifier", 30));

        m_bench.Cast(Row("Damage", 100));

        Foe.Has(Stats.Health, 950);
        Foe.Has(Stats.Shield, 0);
        Assert.Equal(0, Foe.m_shieldBar.CurrentValue);
        Hero.Counts(Info.DamageDealtBySpecialAttack, 100);
        Hero.Counts(Info.FinalTotalDamageDealt, 50);
        Foe.Counts(Info.DamageReceivedMitigatedByReductionStat, 20);
        Foe.Counts(Info.DamageReceivedMitigatedByShield, 30);
    }

    [Fact]
    public void ABlowIsCriticalThenReducedThenBlockedThenAbsorbedAndGivesEnergy()
    {
        Hero.Set(
            (Stats.CriticalChance, 1),
            (Stats.CriticalDamage, 1),
            (Stats.EnergyPerHitApplied, 1),
            (Stats.EnergyPerCritical, 2)
        );
        Foe.Set(
            (Stats.DamageReduction, 0.2f),
            (Stats.BlockingChance, 1),
            (Stats.BlockingEffectiveness, 0.5f),
            (Stats.Shield, 30)
        );
        Foe.Set((Stats.EnergyPerHitTaken, 4), (Stats.EnergyPerBlocking, 8));

        m_bench.Cast(Row("BasicAttack", 100), context: BattleEffectContext.BasicAttack);

        Foe.Has(Stats.Health, 950);
        Hero.Has(Stats.Energy, 3);
        Foe.Has(Stats.Energy, 12);
        Hero.Counts(Info.DamageDealtByCritical, 100);
        Foe.Counts(Info.DamageReceivedMitigatedByBlock, 80);
        Foe.Counts(Info.DistinctBlockedUnits, 1);
    }

    [Fact]
    public void OnlyHeroesBlockSkills()
    {
        m_bench.Game.Units.AllUnits.ForEach(unit =>
            unit.Set((Stats.BlockingChance, 1), (Stats.BlockingEffectiveness, 0.5f))
        );

        m_bench.Cast(Row("BasicAttack", 100));
        m_bench.Cast(Row("BasicAttack", 100), on: Hero, by: Foe);

        Foe.Has(Stats.Health, 900);
        Hero.Has(Stats.Health, 950);
    }

    [Fact]
    public void ValuesAreFlatOrTakenFromAStat()
    {
        foreach (
            var (valueType, damage) in new[]
            {
                (EffectValueType.Flat, 2),
                (EffectValueType.Percentage, 10),
                (EffectValueType.BaseStatPercentage, 20),
                (EffectValueType.AttackMultiplier, 200),
            }
        )
        {
            Foe.Set((Stats.Health, 500));
            m_bench.Cast(Row("Damage", 2, valueType: valueType));
            Foe.Has(Stats.Health, 500 - damage);
        }
    }

    [Fact]
    public void InvincibilityStopsEverythingButAnInstantKill()
    {
        m_bench.Cast(Row("Invincibility", 1, duration: 2));
        m_bench.Game.Wait(0.1);

        m_bench.Cast(Row("Damage", 500));
        Foe.Has(Stats.Health, 1000);
        Assert.True(Foe.m_invulnerabilityBar.IsActive);

        m_bench.Cast(Row("InstantKill", 0));
        Foe.Has(Stats.Health, 0);
    }

    [Fact]
    public void ConsumingMarksDealsTheValueForEach()
    {
        for (var mark = 0; mark < 3; mark++)
            m_bench.Cast(Row("Mark", 0));

        m_bench.Cast(Row("ConsumeMark", 10));
        m_bench.Cast(Row("ConsumeMark", 10));

        Foe.Has(Stats.Health, 970);
        Assert.Empty(Hero.markedTargets);
    }

    [Fact]
    public void BadRowsAreLoggedAndTheFightGoesOn()
    {
        m_bench.Game.ToleratesErrors = true;

        m_bench.Effects.ExecuteSkill("no_such_skill", Hero, Foe, BattleEffectContext.SpecialAttack);
        m_bench.Cast(Row("Tickle", 1));
        m_bench.Cast(Row("Tickle", 1));
        m_bench.Cast(Row("Summon", "nobody"));
        m_bench.Cast(Row("PiercingAttack", 1));
        m_bench.Effects.ExecuteEffect(Row("Leap", 1), null, Foe, BattleEffectContext.PlayerSkill, 0);
        m_bench.Cast(Row("Damage", 10, projectile: "no_such_projectile"));
        m_bench.Game.Wait(1);

        Assert.Equal(
            [
                "Skill no_such_skill has no data found!",
                "effect type Tickle does not exist",
                "Skill test summons the unknown unit nobody",
                "The PiercingAttack effect of test needs a projectile",
                "The Leap effect of test needs an attacker",
            ],
            m_bench.Game.Errors.Select(error => error.Message)
        );
        Foe.Has(Stats.Health, 990);
        Assert.IsType<BattleState>(m_bench.Game.Battle.RoundState);
    }
}
