using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Campaign.Map;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.BattleMeta.Campaign.Finish;

/// <summary>How a stage has ended, and the ways on from there.</summary>
internal sealed class FinishBattleScreenController(
    Container container,
    AssetService assetService,
    BattleStageManager battleStageManager,
    StageManager stageManager,
    StageRewards stageRewards,
    PreBattleSharedInfo sharedInfo,
    DeckService deckService,
    BattleUnitUpgradeManager upgradeManager,
    TutorialManager tutorialManager
) : IScreenController
{
    public BattleInfo BattleInfo { get; set; }

    public int RetryMana => battleStageManager.CurrentStage.StageData.RetryMana;

    private BattleStage NextStage => stageManager.GetNextStageByCurrent(BattleInfo.StageLevel);

    /// <summary>Who dealt the most damage in the last round; of equals, the later. Null for an empty team.</summary>
    public BattleUnitData? GetMVP() =>
        Enumerable.Reverse(BattleInfo.PlayerTeam).MaxBy(BattleUnitExtensions.DamageDealt)?.BattleUnitData;

    /// <summary>The best unit's share of the team's damage.</summary>
    public string GetUnitDamageOverall()
    {
        var total = BattleInfo.PlayerTeam.Sum(BattleUnitExtensions.DamageDealt);
        return $"{(total > 0 ? (int)(BattleInfo.PlayerTeam.Max(BattleUnitExtensions.DamageDealt) / total * 100) : 0)} %";
    }

    public List<Reward> GetStageRewards() => stageManager.GetStageRewards(BattleInfo.StageLevel) ?? [];

    public void SetStageRewards(Node rewardsRoot)
    {
        foreach (var (index, reward) in GetStageRewards().Where(reward => reward is not IStoryReward).Index())
            container
                .Instantiate<FinishScreenRewardSlot>(
                    assetService.GetRewardContainerPrefab()!().Entering(5 + index),
                    rewardsRoot
                )
                .SetRewardOnSlot(reward);
    }

    public Sprite? GetCharacterIcon(string key) => assetService.GetCharacterImage(key);

    public bool IsLastStage => NextStage.StageData.Key == BattleInfo.StageLevel;

    /// <summary>Whether the way on is the map: there is no further stage, or the story goes on there.</summary>
    public bool LeadsToMap => IsLastStage || GetStageRewards().OfType<TutorialReward>().Any(IsToldOnMap);

    /// <summary>The next stage's key; after the last one, "home".</summary>
    public string GetNextLevelName() => IsLastStage ? "home" : NextStage.StageData.Key;

    /// <summary>Whether a lesson goes on until the round is won.</summary>
    public bool IsRetryFree => battleStageManager.TutorialMode;

    public bool CanRetry() => IsRetryFree || BattleInfo.RetryCount < battleStageManager.CurrentStage.StageData.Retries;

    /// <summary>Whether a retry could still save rounds that were won.</summary>
    public bool HasRoundsToLose => BattleInfo is { IsPlayerWon: false, RoundSettings.RoundIndex: > 1 } && CanRetry();

    /// <summary>Whether there is silver that could make the team stronger.</summary>
    public bool CanUpgradeTeam() =>
        deckService.GetPlayerDeckAsUnitData().Exists(hero => upgradeManager.CanUnitLevelUp(hero.Key));

    /// <summary>What the last round was lost by.</summary>
    public string ReviewDefeat(I18N i18N) =>
        DefeatReview.Describe(i18N, BattleInfo, deckService.GetPlayerDeckAsUnitData());

    public bool IsTeamOnMaximumLevel() =>
        deckService.GetPlayerDeckAsUnitData().TrueForAll(hero => upgradeManager.IsUnitOnMaximumLevel(hero.Key));

    public void NextLevel()
    {
        if (LeadsToMap)
        {
            ShowHome();
            return;
        }
        sharedInfo.CurrentSelectedStage = NextStage;
        sharedInfo.ShowCharacterSelection();
    }

    public void Retry() => battleStageManager.RetryStage();

    public void ShowHome() => sharedInfo.ShowHome();

    /// <summary>A hero who has just been won is revealed over the list, and stands in it.</summary>
    public void ShowCharacterList()
    {
        sharedInfo.ShowCharacterList();
        stageRewards.ClaimPromisedPrizes();
        PreBattleSharedInfo.SetupAudioController();
    }

    private bool IsToldOnMap(TutorialReward story) =>
        !tutorialManager.IsAlreadyDone(story.TutorialKey)
        && tutorialManager.GetTutorial(story.TutorialKey)?.TutorialSteps.Any(static step => step is ILeadsToMap)
            == true;
}
