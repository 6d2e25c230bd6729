using Solmira.Campaign.Battle.Interstitials;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Hud;

namespace Solmira.Game.Tests.Campaign.Battle.Rounds;

public sealed class RoundFlowTests : IDisposable
{
    private static readonly FightPlan s_walkover = new([new("glof", 3, 2)], [new("grunt", 4, 2)])
    {
        EnemyHealth = 0.05f,
    };

    private readonly GameDriver m_game = GameDriver.Loaded();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void ARoundOpensWithItsBannerAndOffersReadyOnceAHeroStands()
    {
        m_game.Resolve<BattleInterstitialService>().LockInterstitials();
        m_game.StartStage("stage_fp_01");
        m_game.Wait(1);
        Assert.True(m_game.Sees("Round 1"));
        Assert.False(m_game.Sees("Ready"));
        Assert.All(m_game.Units.Enemies, enemy => Assert.True(enemy.InitialGridNode!.Index.X >= 4));

        m_game.Wait(1.3);
        Assert.True(m_game.Sees("00:45"));
        var ready = m_game.Find<BattleReadyView>().ReadyButton;
        Assert.False(ready.Interactable);

        m_game.Buy("glof", 2, 2);
        m_game.Ready();
        m_game.Until("00:43");
        Assert.False(m_game.Sees("Ready"));
    }

    [Fact]
    public void TimeRunningOutLosesTheRoundAndARetryBringsTheTeamBack()
    {
        m_game.SetUpFight(s_walkover with { Duration = 2, EnemyHealth = 50, Mana = 7, Rounds = 2 });
        m_game.Ready();
        m_game.UntilState<ResultState>();
        Assert.All(m_game.Units.AllUnits, unit => Assert.True(unit.IsAlive));
        Assert.False(m_game.FinishRound().IsPlayerWon);

        m_game.Tap("Retry");
        m_game.Until("+3");
        m_game.UntilPreparation();
        Assert.Equal(new Int2(3, 2), Assert.Single(m_game.Units.Allies).InitialGridNode!.Index);
        Assert.Equal(1, m_game.Battle.BattleInfo.RetryCount);
        Assert.Equal(m_game.Battle.MatchID + "12", m_game.Battle.RoundID);

        // The round after a retry announces its own mana again.
        m_game.Unit("grunt").CurrentStats.SetStats(Stats.Health, 1);
        m_game.Ready();
        m_game.Unit("grunt").Die();
        Assert.True(m_game.FinishRound().IsPlayerWon);
        m_game.Until("+7");
    }

    [Fact]
    public void CardsAndSpellsKeepTheFightsLookUntilTheRoundIsOver()
    {
        m_game.UnlockSpells("heal");
        m_game.SetUpFight(s_walkover with { Heroes = [new("glof", 3, 2), new("fenna", 1, 1)], Rounds = 2 });
        m_game.Ready();
        m_game.Unit("fenna").DecreaseCurrentStats(Stats.Health, 10_000);
        m_game.UntilState<ResultState>();
        Assert.Equal((1, false, true), Look());

        m_game.UntilPreparation();
        Assert.Equal((0, true, false), Look());

        (float Grey, bool HasPrice, bool HasSpells) Look()
        {
            var card = m_game.Resolve<BattleShopCharacterHUD>().CurrentCharacterList["fenna"].m_face;
            return (card.Portrait.OwnLook.Grey, card.Price.IsActive, m_game.Sees("Spell heal"));
        }
    }

    [Fact]
    public void ARetryLeavesSummonsOut()
    {
        m_game.SetUpFight(s_walkover with { Duration = 1, EnemyHealth = 50 });
        m_game.Ready();
        var data = m_game.Units.GetEnemyUnitDataByKey("nutkin_mini")!;
        m_game
            .Units.SpawnUnitToBattle(data, BattleUnitType.Ally, m_game.Grid.FindNode(new Int2(0, 0))!)!
            .Conditions.Add(UnitConditions.Summoned);
        m_game.FinishRound();

        m_game.Tap("Retry");
        m_game.UntilPreparation();
        Assert.Equal("glof", Assert.Single(m_game.Units.Allies).BattleUnitData.Key);
    }

    [Fact]
    public void PauseFreezesTheFightAndLeavingRestoresTheSpeed()
    {
        m_game.SetUpFight(s_walkover with { Enemies = [new("grunt", 7, 0)], EnemyHealth = 50 });
        m_game.Ready();
        m_game.Tap("Pause");
        m_game.Step(2);
        var frozen = Snapshot();
        m_game.Wait(3);
        Assert.Equal(frozen, Snapshot());

        m_game.Tap("Resume");
        m_game.Wait(1);
        Assert.NotEqual(frozen, Snapshot());

        var before = m_game.Battle;
        m_game.Resolve<TimeScaleService>().AddTimeScaler("an ultimate", 0.001);
        m_game.Tap("Pause");
        m_game.Tap("Exit");
        m_game.Until(() => m_game.Battle != before);
        m_game.Load();
        Assert.Equal(1, Time.Scale);
        Assert.Empty(m_game.Units.AllUnits);
        Assert.True(m_game.Resolve<AutoChessProjectManager>().IsOnAutoChessScene);

        m_game.Runtime.Scenes.Load(SceneNames.SPLASH);
        m_game.Step(2);
        Assert.False(m_game.Resolve<AutoChessProjectManager>().IsOnAutoChessScene);

        (float, Vector2) Snapshot() => (m_game.Battle.BattleTimeElapsed, m_game.Unit("grunt").Node.Position);
    }

    [Fact]
    public void AWonStageReportsItsStartItsRoundsAndItsEnd()
    {
        m_game.SetUpFight(s_walkover with { Rounds = 3 });
        for (var round = 0; round < 3; round++)
        {
            m_game.UntilPreparation();
            m_game.Ready();
            Assert.True(m_game.FinishRound().IsPlayerWon);
        }
        m_game.Wait(1);

        var match = m_game.Battle.MatchID;
        var start = Assert.Single(m_game.AnalyticsEvents("matchStart"));
        Assert.Equal(
            ("glof", 1, 3, match),
            ((string?)start["unitKey"], (int)start["unitLevel"]!, (int)start["manaCost"]!, (string?)start["matchID"])
        );
        Assert.Equal(
            [match + "11", match + "21", match + "31"],
            m_game.AnalyticsEvents("roundEnd").Select(round => (string?)round["roundID"])
        );
        var end = Assert.Single(m_game.AnalyticsEvents("matchEnd"));
        Assert.Equal(
            ("Victory", 3, 0, 15),
            ((string?)end["matchResult"], (int)end["roundWon"]!, (int)end["roundLost"]!, (int)end["manaStart"]!)
        );

        var summaries = m_game.AnalyticsEvents("roundEndUnitSummary");
        Assert.Equal(6, summaries.Count);
        Assert.True((float)summaries[0]["damageDealtFinal"]! > 0);
        Assert.Equal(("Enemy", false), ((string?)summaries[1]["unitSide"], (bool)summaries[1]["isAlive"]!));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void QuittingOrCrashingOnTheFinishScreenKeepsTheRewards(bool isCrash)
    {
        m_game.SetUpFight(s_walkover);
        m_game.Ready();
        m_game.FinishRound();
        m_game.Wait(1);
        var rewards = m_game.Resolve<StageManager>().GetStageRewards("stage_fp_01")!;
        var hero = rewards.OfType<CharacterReward>().Single().CharacterKey;
        Assert.False(m_game.Resolve<CharacterPersistence>().IsCharacterUnlocked(hero));

        if (isCrash)
            m_game.Saver.LockSave();
        m_game.Restart();
        m_game.Load();
        Assert.True(m_game.Resolve<CharacterPersistence>().IsCharacterUnlocked(hero));
    }

    [Fact]
    public void AnEnemyThatTheTablesLackIsLoggedAndSkipped()
    {
        m_game.SetUpFight(s_walkover with { Enemies = [new("kraken", 5, 1), new("grunt", 4, 2)] });
        Assert.Contains(m_game.Log, entry => entry.Message.Contains("kraken"));
        m_game.Ready();
        Assert.True(m_game.FinishRound().IsPlayerWon);
    }
}
