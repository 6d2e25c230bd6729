using Solmira.Common.Core.Audio;
using Solmira.Common.Tutorial;
using Solmira.Common.UI.Dialogs;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Guilds;

namespace Solmira.Resort.Friends;

/// <summary>Knows whose city is shown, and switches between the player's own and a visited one. It lasts for the whole run.</summary>
internal sealed class FriendModeManager : IVisits, IWayBack
{
    private const int NO_SNAPSHOT = -1;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly PlayerLocalCache m_playerLocalCache = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    private List<FriendLikeRewards> m_likeRewards = [];
    private Container? m_city;
    private Action? m_tutorialFinishCallback;

    public FriendModeManager()
    {
        Runtime.Current.Scenes.SceneLoaded += OnSceneLoaded;
        Runtime.Current.Scenes.LoadFailed += _ => EndVisit();
    }

    public bool IsFriendMode { get; private set; }

    /// <summary>Empty at home and in a stored city.</summary>
    public string FriendPlayerId { get; private set; } = "";
    public string FriendNickname { get; private set; } = "";
    public int NpcSnapshotId { get; private set; } = NO_SNAPSHOT;
    public string? NpcSnapshotEnvironment { get; set; }
    public bool IsNpc { get; set; }

    /// <summary>The players whose like was answered after its visit had ended. The next city that loads counts them.</summary>
    public Queue<string> LateLikes { get; } = [];

    public void LoadGameAsFriendMode(
        string playerId,
        int npcSnapshotId = NO_SNAPSHOT,
        string? npcSnapshotEnvironment = null
    )
    {
        if (m_city is not { } city)
            return;
        if (!IsFriendMode)
            m_playerLocalCache.SetPlayerInfo(city.Resolve<PlayerPersistence>().CurrentPlayerLevel);
        if (WaitsForTutorial(city, () => LoadGameAsFriendMode(playerId, npcSnapshotId, npcSnapshotEnvironment)))
            return;
        if (IsFriendMode || (playerId == "" && npcSnapshotId < 1))
            return;
        city.Resolve<SignalBus>().Fire(new OnFriendResortVisitedSignal(playerId == "" ? $"{npcSnapshotId}" : playerId));
        LeaveCity(city, "LoadFriendMode");
        SetFriendMode(playerId, npcSnapshotId, npcSnapshotEnvironment);
    }

    public void LoadGameAsDefaultMode()
    {
        if (m_city is not { } city || WaitsForTutorial(city, LoadGameAsDefaultMode) || !IsFriendMode)
            return;
        LeaveCity(city, "ReturnFromFriendMode");
        EndVisit();
    }

    /// <summary>The back key's way home. A lesson has its own.</summary>
    public bool TryGoBack()
    {
        if (!IsFriendMode || m_city is not { } city || city.Resolve<TutorialManager>().HasActiveTutorial)
            return false;
        city.Resolve<SignalBus>().Fire(new OnReturnToHomeSignal());
        LoadGameAsDefaultMode();
        return true;
    }

    public void SetFriendName(string friendNickname) => FriendNickname = friendNickname;

    /// <summary>Each city that loads brings the rows anew.</summary>
    public void LoadFriendLikeRewards(IEnumerable<FriendLikeRewards> rewardsList) => m_likeRewards = [.. rewardsList];

    public List<Reward> GetRandomLikeReward(bool isLikeSent) =>
        m_likeRewards.FindAll(row => row.IsLikeSent == isLikeSent) is [_, ..] rows ? Rng.Pick(rows).Rewards : [];

    private void SetFriendMode(string playerId, int npcSnapshotId, string? npcSnapshotEnvironment)
    {
        (IsFriendMode, IsNpc, FriendPlayerId) = (true, playerId == "", playerId);
        if (!IsNpc)
            return;
        (NpcSnapshotId, NpcSnapshotEnvironment) = (npcSnapshotId, npcSnapshotEnvironment);
        FriendNickname = m_i18N.Get("screen.social.card.npc.name");
    }

    private void EndVisit()
    {
        (IsFriendMode, FriendPlayerId, FriendNickname) = (false, "", "");
        (NpcSnapshotId, NpcSnapshotEnvironment) = (NO_SNAPSHOT, null);
    }

    private bool WaitsForTutorial(Container city, Action retry)
    {
        var isRunning = city.Resolve<TutorialManager>().HasActiveTutorial;
        if (isRunning)
            m_tutorialFinishCallback = retry;
        return isRunning;
    }

    // The scene is replaced in the next frame.
    private void LeaveCity(Container city, string from)
    {
        city.Resolve<ScheduledSaver>().ExecuteLocalSaveLogic(from);
        m_audioManager.StopAllEvents();
        Runtime.Current.Scenes.Load(SceneNames.CITY);
    }

    private void OnSceneLoaded(Scene scene)
    {
        m_tutorialFinishCallback = null;
        m_city = scene.Name == SceneNames.CITY ? scene.Container : null;
        m_city?.Resolve<SignalBus>().Subscribe<OnCompleteTutorialSignal>(OnTutorialComplete);
    }

    private void OnTutorialComplete()
    {
        (var waiting, m_tutorialFinishCallback) = (m_tutorialFinishCallback, null);
        waiting?.Invoke();
    }
}
