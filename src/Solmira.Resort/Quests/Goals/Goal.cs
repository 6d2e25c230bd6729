namespace Solmira.Resort.Quests.Goals;

/// <summary>A goal that counts the signal <typeparamref name="T"/>. In a quest it goes on counting until the claim.</summary>
internal abstract class Goal<T> : GoalBase
    where T : class
{
    private SignalBus? m_signalBus;

    public sealed override void StartTrack(SignalBus? signalBus, QuestBase parentQuest)
    {
        // A quest that was removed unclaimed is still listening.
        m_signalBus?.Unsubscribe<T>(OnSignalReceived);
        (m_signalBus, ParentQuest) = (signalBus, parentQuest);
        OnStartTrack();
        if (signalBus is null)
            return;
        StartRetroactiveStatus();
        if (ParentQuest.QuestType == QuestType.DAILY_TASK && IsCompleted)
            return;
        signalBus.Subscribe<T>(OnSignalReceived);
        TryComplete();
    }

    public sealed override void StopTrack()
    {
        m_signalBus?.Unsubscribe<T>(OnSignalReceived);
        OnStopTrack();
    }

    public sealed override void TryComplete()
    {
        if (IsCompleted)
            SetAsCompleted();
    }

    /// <summary>The place to pick the icon.</summary>
    protected virtual void OnStartTrack() { }

    /// <summary>The place to count what the city holds already, or to credit what can no longer be earned.</summary>
    protected virtual void StartRetroactiveStatus() { }

    /// <summary>Counts one. A kind overrides it to filter, or to <see cref="Count"/> another amount.</summary>
    protected virtual void OnSignalReceived(T signal) => Count(1);

    /// <summary>May run more than once, and for a goal that is not done.</summary>
    protected virtual void OnStopTrack() { }

    /// <summary>Moves the progress, either way, and reports it.</summary>
    protected void Count(int amount)
    {
        DoneQuantity += amount;
        ParentQuest.OnGoalUpdated(m_signalBus, this);
        TryComplete();
    }

    protected virtual void SetAsCompleted()
    {
        ParentQuest.OnGoalCompleted(m_signalBus, this);
        if (ParentQuest.QuestType != QuestType.QUEST)
            StopTrack();
    }
}
