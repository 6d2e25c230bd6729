using Solmira.Common.Core.Audio;
using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Levels;

namespace Solmira.Resort.Friends;

/// <summary>Knows whose city is shown, and switches between the player's own and a visited one. It lasts for the whole run.</summary>
internal sealed class FriendModeManager : IFriendMode
{
    private const int NO_SNAPSHOT = -1;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly PlayerLocalCache m_playerLocalCache = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    private readonly List<FriendLikeRewards> m_sentLikeRewards = [];
    private readonly List<FriendLikeRewards> m_receivedLikeRewards = [];
    private Container m_city = null!;
    private Action? m_tutorialFinishCallback;

    public FriendModeManager() => Runtime.Current.Scenes.SceneLoaded += OnSceneLoaded;

    public bool IsFriendMode { get; private set; }

    /// <summary>Empty at home and in a stored city.</summary>
    public string FriendPlayerId { get; private set; } = "";
    public string FriendNickname { get; private set; } = "";
    public int NpcSnapshotId { get; private set; } = NO_SNAPSHOT;
    public string? NpcSnapshotEnvironment { get; set; }
    public bool IsNpc { get; set; }

    /// <summary>The players whose like was answered after its visit had ended. The next city that loads counts them.</summary>
    public Queue<string> LateLikes { get; } = [];

    /// <summary>Visits a player, or with an empty id a stored city. During a lesson it waits for the lesson's end.</summary>
    public void LoadGameAsFriendMode(
        string playerId,
        int npcSnapshotId = NO_SNAPSHOT,
        string? npcSnapshotEnvironment = null
    )
    {
        if (!IsFriendMode)
            m_playerLocalCache.SetPlayerInfo(m_city.Resolve<PlayerPersistence>().CurrentPlayerLevel);
        if (WaitsForTutorial(() => LoadGameAsFriendMode(playerId, npcSnapshotId, npcSnapshotEnvironment)))
            return;
        if (IsFriendMode || (playerId == "" && npcSnapshotId < 1))
            return;
        m_city
            .Resolve<SignalBus>()
            .Fire(new OnFriendResortVisitedSignal(playerId == "" ? $"{npcSnapshotId}" : playerId));
        LeaveCity("LoadFriendMode");
        SetFriendMode(playerId, npcSnapshotId, npcSnapshotEnvironment);
    }

    /// <summary>Goes home. During a lesson it waits for the lesson's end.</summary>
    public void LoadGameAsDefaultMode()
    {
        if (WaitsForTutorial(LoadGameAsDefaultMode) || !IsFriendMode)
            return;
        LeaveCity("ReturnFromFriendMode");
        (IsFriendMode, FriendPlayerId, FriendNickname) = (false, "", "");
        (NpcSnapshotId, NpcSnapshotEnvironment) = (NO_SNAPSHOT, null);
    }

    public void SetFriendName(string friendNickname) => FriendNickname = friendNickname;

    public void LoadFriendLikeRewards(IEnumerable<FriendLikeRewards> rewardsList)
    {
        foreach (var row in rewardsList)
            LikeRewards(row.IsLikeSent).Add(row);
    }

    public List<Reward> GetRandomLikeReward(bool isLikeSent) =>
        LikeRewards(isLikeSent) is [_, ..] rows ? Rng.Pick(rows).Rewards : [];

    private List<FriendLikeRewards> LikeRewards(bool isLikeSent) =>
        isLikeSent ? m_sentLikeRewards : m_receivedLikeRewards;

    private void SetFriendMode(string playerId, int npcSnapshotId, string? npcSnapshotEnvironment)
    {
        (IsFriendMode, IsNpc, FriendPlayerId) = (true, playerId == "", playerId);
        if (!IsNpc)
            return;
        (NpcSnapshotId, NpcSnapshotEnvironment) = (npcSnapshotId, npcSnapshotEnvironment);
        FriendNickname = m_i18N.Get("screen.social.card.npc.name");
    }

    private bool WaitsForTutorial(Action retry)
    {
        var isRunning = m_city.Resolve<TutorialManager>().HasActiveTutorial;
        if (isRunning)
            m_tutorialFinishCallback = retry;
        return isRunning;
    }

    // The scene is replaced in the next frame.
    private void LeaveCity(string from)
    {
        m_city.Resolve<ScheduledSaver>().ExecuteLocalSaveLogic(from);
        m_audioManager.StopAllEvents();
        Runtime.Current.Scenes.Load(SceneNames.CITY);
    }

    private void OnSceneLoaded(Scene scene)
    {
        if (scene.Name != SceneNames.CITY)
            return;
        m_city = scene.Container;
        m_city.Resolve<SignalBus>().Subscribe<OnCompleteTutorialSignal>(OnTutorialComplete);
    }

    private void OnTutorialComplete()
    {
        (var waiting, m_tutorialFinishCallback) = (m_tutorialFinishCallback, null);
        waiting?.Invoke();
    }
}
