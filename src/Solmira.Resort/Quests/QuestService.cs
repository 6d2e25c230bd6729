using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Quests;

/// <summary>The city's front to its quests: it saves their progress and tells their story.</summary>
internal sealed partial class QuestService : IInitializable, IOnLoadComplete
{
    [Inject]
    private readonly QuestManager m_questManager = null!;

    [Inject]
    private readonly QuestPersistence m_persistence = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    public IReadOnlyList<Quest> ActiveQuests => m_questManager.ActiveQuests;
    public bool HasQuestCurrently => ActiveQuests.Any(quest => !quest.IsCompleted);

    public void Initialize()
    {
        m_signalBus.Subscribe<OnQuestGoalUpdated>(signal => OnGoalUpdated(signal.GoalBase));
        m_signalBus.Subscribe<OnQuestGoalCompletedSignal>(CompleteQuestGoal);
        SubscribeDialogs();
    }

    public void LoadQuests(List<Quest> quests) => m_questManager.LoadQuests(quests);

    public void OnLoadComplete() => m_questManager.Initialize();

    public Quest? GetQuestByKey(string key) => m_questManager.GetQuestByKey(key);

    public bool IsQuestActive(Quest quest) => ActiveQuests.Contains(quest);

    public void CompleteActiveQuest(Quest quest)
    {
        if (!quest.IsCompleted)
            m_questManager.CompleteActiveQuest(quest);
    }

    public void OnQuestSaw(Quest quest)
    {
        if (HasRecord(quest))
            m_persistence.SetAsSaw(quest);
    }

    // Goals also count while their quest is starting or handing over its items, when it has no record.
    private bool HasRecord(Quest quest) => m_persistence.IsQuestActive(quest.Key);

    private void OnGoalUpdated(GoalBase goal)
    {
        if (goal.ParentQuest is not Quest quest || !HasRecord(quest))
            return;
        m_persistence.UpdateActiveQuestProgress(quest, goal);

        // Goods that are used again were not there in time after all.
        if (quest is { CompletedInTime: true, IsReadyToComplete: false })
            m_persistence.SetCompletionTime(quest, DateTime.MaxValue);
        UpdateDialogs(quest, goal);
    }

    private void CompleteQuestGoal(OnQuestGoalCompletedSignal signal)
    {
        if (
            signal.QuestBase is Quest { Completed: true, IsReadyToComplete: true, CompletedInTime: false } quest
            && HasRecord(quest)
        )
            m_persistence.SetCompletionTime(quest, m_timeManager.UtcNow);
    }
}
