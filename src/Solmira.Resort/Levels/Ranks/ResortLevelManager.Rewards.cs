using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings.Actors.Walking;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Editing;
using Solmira.Resort.Loading;

namespace Solmira.Resort.Levels.Ranks;

// Reached levels wait in a saved queue, and are shown and paid from the oldest.
internal sealed partial class ResortLevelManager : IOnLoadComplete, IOnFriendLoadComplete
{
    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    [Inject]
    private readonly LevelScreenHold m_hold = null!;

    [Inject]
    private readonly LootBoxService m_lootBoxService = null!;

    [Inject]
    private readonly TutorialService m_tutorialService = null!;

    [Inject]
    private readonly Actor3DSpawnManager m_actor3DSpawnManager = null!;

    [Inject]
    private readonly WorldManager m_worldManager = null!;

    private bool m_isSubscribed;

    public Queue<int> LevelsToCollectRewards => m_persistence.LevelsToCollectRewards;
    public bool HasRewardToCollect => LevelsToCollectRewards.Count > 0;

    /// <summary>A lifted building is put down first: closing its screen brings the level up again.</summary>
    private bool IsScreenLocked =>
        m_hold.IsHeld
        || m_worldManager.IsInEditMode
        || m_tutorialService.IsScreenLocked(LockShowScreenTypes.ResortLevelUp);

    public void SpawnVisitorsByLevel() =>
        m_actor3DSpawnManager.RefreshCharacters(m_levelUpManager.GetVisitorsByResortLevel(CurrentLevel));

    public void OnLoadComplete()
    {
        SpawnVisitorsByLevel();
        if (m_friendMode.IsFriendMode || m_isSubscribed)
            return;
        ShowOldestIfItPays();
        m_signalBus.Subscribe<OnScreenAfterHideSignal>(OnScreenAfterHide);
        m_signalBus.Subscribe<OnCompleteTutorialSignal>(OnCompleteTutorial);
        m_hold.Ended += OnHoldEnded;
        m_isSubscribed = true;
    }

    /// <summary>Queues a level. The screen is always that of the oldest one, which is what its button pays.</summary>
    public void CheckForRewards(int level, bool showScreen)
    {
        if (!LevelsToCollectRewards.Contains(level))
        {
            LevelsToCollectRewards.Enqueue(level);
            m_persistence.IsDirty = true;
        }
        if (showScreen && !IsScreenLocked)
            ShowOldest();
    }

    public void TryClaimReward()
    {
        if (IsScreenLocked || !LevelsToCollectRewards.TryPeek(out var level))
            return;
        if (level < 2)
            RemoveOldest();
        else
            ShowOldest();
    }

    public void CollectRewards(Vector2 buttonPosition)
    {
        if (!LevelsToCollectRewards.TryPeek(out var level))
            return;
        m_explosionService.DoRewardExplosion(RewardsOf(level), buttonPosition);
        OnCollectRewards(RewardsOf(level));
    }

    private void OnCollectRewards(List<Reward> rewards)
    {
        RemoveOldest(); // First, or a reward that opens this screen would offer the level again.
        m_rewardService.ForceClaim(
            rewards,
            new RewardClaimerInfo(
                Vector2.Zero,
                ActionType.Other,
                AnalyticsOrigin.ResortLevelUp,
                $"Resort: {CurrentLevel}"
            )
        );
        m_hudResortLevel.CheckForRewards(isLevelUp: false);
        ShowOldestIfItPays();
        SpawnVisitorsByLevel();
    }

    private void OnScreenAfterHide(OnScreenAfterHideSignal signal)
    {
        if (signal.Screen is not ResortLevelUpScreen)
            TryClaimReward();
    }

    // A screen that is open offers the level when it closes.
    private void OnHoldEnded()
    {
        if (m_screenManager.ScreenStackCount == 0)
            TryClaimReward();
    }

    private void OnCompleteTutorial()
    {
        if (LevelsToCollectRewards.TryPeek(out var level))
            CheckForRewards(level, showScreen: true);
    }

    private void ShowOldestIfItPays()
    {
        if (LevelsToCollectRewards.TryPeek(out var level) && RewardsOf(level).Count > 0)
            ShowOldest();
    }

    private void ShowOldest()
    {
        var (screen, level) = (m_screenManager.GetScreen<ResortLevelUpScreen>(), LevelsToCollectRewards.Peek());
        if (!screen.IsShown() && !m_lootBoxService.IsGiving)
            screen.Show(new(level, RewardsOf(level)));
    }

    private void RemoveOldest()
    {
        LevelsToCollectRewards.Dequeue();
        m_persistence.IsDirty = true;
    }

    private List<Reward> RewardsOf(int level) => m_levelUpManager.GetLevelRewards(level, LevelType.ResortLevel);
}
