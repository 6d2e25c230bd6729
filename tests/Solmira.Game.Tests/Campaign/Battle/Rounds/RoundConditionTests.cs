using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Hud;

namespace Solmira.Game.Tests.Campaign.Battle.Rounds;

public sealed class RoundConditionTests : IDisposable
{
    private static readonly FightPlan s_stalemate = new([new("glof", 0, 0)], [new("grunt", 7, 4)])
    {
        EnemyHealth = 100,
        EnemyAttack = 0,
    };

    private readonly GameDriver m_game = GameDriver.Loaded();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void TheTimerAnnouncesEverySecondOnce(int framesPerSecond)
    {
        m_game.FramesPerSecond = framesPerSecond;
        m_game.SetUpFight(s_stalemate with { Duration = 3 });
        List<string> shown = [];
        var signals = m_game.Resolve<SignalBus>();
        signals.Subscribe<OnTimerUpdateSignal>(signal => shown.Add(TimerView.Format(signal.CurrentTime)));
        signals.Subscribe<OnTimerEndSignal>(() => shown.Add("end"));
        m_game.Ready();
        m_game.Until(() => shown.Contains("end"));
        Assert.Equal(["00:03", "00:02", "00:01", "00:00", "00:00", "end"], shown.Take(6));
    }

    [Fact]
    public void ARoundWithoutALimitShowsNoClockAndGoesOn()
    {
        m_game.SetUpFight(s_stalemate with { Duration = 0 });
        m_game.Ready();
        m_game.Wait(6);
        Assert.IsType<BattleState>(m_game.Battle.RoundState);
        Assert.False(m_game.Sees("Timer"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATieIsAVictoryButADeathAfterTheDecisionChangesNothing(bool isTie)
    {
        m_game.SetUpFight(s_stalemate);
        m_game.Ready();
        if (isTie)
            m_game.Unit("glof").Conditions.Add(UnitConditions.Dead);
        else
            m_game.Unit("glof").Die();
        m_game.Unit("grunt").Die();
        m_game.UntilState<ResultState>();
        Assert.NotEqual("00:00", m_game.Find<TimerView>().m_timer.Text);
        Assert.Equal(isTie, m_game.FinishRound().IsPlayerWon);
    }
}
