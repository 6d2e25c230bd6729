using Corvane.SDK;

namespace Solmira.Common.Startup.Persistence;

/// <summary>
/// Saves a scene's persistables once it has loaded: to the device on a schedule, on request and whenever the player
/// may be leaving, and to the backend on a slower one. A forced save ignores the lock.
/// </summary>
public sealed partial class ScheduledSaver : Component, IOnLoadComplete
{
    /// <summary>Holds the time of the last local save. A device without it has no save.</summary>
    public const string LAST_SAVE_KEY = "lastSave";

    private const string DIRTY_KEYS_KEY = "PersistenceKeysToDirtyForServer";
    private const string SECTION = "General";
    private const float FIRST_SERVER_SAVE_DELAY = 3;

    [Inject]
    private readonly List<ILocalDataPersistable> m_persistables = null!;

    [Inject]
    private readonly ILocalDataSaver m_localDataSaver = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly ILoadingManager m_loadingManager = null!;

    [Inject(Optional = true)]
    private readonly IFriendMode? m_friendMode = null;

    private bool m_isLoaded;
    private bool m_lock;
    private bool m_isVisit;
    private bool m_isLockedForGood;
    private float m_localSaveDelay;

    /// <summary>Destroyed when the scene has loaded.</summary>
    internal LoadingInitializer? LoadingDriver { get; init; }

    public bool CanSave => m_isLoaded && !m_lock && !m_isLockedForGood;

    /// <summary>What the device has saved and the backend has not yet accepted, in this run or an earlier one.</summary>
    public SortedSet<string> PersistenceKeysToDirtyForServer =>
        field ??= new(
            m_localDataSaver.GetString(DIRTY_KEYS_KEY, "").Split('\n', StringSplitOptions.RemoveEmptyEntries),
            StringComparer.Ordinal
        );

    private float AutoSaveDelay => m_settings.Get(SECTION, "auto_save_delay", 45f);

    public void OnLoadComplete()
    {
        m_isLoaded = m_shouldSyncAttributes = !m_isVisit;
        (m_localSaveDelay, m_serverSaveDelay) = (AutoSaveDelay, FIRST_SERVER_SAVE_DELAY);
        ResendDifferences();
        Listen<OnSavePlayerSignal>(OnSavePlayer);
        Listen<OnLockSaveSignal>(LockSave);
    }

    public void LockSave() => m_lock = true;

    public void UnlockSave() => m_lock = false;

    /// <summary>For a save that has been given up: no request lifts this lock, and no forced save passes it.</summary>
    public void LockSaveForGood() => m_isLockedForGood = true;

    public void TrySaveLocalAndServer(bool force = false)
    {
        ExecuteLocalSaveLogic(nameof(TrySaveLocalAndServer), force);
        ExecuteServerSaveLogic(nameof(TrySaveLocalAndServer), LogSaved, force);
    }

    /// <param name="from">Who asks, for the log.</param>
    public void ExecuteLocalSaveLogic(string from, bool force = false)
    {
        if (!MaySave(force))
            return;
        m_shouldSyncAttributes = true;
        EndFirstSession();
        var tag = Tag(nameof(ExecuteLocalSaveLogic), from);
        Log.Info($"{tag} Local save started!");
        m_localSaveDelay = AutoSaveDelay;

        var dirty = m_persistables.FindAll(persistable => persistable.IsDirty);
        foreach (var persistable in dirty)
            Log.Guard(persistable, SaveLocally);
        StoreDirtyKeys();
        m_localDataSaver.Save(LAST_SAVE_KEY, $"{(m_timeManager.UtcNow - DateTime.UnixEpoch).TotalSeconds}");
        Log.Info($"{tag} Local save end! {Summary(dirty)}");
    }

    protected override void OnCreate()
    {
        // In a visited city the persistables hold another player's state.
        m_isVisit = m_friendMode is { IsFriendMode: true };
        Listen<OnEndLoadingSignal>(OnEndLoading);
        Runtime.Current.Scenes.SceneUnloading += OnSceneUnloading;
    }

    protected override void OnDestroy() => Runtime.Current.Scenes.SceneUnloading -= OnSceneUnloading;

    protected override void OnUpdate()
    {
        if (!m_isLoaded)
            return;
        m_localSaveDelay -= Time.UnscaledDelta;
        UpdateAttributeCheck();
        if (m_localSaveDelay <= 0)
            ExecuteLocalSaveLogic("Update");
        UpdateServerSave();
    }

    protected override void OnQuit() => ExecuteLocalSaveLogic(nameof(OnQuit));

    protected override void OnPauseChanged(bool isPaused)
    {
        if (isPaused)
            ExecuteLocalSaveLogic(nameof(OnPauseChanged));
        m_signalBus.Fire(new OnApplicationPauseSignal(isPaused));
    }

    protected override void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus)
            ExecuteLocalSaveLogic(nameof(OnFocusChanged));
        m_signalBus.Fire(new OnApplicationFocusSignal(hasFocus));
    }

    private static string Tag(string operation, string from) =>
        $"[{nameof(ScheduledSaver)}:{operation}] - [Called from: {from}] ->";

    private static string Summary(List<ILocalDataPersistable> saved) =>
        $"Saved {saved.Count} keys.\n:::Keys:::\n{string.Concat(saved.Select(persistable => persistable.Key + '\n'))}";

    /// <summary>The backend takes the account for new until it hears of a save.</summary>
    private static void EndFirstSession()
    {
        if (CorvaneSDK.Player.Player is { IsFTUE: true } player)
            CorvaneSDK.Player.UpdatePlayer(
                player with
                {
                    IsFTUE = false,
                },
                _ => Log.Info("Update Player IsFtue on ScheduledSaver was successful! "),
                error => Log.Warning($"Failed to Update Player! Error message: {error.Message}")
            );
    }

    private bool MaySave(bool force) => !m_isVisit && !m_isLockedForGood && (CanSave || force);

    private void SaveLocally(ILocalDataPersistable persistable)
    {
        persistable.Save();
        persistable.IsDirty = false;
        PersistenceKeysToDirtyForServer.Add(persistable.Key);
        m_unchangedSinceRequest.Remove(persistable);
    }

    private void StoreDirtyKeys() =>
        m_localDataSaver.Save(DIRTY_KEYS_KEY, string.Join('\n', PersistenceKeysToDirtyForServer));

    private void OnSavePlayer(OnSavePlayerSignal signal)
    {
        m_lock = false;
        (m_localSaveDelay, m_serverSaveDelay) = (AutoSaveDelay, AutoSaveServerDelay);
        if (signal.ShouldSaveOnServer)
        {
            ExecuteServerSaveLogic(nameof(OnSavePlayerSignal), _ => signal.Callback?.Invoke());
            return;
        }
        ExecuteLocalSaveLogic(nameof(OnSavePlayerSignal));
        signal.Callback?.Invoke();
    }

    // Not sooner: until the whole group has succeeded, the driver may still have a failure to show.
    private void OnEndLoading()
    {
        if (m_loadingManager.IsLoaded)
            LoadingDriver?.Node.Destroy();
    }

    private void OnSceneUnloading(Scene scene) => ExecuteLocalSaveLogic(nameof(OnSceneUnloading));
}
