using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Progress;

namespace Solmira.Campaign.Battle.Rounds;

/// <summary>
/// Grants what a won stage gives. The win is saved at once but the rewards wait for the finish screen to close, or for
/// a look at the heroes from there, so the save also holds the promise: however the game ends in between, the next start
/// keeps it. An act is owed likewise until it has been seen.
/// </summary>
internal sealed class StageRewards : Component, IOnLoadComplete
{
    [Inject]
    private readonly StageManager m_stageManager = null!;

    [Inject]
    private readonly IStageEnd m_stageEnd = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly BattleExplosionService m_explosionService = null!;

    [Inject]
    private readonly StagePersistence m_stagePersistence = null!;

    public void Promise(string stageKey) => m_stagePersistence.SetUnclaimedStage(stageKey);

    public void ClaimPromised()
    {
        ClaimPromisedPrizes();
        if (m_stagePersistence.UntoldStage is { } stageKey)
            TellStory(stageKey);
    }

    /// <summary>Grants all but the story, which waits for the finish screen to close.</summary>
    public void ClaimPromisedPrizes()
    {
        if (TakePromise() is not { } stageKey)
            return;
        m_stagePersistence.SetUntoldStage(stageKey);
        ClaimPrizes(stageKey);
    }

    /// <summary>Grants a stage's rewards with a burst, reveals the heroes and spells that are new, and then tells the story.</summary>
    public void Claim(string stageKey)
    {
        ClaimPrizes(stageKey);
        TellStory(stageKey);
    }

    public void OnLoadComplete()
    {
        var promised = TakePromise();
        List<Reward> unlocks = promised is null ? [] : Grant(RewardsOf(promised).Where(IsPrize));

        // Not sooner, or the map would open over them.
        if ((promised ?? m_stagePersistence.UntoldStage) is { } stageKey)
            Listen<OnEndLoadingSignal>(() =>
            {
                Reveal(unlocks);
                TellStory(stageKey);
            });
    }

    protected override void OnCreate() =>
        Listen<OnScreenAfterHideSignal>(signal =>
        {
            if (signal.Screen is ActScreen)
                m_stagePersistence.SetUntoldStage(null);
        });

    private static bool IsPrize(Reward reward) => reward is not IStoryReward;

    private void ClaimPrizes(string stageKey)
    {
        var rewards = RewardsOf(stageKey);
        if (rewards.Count == 0)
            return;
        m_explosionService.ExplodeRewards(
            rewards,
            isWorldPosition: false,
            Vector2.Zero,
            null,
            isFromMiddle: true,
            rewards.Exists(reward => reward is not ItemReward) ? SortingLayers.HUD : SortingLayers.FEEDBACK
        );
        Reveal(Grant(rewards.Where(IsPrize)));
    }

    private void Reveal(List<Reward> unlocks)
    {
        if (unlocks.Count > 0)
            m_stageEnd.Reveal(unlocks);
    }

    private void TellStory(string stageKey)
    {
        var story = RewardsOf(stageKey).FindAll(reward => !IsPrize(reward));
        m_stagePersistence.SetUntoldStage(story.Exists(reward => reward is ActReward) ? stageKey : null);
        Grant(story);
    }

    private string? TakePromise()
    {
        var stageKey = m_stagePersistence.UnclaimedStage;
        if (stageKey is not null)
            m_stagePersistence.SetUnclaimedStage(null);
        return stageKey;
    }

    private List<Reward> RewardsOf(string stageKey) => m_stageManager.GetStage(stageKey)?.StageData.Rewards ?? [];

    /// <returns>What was granted besides items.</returns>
    private List<Reward> Grant(IEnumerable<Reward> rewards)
    {
        List<Reward> unlocks = [];
        foreach (var reward in rewards.Where(reward => reward is ItemReward || m_rewardService.CanClaim(reward)))
        {
            m_rewardService.Claim(reward, null);
            if (reward is not ItemReward)
                unlocks.Add(reward);
        }
        return unlocks;
    }
}
