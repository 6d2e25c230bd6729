using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Retroactive;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Resort.Quests;

/// <inheritdoc cref="IRetroactiveRewards"/>
internal sealed class RetroactiveRewards : IRetroactiveRewards
{
    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly FeatureManager m_featureManager = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly RetroactiveRewardsPersistence m_persistence = null!;

    [Inject]
    private readonly QuestManager m_questManager = null!;

    [Inject]
    private readonly QuestPersistence m_questPersistence = null!;

    private List<Reward> m_retroactiveRewards = [];
    private bool m_hasSubscribedSignals;

    public void Init()
    {
        m_retroactiveRewards = [];
        SubscribeSignals();
        RetroactiveQuest();
        RetroactiveLevelUp();
        RetroactiveNeighborhood();

        // On the first visit, they are only what everybody begins with.
        if (m_retroactiveRewards.Count > 0 && m_playerManager.LastPlayedVersion > 0)
            m_signalBus.Fire(new OnRetroactiveRewardsSignal(m_retroactiveRewards));
    }

    public (string Giver, string Name, string Message)? Describe(QuestReward reward) =>
        m_questManager.GetQuestByKey(reward.QuestKey) is { } quest
            ? (quest.GiverKey, quest.NameKey, quest.MessageKey)
            : null;

    private void SubscribeSignals()
    {
        if (!m_hasSubscribedSignals)
            m_signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimedSignal);
        m_hasSubscribedSignals = true;
    }

    private void RetroactiveQuest()
    {
        foreach (var key in m_questPersistence.CompletedQuests)
            CheckForRetroactiveRewards(m_questManager.GetQuestByKey(key)?.Rewards ?? []);
    }

    // A level that waits for its screen is paid there.
    private void RetroactiveLevelUp()
    {
        for (var level = 1; level <= m_playerManager.CurrentLevel; level++)
            if (!m_playerManager.LevelsToCollectRewardsQueue.Contains(level))
                CheckForRetroactiveRewards(m_levelUpManager.GetLevelRewards(level, LevelType.PlayerLevel));
    }

    private void RetroactiveNeighborhood()
    {
        foreach (var model in m_neighborhoodManager.GetUnlockedNeighborhoods())
            CheckForRetroactiveRewards(model?.Rewards ?? []);
    }

    private void CheckForRetroactiveRewards(List<Reward> rewardsList)
    {
        foreach (
            var reward in rewardsList.Where(one => one.IsRetroactive && !m_persistence.HasCollectedReward(one.Key))
        )
            if (reward is QuestReward quest)
                ValidateQuestReward(quest);
            else if (reward is FeatureUnlockReward unlock)
                ValidateFeatureUnlockReward(unlock);
            else
                ClaimDefaultReward(reward);
    }

    private void ValidateQuestReward(QuestReward reward)
    {
        if (m_rewardService.CanClaim(reward))
            Grant(reward, QuestManager.ClaimerInfo(reward.QuestKey));
    }

    private void ValidateFeatureUnlockReward(FeatureUnlockReward reward)
    {
        if (!m_featureManager.IsFeatureUnlocked(reward.FeatureKey))
            Grant(reward, new(Vector2.Zero, ActionType.QuestReward, AnalyticsOrigin.Quest));
    }

    private void ClaimDefaultReward(Reward reward) =>
        Grant(reward, new(Vector2.Zero, ActionType.None, AnalyticsOrigin.None));

    private void Grant(Reward reward, RewardClaimerInfo info)
    {
        m_rewardService.Claim(reward, info);
        m_retroactiveRewards.Add(reward);
    }

    private void OnRewardClaimedSignal(RewardClaimedSignal args)
    {
        if (args.Reward.IsRetroactive)
            m_persistence.OnCollectRetroactiveReward(args.Reward.Key);
    }
}
