namespace Solmira.Common.Tutorial.Triggers;

/// <summary>Watches for one start condition and offers its rows to the trigger manager. A scene binds those it has.</summary>
internal interface ITutorialTriggerCondition
{
    TutorialStartCondition Condition { get; }

    void StartListening();
}

/// <summary>Holds the trigger rows that have not fired yet.</summary>
internal sealed class TutorialTriggerManager(TutorialManager tutorialManager, Container container)
{
    private readonly List<TutorialTriggerData> m_tutorialTriggerDatas = [];

    public void Init(IEnumerable<TutorialTriggerData> rows)
    {
        m_tutorialTriggerDatas.AddRange(rows);
        foreach (var condition in Enum.GetValues<TutorialStartCondition>())
            CreateCondition(condition)?.StartListening();
    }

    public TutorialTriggerData? GetTutorialTriggerDataForKey(string key) =>
        m_tutorialTriggerDatas.Find(row => row.Key == key);

    public List<TutorialTriggerData> RowsFor(TutorialStartCondition condition) =>
        m_tutorialTriggerDatas.FindAll(row => row.StartCondition == condition);

    /// <summary>A row is used up once it has been tried; one that has to wait is kept.</summary>
    public void StartTutorial(TutorialTriggerData row)
    {
        if (
            row.TutorialBlockingType != TutorialBlockingType.Tutorial
            || tutorialManager.HasActiveTutorial
            || tutorialManager.IsAlreadyDone(row.TutorialKey)
        )
            return;
        tutorialManager.TryStartTutorial(row.TutorialKey);
        m_tutorialTriggerDatas.Remove(row);
    }

    private ITutorialTriggerCondition? CreateCondition(TutorialStartCondition condition) =>
        container.ResolveAll<ITutorialTriggerCondition>().FirstOrDefault(bound => bound.Condition == condition);
}
