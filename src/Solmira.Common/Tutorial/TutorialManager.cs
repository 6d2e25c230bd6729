namespace Solmira.Common.Tutorial;

/// <summary>The other mode's lessons. The tables that start lessons are read in both, and each passes over these.</summary>
internal sealed record LessonsElsewhere(IReadOnlyCollection<string> Names);

/// <summary>
/// Starts a scene's tutorials by name and knows which one runs. Saving is locked meanwhile, so one that is interrupted
/// begins again at its first step, with the game as it was then.
/// </summary>
internal sealed class TutorialManager(
    Container container,
    TutorialPersistence persistence,
    SignalBus signalBus,
    ILoadingManager loadingManager,
    LessonsElsewhere lessonsElsewhere
)
{
    /// <summary>The tutorial that a new player starts with.</summary>
    public const string GAME_INTRO = "game_intro";

    [Inject]
    private readonly ScheduledSaver m_saver = null!;

    [Inject(Optional = true)]
    private readonly IFriendMode? m_friendMode = null;

    private readonly List<string> m_buildingModelKeysToShowTutorial = [];
    private readonly HashSet<Type> m_practised = [];

    /// <summary>The scene's own.</summary>
    public IReadOnlyList<Tutorial> Tutorials { get; private set; } = [];

    public Tutorial? CurrentTutorial { get; private set; }
    public bool HasActiveTutorial => CurrentTutorial is not null;

    /// <summary>The model key of the building that the running tutorial is about, if any.</summary>
    public string CurrentTutorialBuilding { get; private set; } = "";

    /// <summary>The stored buildings that a tutorial may have the player place.</summary>
    public IReadOnlyList<string> BuildingModelKeysToShowTutorial => m_buildingModelKeysToShowTutorial;

    /// <summary>Whether a lesson of the other mode was interrupted, and goes on there.</summary>
    public bool IsAwaitedElsewhere => lessonsElsewhere.Names.Any(persistence.IsTutorialStartedAndNotCompleted);

    /// <summary>Whether the player has ever been in the other mode, which teaches from the first visit on.</summary>
    public bool HasBeenElsewhere => lessonsElsewhere.Names.Any(persistence.IsTutorialStarted);

    /// <summary>Whether a tutorial has taken the player to a neighbour in this run, in whichever scene.</summary>
    public static bool IsNpcTutorialHappening => Runtime.Current.Get<NpcTutorial>().IsHappening;

    public static void SetNpcTutorialAsHappening() => Runtime.Current.Get<NpcTutorial>().IsHappening = true;

    public void Init()
    {
        Tutorials = [.. container.ResolveAll<Tutorial>()];
        foreach (var tutorial in Tutorials)
            tutorial.InjectMe(container);
        signalBus.Subscribe<OnEndLoadingSignal>(OnLoadComplete);
        signalBus.Subscribe<OnSavePlayerSignal>(_ => Coroutiner.WaitOneFrame(KeepSaveLocked));
    }

    public Tutorial? GetTutorial(string name) => Tutorials.FirstOrDefault(tutorial => tutorial.TutorialName == name);

    public bool IsTutorialActive() => HasActiveTutorial;

    public bool IsAlreadyDone(string key) => persistence.IsTutorialCompleted(key);

    /// <summary>Does not stop another that is running: ask <see cref="HasActiveTutorial"/> first.</summary>
    public void TryStartTutorial(string key)
    {
        if (CurrentTutorial?.TutorialName == key || lessonsElsewhere.Names.Contains(key))
            return;

        if (GetTutorial(key) is not { } tutorial)
            Log.Error("Tutorial not found " + key);
        else if (IsAlreadyDone(key))
            Log.Error("This tutorial was already done: " + key);
        else if (CanRunHere(tutorial))
            Start(tutorial);
    }

    /// <summary>Whether the player has done a step of that kind since the scene began.</summary>
    public bool HasPractised(TutorialBaseStep step) => m_practised.Contains(step.GetType());

    public void NotePractice(TutorialBaseStep step) => m_practised.Add(step.GetType());

    public void SetCurrentTutorial(Tutorial tutorial) => CurrentTutorial = tutorial;

    public void SetTutorialBuilding(string key) => CurrentTutorialBuilding = key;

    public void InsertBuildingKeyTutorial(string key) => m_buildingModelKeysToShowTutorial.Add(key);

    public void ClearCurrentTutorial() => (CurrentTutorial, CurrentTutorialBuilding) = (null, "");

    public int GetCurrentTutorialStep() => CurrentTutorial!.CurrentStepIndex;

    public void GoToStep(int index) => CurrentTutorial!.GoToStep(index);

    /// <summary>Fires the signal that the running step waits for.</summary>
    public void CompleteActiveTutorial<TSignal>()
        where TSignal : notnull, new()
    {
        CurrentTutorialBuilding = "";
        if (HasActiveTutorial)
            signalBus.Fire<TSignal>();
        else
            Log.Error("No active tutorial");
    }

    // During a visit, the records are those of the player who lives there.
    private bool CanRunHere(Tutorial tutorial) =>
        m_friendMode is not { IsFriendMode: true } || tutorial.TutorialCategory == TutorialCategory.VISITING_NPC;

    private void Start(Tutorial tutorial)
    {
        SetCurrentTutorial(tutorial);
        persistence.AddStartedTutorial(tutorial.TutorialName);
        m_saver.TrySaveLocalAndServer(force: true);
        signalBus.Fire<OnLockSaveSignal>();
        tutorial.StartTutorial();
        signalBus.Fire<OnTutorialInitialized>();
    }

    // A purchase is saved at once, whatever runs.
    private void KeepSaveLocked()
    {
        if (HasActiveTutorial)
            signalBus.Fire<OnLockSaveSignal>();
    }

    // Only one is resumed, and none ahead of the first; the others stay started until a later load.
    private void OnLoadComplete()
    {
        var due = GetTutorial(GAME_INTRO) is { IsCompleted: false } intro
            ? intro
            : Tutorials.FirstOrDefault(tutorial => persistence.IsTutorialStartedAndNotCompleted(tutorial.TutorialName));
        if (loadingManager.IsLoaded && due is { IsStarted: true })
            TryStartTutorial(due.TutorialName);
    }

    private sealed class NpcTutorial
    {
        public bool IsHappening { get; set; }
    }
}
