using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using static Solmira.Campaign.Battle.Units.BattleUnitStatistics;

namespace Solmira.Game.Tests.Campaign.Battle.Effects;

public sealed class HeroSkillTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.Loaded();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TheArchersThirdAttackIsFollowedByAShotThatSlowsAWholeLine()
    {
        var fenna = BuyAndFight("fenna", 1, [new("grunt", 4, 2), new("grunt", 5, 2)]);
        var (near, far) = (m_game.Units.Enemies[0], m_game.Units.Enemies[1]);
        m_game.Units.Enemies.ForEach(grunt => grunt.Conditions.Add(UnitConditions.Stunned));

        m_game.Until(() => fenna.Statistics.GetStatistic(Info.SpecialSkillActivations) > 0);
        fenna.Counts(Info.BasicAttackActivations, 3);
        Assert.Same(far, fenna.Target);
        m_game.Wait(1);

        Assert.All([near, far], grunt => grunt.Has(Stats.Speed, grunt.BaseStats.GetStat(Stats.Speed) / 2));
    }

    [Fact]
    public void TheRogueLeapsToTheFarSideAndPoisons()
    {
        var skulk = BuyAndFight("skulk", 0, [new("grunt", 4, 0)]);

        m_game.Until(() => BattleEffectsManager.GetActiveEffect(m_game.Unit("grunt"), "Poison") is not null, 3);

        Assert.Equal(new Int2(7, 2), m_game.Grid.GetNodeByUnit(skulk)!.Index);
    }

    [Fact]
    public void TheRogueStaysOnTheFarSideWhenATeleportHasTakenHimThere()
    {
        m_game.SetUpFight(
            new([new("skulk", 0, 4)], [new("grunt", 4, 0)])
            {
                Modifiers = [new("TeleportOrigin_A", 1, 1), new("TeleportDestination_A", 7, 2)],
            }
        );
        m_game.Drag("Cell 0,4", "Cell 1,1");
        m_game.Ready();

        m_game.Until(() => BattleEffectsManager.GetActiveEffect(m_game.Unit("grunt"), "Poison") is not null, 3);

        Assert.InRange(m_game.Grid.GetNodeByUnit(m_game.Unit("skulk"))!.Index.X, 6, 7);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void TheLancerDashesAndStuns(int framesPerSecond)
    {
        m_game.FramesPerSecond = framesPerSecond;
        var marlo = BuyAndFight("marlo", 0, [new("grunt", 7, 2)]);

        m_game.Until(() => m_game.Unit("grunt").Conditions.Has(UnitConditions.Stunned), 1.5);

        Assert.InRange(m_game.Grid.GetNodeByUnit(marlo)!.Index.X, 4, 6);
    }

    [Fact]
    public void TheLancersUltimateStrikesATargetInAnotherRowToo()
    {
        m_game.SetUpFight(new([new("marlo", 3, 2)], [new("grunt", 3, 1)]) { EnemyHealth = 50 });
        m_game.Unit("grunt").Conditions.Add(UnitConditions.Stunned);
        m_game.Ready();
        m_game.Unit("marlo").AddCurrentStats(Stats.Energy, 1000);

        m_game.Until(() => m_game.Unit("marlo").Statistics.GetStatistic(Info.DamageDealtByUltimateAttack) > 0, 10);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnAllysDeathBringsASummonThatIsGoneInTheNextRoundAndInARetry(bool isWon)
    {
        m_game.SetUpFight(
            new FightPlan([new("oru", 0, 2), new("glof", 3, 2)], [new("grunt", 7, 2)]) { Rounds = 2, EnemyHealth = 50 }
        );
        m_game.Ready();

        m_game.Unit("glof").Set((Stats.Health, 0));
        m_game.Until(() => m_game.Units.IsUnitOnTeam("nutkin_mini", BattleUnitType.Ally));
        (isWon ? m_game.Units.Enemies : m_game.Units.Allies).ForEach(unit => unit.Set((Stats.Health, 0)));
        Assert.Equal(isWon, m_game.FinishRound().IsPlayerWon);
        if (!isWon)
            m_game.Tap("Retry");
        m_game.UntilState<PreparationState>();

        Assert.Equal(["glof", "oru"], m_game.Units.Allies.Select(unit => unit.BattleUnitData.Key).Order());
    }

    [Fact]
    public void ASpecialSkillWaitsUntilItWouldReachSomebody()
    {
        m_game.SetUpFight(new([new("glof", 3, 2)], [new("slinger", 5, 2), new("slinger", 5, 1)]));
        var (inHisRow, inTheNext) = (m_game.Units.Enemies[0], m_game.Units.Enemies[1]);
        m_game.Unit("glof").Conditions.Add(UnitConditions.Stunned);
        m_game.Unit("glof").Set((Stats.Health, 9000));
        m_game.Ready();

        m_game.Until(() => inHisRow.Statistics.GetStatistic(Info.DamageDealtBySpecialAttack) > 0, 10);
        m_game.Wait(3);

        inTheNext.Counts(Info.SpecialSkillActivations, 0);
    }

    private BattleUnit BuyAndFight(string hero, int column, Piece[] enemies)
    {
        m_game.SetDeck(hero);
        m_game.SetUpFight(new FightPlan([], enemies) { Mana = 20 });
        m_game.Buy(hero, column, 2);
        m_game.Units.Enemies[^1].AddCurrentStats(Stats.Health, -10);
        m_game.Ready();
        return m_game.Unit(hero);
    }
}
