using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Game.Tests.Campaign.Battle.Progress;

public sealed class ProgressTests : IDisposable
{
    private const string FIRST = "stage_fp_01";
    private const string SECOND = "stage_fp_02";

    private static readonly RewardClaimerInfo s_info = new(default, ActionType.Other, AnalyticsOrigin.None);

    private readonly GameDriver m_game = GameDriver.Loaded();

    private StageManager Stages => m_game.Resolve<StageManager>();
    private StagePersistence Saved => m_game.Resolve<StagePersistence>();
    private int Coins => m_game.Resolve<InventoryPersistence>().GetItemQuantity(ItemConstants.SoftCurrency);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void OnlyAWinOfTheNewestStageOpensAnotherAndARestartKeepsIt()
    {
        Assert.True(m_game.Resolve<CharacterPersistence>().IsCharacterUnlocked("glof"));
        End(FIRST, won: false);
        Assert.Equal([FIRST], Saved.UnlockedStages);

        End(FIRST, won: true);
        End(FIRST, won: true);
        m_game.Restart();
        m_game.Load();

        Assert.Equal([FIRST, SECOND], Saved.UnlockedStages.Order());
        Assert.Equal(
            (SECOND, 2, 2),
            (Stages.GetLastStageUnlockedKey(), Saved.StagesProgress, Stages.GetStageRepeatedNumber(FIRST))
        );
    }

    [Fact]
    public void TheCampaignEndsAtItsLastStage()
    {
        foreach (var stage in Stages.GetStages())
            End(stage.StageData.Key, won: true);

        var last = Stages.GetStages()[^1];
        Assert.Equal(Stages.GetStages().Count, Saved.StagesProgress);
        Assert.Same(last, Stages.GetNextStageByCurrent(last.StageData.Key));
    }

    [Fact]
    public void AStageThatLeavesTheTableNeitherBlocksNorSkipsAnother()
    {
        End(FIRST, won: true);
        Stages.SetupStages([.. Stages.GetStages().Select(stage => stage.StageData).Where(data => data.Key != SECOND)]);
        Assert.Equal(FIRST, Stages.GetLastStageUnlockedKey());

        End(FIRST, won: true);

        Assert.Equal("stage_fp_03", Stages.GetLastStageUnlockedKey());
    }

    [Fact]
    public void RoundsAreCountedByTheHighestNumberAndShortFiguresAreReported()
    {
        m_game.ToleratesErrors = true;
        var data = new BattleStageData
        {
            Key = FIRST,
            BattleCellDatas = [new() { Round = 3 }, new() { Round = 1 }],
            ManaPerRound = [3, 4],
            Duration = [45, 45, 0],
            HealthScaler = [1, 2, 3],
            AttackScaler = [4, 5, 6],
        };

        Stages.SetupStages([data]);

        Assert.Equal(
            [(1, 1, 3, 1f, 4f), (2, 0, 4, 2f, 5f), (3, 1, 4, 3f, 6f)],
            Stages
                .GetStage(FIRST)!
                .BattleRounds.Select(round =>
                    (round.RoundIndex, round.BattleCellDatas.Count, round.Mana, round.HealthScaler, round.AttackScaler)
                )
        );
        Assert.Contains("round 3", Assert.Single(m_game.Errors).Message);
    }

    [Theory]
    [InlineData(0, 10)]
    [InlineData(1, 25)]
    [InlineData(2, 10)]
    public void TheBonusReplacesTheQuantityOnTheFirstWinOnly(int wins, int coins)
    {
        for (var i = 0; i < wins; i++)
            End(FIRST, won: true);

        m_game
            .Resolve<IRewardService>()
            .Claim(new ItemReward(1, 10) { Key = $"won_{FIRST}_coins", BonusQuantity = 25 }, s_info);

        Assert.Equal(coins, Coins);
    }

    [Fact]
    public void AnUnknownItemIsReportedAndGrantsNothing()
    {
        m_game.ToleratesErrors = true;

        m_game.Resolve<IRewardService>().ForceClaim(new ItemReward(999, 10), s_info);

        Assert.Equal(0, Coins);
        Assert.Equal("Item with id 999 does not exists.", Assert.Single(m_game.Errors).Message);
    }

    [Fact]
    public void LevelsCostMoreAndMoreUpToTheTablesHighest()
    {
        var levels = m_game.Resolve<BattleUnitLevel>();
        Assert.Equal((100, false), (levels.GetCharacterLevelUpCost("glof"), levels.IsUnitOnMaximumLevel("glof")));

        levels.SaveCharacterLevel("glof", levels.UnitMaximumLevel("glof"));

        Assert.Equal((500, true), (levels.GetCharacterLevelUpCost("glof"), levels.IsUnitOnMaximumLevel("glof")));
    }

    private void End(string stage, bool won) =>
        Stages.ProcessBattleInfo(new BattleInfo { StageLevel = stage, IsPlayerWon = won });
}
