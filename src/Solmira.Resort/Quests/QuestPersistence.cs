using Newtonsoft.Json;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Quests;

/// <summary>Which quests are done, running, or parked until their requirements hold.</summary>
[StoredAs("QuestPersistence")]
internal sealed class QuestPersistence : BasePersistable<QuestPersistence>
{
    [JsonProperty]
    private readonly List<string> m_completedQuests = [];

    [JsonProperty]
    private readonly List<ActivePersistedQuest> m_activePersistedQuests = [];

    [JsonProperty]
    private readonly List<Quest> m_questWithoutRequirementList = [];

    [JsonProperty]
    private readonly List<string> m_questWithoutRequirementNewList = [];

    /// <summary>In the order of their claims. A key is kept without its "!", which is what makes such a quest repeatable.</summary>
    public IReadOnlyList<string> CompletedQuests => m_completedQuests;
    public IReadOnlyList<ActivePersistedQuest> ActivePersistedQuests => m_activePersistedQuests;

    /// <summary>The keys of the parked quests.</summary>
    public IReadOnlyList<string> QuestWithoutRequirementList => m_questWithoutRequirementNewList;
    public bool HasActiveQuests => m_activePersistedQuests.Count > 0;

    /// <summary>The older form of the parked quests, which holds whole rows.</summary>
    public IReadOnlyList<Quest> GetDeprecatedQuestWithoutRequirementList() => m_questWithoutRequirementList;

    public string? GetLastQuestDone() => m_completedQuests.LastOrDefault();

    public bool IsQuestActive(string key) => m_activePersistedQuests.Exists(saved => saved.Key == key);

    public ActivePersistedQuest GetActivePersistedQuest(Quest quest) =>
        m_activePersistedQuests.Find(saved => saved.Key == quest.Key)
        ?? throw new KeyNotFoundException(
            $"[QuestPersistence.GetActivePersistedQuest]: Couldn't find quest with id '{quest.Key}'"
        );

    public void AddActiveQuest(Quest quest, DateTime creationDate)
    {
        if (IsQuestActive(quest.Key))
            return;
        var saved = new ActivePersistedQuest(quest, creationDate);
        m_activePersistedQuests.Add(saved);
        quest.SetTimeLimit(saved);
        IsDirty = true;
    }

    public void CompleteActiveQuest(Quest quest)
    {
        m_activePersistedQuests.Remove(Edit(quest));
        m_completedQuests.Add(CompletedKey(quest));
    }

    public void RemoveQuest(Quest quest)
    {
        m_activePersistedQuests.Remove(Edit(quest));
        m_completedQuests.Remove(CompletedKey(quest));
    }

    public void AddQuestWithoutRequirement(Quest quest)
    {
        m_questWithoutRequirementNewList.Add(quest.Key);
        IsDirty = true;
    }

    public void RemoveQuestWithoutRequirement(string key) => IsDirty |= m_questWithoutRequirementNewList.Remove(key);

    public void SetCompletionTime(Quest quest, DateTime time) => quest.SetCompletedTime(Edit(quest), time);

    public void UpdateActiveQuestProgress(Quest quest, GoalBase goal) => Edit(quest).UpdateProgress(goal);

    public void SetAsSaw(Quest quest)
    {
        if (IsNew(quest))
            Edit(quest).IsNew = false;
    }

    public bool IsNew(Quest quest) => GetActivePersistedQuest(quest).IsNew;

    public bool ViewedNestStartDialog(Quest quest) => GetActivePersistedQuest(quest).ViewedNestStartDialog;

    public void SetViewedNestStartDialog(Quest quest) => Edit(quest).ViewedNestStartDialog = true;

    public void RemoveDuplicatedQuests()
    {
        HashSet<string> seen = [];
        IsDirty |= m_activePersistedQuests.RemoveAll(saved => !seen.Add(saved.Key)) > 0;
    }

    /// <summary>Drops the quests that the table no longer has, and moves the older parked ones among the keys.</summary>
    public void KeepOnly(Predicate<string> isKnown)
    {
        m_activePersistedQuests.RemoveAll(saved => !isKnown(saved.Key));
        m_completedQuests.RemoveAll(key => !isKnown(key));
        foreach (var quest in m_questWithoutRequirementList)
            if (isKnown(quest.Key) && !m_questWithoutRequirementNewList.Contains(quest.Key))
                AddQuestWithoutRequirement(quest);
        m_questWithoutRequirementList.Clear();
        IsDirty = true;
    }

    private static string CompletedKey(Quest quest) => quest.Key.Replace("!", "");

    private ActivePersistedQuest Edit(Quest quest)
    {
        var saved = GetActivePersistedQuest(quest);
        IsDirty = true;
        return saved;
    }
}
