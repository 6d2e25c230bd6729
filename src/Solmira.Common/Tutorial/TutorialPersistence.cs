/*
 * Records tutorial progress as two sets of names. A name in the started set alone marks an
 * interrupted lesson, which TutorialManager may resume after a load. Starting and completing ask
 * for a save at once, while the two methods that edit the record directly only mark it dirty.
 */
using Newtonsoft.Json;

namespace Solmira.Common.Tutorial;

/// <summary>Which tutorials were ever started, and which of them completed.</summary>
[StoredAs("TutorialPersistence")]
internal sealed class TutorialPersistence(SignalBus signalBus) : BasePersistable<TutorialPersistence>
{
    [JsonProperty("m_completedTutorials", NullValueHandling = NullValueHandling.Ignore)]
    private readonly HashSet<string> m_completedTutorials = [];

    [JsonProperty("m_startedTutorials", NullValueHandling = NullValueHandling.Ignore)]
    private readonly HashSet<string> m_startedTutorials = [];

    public IReadOnlySet<string> CompletedTutorials => m_completedTutorials;
    public IReadOnlySet<string> StartedTutorials => m_startedTutorials;

    [JsonProperty]
    public string? BuildingKey { get; private set; }

    [JsonProperty]
    public string? ExtraParameter { get; private set; }

    [JsonProperty]
    public string? TriggerKey { get; private set; }

    public bool IsTutorialStarted(string name) => m_startedTutorials.Contains(name);

    public bool IsTutorialCompleted(string name) => m_completedTutorials.Contains(name);

    public bool IsTutorialStartedAndNotCompleted(string name) => IsTutorialStarted(name) && !IsTutorialCompleted(name);

    public void AddStartedTutorial(string name)
    {
        // Add is false for a name already present, so resuming an interrupted tutorial requests no
        // second save.
        if (m_startedTutorials.Add(name))
            RequestSave();
    }

    public void AddCompletedTutorial(string name)
    {
        m_completedTutorials.Add(name);
        BuildingKey = ExtraParameter = "";
        RequestSave();
        // Fired after the name is in the set, so listeners that ask IsTutorialCompleted get true.
        signalBus.Fire(new OnCompleteTutorialSignal(name));
    }

    /// <summary>For a tutorial that the player no longer needs. Nobody is told, since none has ended.</summary>
    public void StrikeOff(string name)
    {
        // The name goes into both sets, so that it also counts as started. One that is already
        // completed changes nothing.
        if (m_completedTutorials.Add(name))
            (_, IsDirty) = (m_startedTutorials.Add(name), true);
    }

    /// <summary>Lets a tutorial be played again.</summary>
    public void RemoveTutorialFromPersistence(string name)
    {
        // Left in the started set alone, the name would look interrupted and could be resumed at
        // the next load.
        m_startedTutorials.Remove(name);
        m_completedTutorials.Remove(name);
        IsDirty = true;
    }

    private void RequestSave()
    {
        // Marked before the signal, so that a listener saving immediately finds the change
        // flagged.
        IsDirty = true;
        signalBus.Fire(new OnSavePlayerSignal(ShouldSaveOnServer: true));
    }
}
