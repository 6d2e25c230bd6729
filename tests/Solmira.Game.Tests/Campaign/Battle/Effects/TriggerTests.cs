using Solmira.Campaign.Battle.Effects.Triggers;
using Solmira.Campaign.Battle.Units;
using static Solmira.Campaign.Battle.Units.BattleSpecialSkillTriggerEnum;

namespace Solmira.Game.Tests.Campaign.Battle.Effects;

public sealed class TriggerTests : IDisposable
{
    private readonly EffectBench m_bench = new([(1, 2), (0, 0)]);
    private UnitSpecialSkillTriggerManager m_trigger = null!;

    private bool IsDue => m_trigger.TriggerStatus == BattleSpecialSkillTriggerStatusEnum.ToProcess;

    public void Dispose() => m_bench.Dispose();

    [Theory]
    [InlineData(nameof(AttackDone), "3", 3)]
    [InlineData(nameof(AttackReceived), "3", 3)]
    [InlineData(nameof(AttackReceived), "many", 1)]
    public void ACountFiresOnceARoundAndStartsAfresh(string trigger, string parameter, int needed)
    {
        var kind = Enum.Parse<BattleSpecialSkillTriggerEnum>(trigger);
        Arm(kind, parameter);
        for (var round = 0; round < 2; round++)
        {
            m_trigger.TryActivateTriggerByContext(Death);
            for (var count = 0; count < needed; count++)
            {
                Assert.False(IsDue);
                m_trigger.TryActivateTriggerByContext(kind);
            }
            Assert.True(IsDue);

            m_trigger.ConsumeTrigger();
            m_trigger.TryActivateTriggerByContext(kind);
            Assert.False(IsDue);

            // A shot that lands on the fallen must not count towards the next round.
            m_trigger.Stop();
            m_trigger.TryActivateTriggerByContext(kind);
            m_trigger.Setup();
        }
    }

    [Fact]
    public void ADelayRunsFromTheStartAndFromEachCast()
    {
        Arm(Delay, "2.5");
        for (var cast = 0; cast < 2; cast++)
        {
            m_bench.Game.Wait(2.4);
            Assert.False(IsDue);
            m_bench.Game.Wait(0.2);
            Assert.True(IsDue);
            m_bench.Game.Wait(1);
            m_trigger.ConsumeTrigger();
        }
    }

    [Fact]
    public void EachDeathOfAnotherAllyCountsWhileTheUnitFights()
    {
        Arm(AllyDeath, "");
        var friend = m_bench.Game.Units.Allies[1];
        Assert.False(IsDueAfterDeathOf(m_bench.Foe));
        Assert.False(IsDueAfterDeathOf(m_bench.Hero));
        Assert.True(IsDueAfterDeathOf(friend));
        m_trigger.ConsumeTrigger();
        Assert.True(IsDueAfterDeathOf(friend));

        m_trigger.Stop();
        Assert.False(IsDueAfterDeathOf(friend));
    }

    private bool IsDueAfterDeathOf(BattleUnit unit)
    {
        m_bench.Game.Resolve<SignalBus>().Fire(new OnBattleUnitDieSignal(unit));
        return IsDue;
    }

    private void Arm(BattleSpecialSkillTriggerEnum kind, string parameter)
    {
        var hero = m_bench.Hero;
        hero.SetStats(
            hero.CurrentMergeStatsData with
            {
                SpecialAttackTrigger = kind,
                SpecialAttackTriggerParameter = parameter,
            }
        );
        m_trigger = m_bench.Game.Resolve<Container>().Create<UnitSpecialSkillTriggerManager>(hero);
        m_trigger.Setup();
    }
}
