using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Quests;

/// <summary>Takes the quests of the table through their life: parked, running, claimed.</summary>
internal sealed class QuestManager
{
    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly QuestPersistence m_persistence = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly RetroactiveRewards m_retroactiveRewards = null!;

    private readonly List<Quest> m_activeQuests = [];

    public IReadOnlyList<Quest> Quests { get; private set; } = [];
    public IReadOnlyList<Quest> ActiveQuests => m_activeQuests;

    public static RewardClaimerInfo ClaimerInfo(string questKey) =>
        new(Vector2.Zero, ActionType.QuestReward, AnalyticsOrigin.Quest, $"Quest Key: {questKey}");

    public void LoadQuests(List<Quest> quests)
    {
        Quests = quests;
        ValidatePersistedQuestsWithGameData();
    }

    public void ValidatePersistedQuestsWithGameData() => m_persistence.KeepOnly(key => GetQuestByKey(key) is not null);

    /// <summary>Sets the saved quests going again. Their goals read the city, so all of it must have loaded.</summary>
    public void Initialize()
    {
        m_persistence.RemoveDuplicatedQuests();
        m_signalBus.Subscribe<OnPlayerLevelUpSignal>(StartParkedQuests);
        foreach (var saved in m_persistence.ActivePersistedQuests.ToList())
            if (GetQuestByKey(saved.Key) is { } quest)
                Restore(quest, saved);
        StartParkedQuests();
        m_retroactiveRewards.Init();
    }

    public Quest? GetQuestByKey(string key) => Quests.FirstOrDefault(quest => quest.Key == key);

    public bool IsActiveQuest(Quest quest) => m_persistence.IsQuestActive(quest.Key);

    public bool IsCompletedQuest(Quest quest) => m_persistence.CompletedQuests.Contains(quest.Key);

    public bool CanCosumeQuestRequirement(Quest quest) =>
        quest.RequirementList.TrueForAll(m_requirementService.CanConsume);

    /// <summary>Starts it, or parks it until its requirements hold.</summary>
    public void StartNewQuest(Quest quest)
    {
        if (IsCompletedQuest(quest) || IsActiveQuest(quest))
            Log.Error(
                $"[QuestManager][StartNewQuest] Cannot start quest {quest.Key}, because its already activated or completed"
            );
        else if (CanCosumeQuestRequirement(quest))
            Start(quest);
        else
            m_persistence.AddQuestWithoutRequirement(quest);
    }

    public void StartQuestWithoutRequirement(Quest quest)
    {
        m_persistence.RemoveQuestWithoutRequirement(quest.Key);
        StartNewQuest(quest);
    }

    public void CompleteActiveQuest(Quest quest)
    {
        if (!quest.IsReadyToComplete)
            throw new InvalidOperationException($"You can't complete the quest '{quest.Key}' yet");
        m_activeQuests.Remove(quest);
        m_persistence.CompleteActiveQuest(quest);
        quest.Complete();
        m_signalBus.Fire(new OnCompleteQuest(quest));
        m_rewardService.ForceClaim(quest.GetRewards(), ClaimerInfo(quest.Key));
    }

    /// <summary>Ends it without its rewards, as if it had never started.</summary>
    public void RemoveActiveQuest(Quest quest)
    {
        m_activeQuests.Remove(quest);
        m_persistence.RemoveQuest(quest);
        m_signalBus.Fire(new OnCompleteQuest(quest));
    }

    public static void ForceCompleteGoalsByQuest(Quest quest) => quest.Goals.ForEach(goal => goal.ForceComplete());

    private void Start(Quest quest)
    {
        quest.Reset();
        quest.IsNew = true;
        quest.InitQuest(m_signalBus);
        m_activeQuests.Add(quest);
        m_persistence.AddActiveQuest(quest, m_timeManager.UtcNow);
        RecordIfReady(quest);
        m_signalBus.Fire(new OnStartQuest(quest));
    }

    private void Restore(Quest quest, ActivePersistedQuest saved)
    {
        quest.IsNew = saved.IsNew;
        quest.InitPersistedQuest(saved, m_signalBus, m_timeManager.UtcNow);
        m_activeQuests.Add(quest);

        // What a goal was credited at its start must not be given again at the next.
        quest.Goals.ForEach(goal => m_persistence.UpdateActiveQuestProgress(quest, goal));
        RecordIfReady(quest);
        m_signalBus.Fire(new OnQuestInitializedSignal(quest));
    }

    private void RecordIfReady(Quest quest)
    {
        if (quest is { IsTimedQuest: true, IsReadyToComplete: true, CompletedInTime: false })
            m_persistence.SetCompletionTime(quest, m_timeManager.UtcNow);
    }

    private void StartParkedQuests()
    {
        foreach (var key in m_persistence.QuestWithoutRequirementList.ToList())
            if (GetQuestByKey(key) is not { } quest)
                m_persistence.RemoveQuestWithoutRequirement(key);
            else if (CanCosumeQuestRequirement(quest))
                StartQuestWithoutRequirement(quest);
    }
}
