using Corvane.Models.DTO;
using Corvane.Models.Entities;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Guilds.Regattas.Screens;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Guilds.Regattas;

/// <summary>Keeps what is known of the guilds' race, follows the player's task, and settles the race at its end.</summary>
internal sealed partial class RegattaManager : IOnLoadComplete, IDisposable
{
    public const string NOT_IN_A_GUILD = "regatta.not_in_a_guild";

    [Inject]
    private readonly RegattaEndPointManager m_endPoints = null!;

    [Inject]
    private readonly RegattaPersistence m_persistence = null!;

    [Inject]
    private readonly IGuildManager m_guildManager = null!;

    [Inject]
    private readonly FeatureManager m_featureManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly Container m_container = null!;

    private List<RegattaTasksData> m_regattaTasksData = [];
    private List<RegattaDefinitionData> m_regattaDefinitionsData = [];
    private List<RegattaLeaderboardData> m_regattaLeaderboardData = [];

    /// <summary>False until the city has loaded, and all through a visit.</summary>
    public bool IsStarted { get; private set; }
    public bool IsFeatureUnlocked => m_featureManager.IsFeatureUnlocked(FeatureKeys.REGATTA);
    public RegattaScreen RegattaScreen => m_screenManager.GetScreen<RegattaScreen>();

    /// <summary>The race as it was last fetched.</summary>
    public RegattaDTO? RegattaDTO { get; private set; }
    public RegattaGuild? RegattaGuildItem { get; private set; }
    public RegattaGroup? RegattaGroup { get; private set; }

    /// <summary>The guild's board as the backend last told it.</summary>
    public List<RegattaTask> RegattaTasks { get; private set; } = [];

    public RegattaDefinitionData? RegattaDefinitionData =>
        RegattaDTO is null ? null : GetRegattaDefinitionByKey(RegattaDTO.DataKey);

    public int PlayerTaskLimit => RegattaDefinitionData?.PlayerTaskLimit ?? 0;

    /// <summary>Whether the player may start another before the race ends.</summary>
    public bool HasTasksLeft => m_persistence.TasksCount < PlayerTaskLimit;

    public IItem? RegattaCurrencyItem =>
        field ??= RegattaDefinitionData is { } definition ? m_itemManager.GetItem(definition.CurrencyKey) : null;

    public Sprite? RegattaCurrencySprite => RegattaCurrencyItem is { } item ? m_assetService.GetItemSprite(item) : null;

    public bool JoinedCurrentRegatta => m_persistence.LastPlayedRegattaID == RegattaDTO?.Id;

    /// <summary>A race runs, and the player was in the guild when it started.</summary>
    public bool AdmitsPlayer =>
        RegattaDTO is { } race
        && race.StartDate <= m_timeManager.UtcNow
        && m_timeManager.UtcNow < race.Duration
        && m_guildManager.JoinDate <= race.StartDate;

    public bool JoinedWithCurrentGuild => m_persistence.JoinedGuildID == m_guildManager.PlayerGuildId;

    public bool IsJoinedRaceOver => m_persistence.LastPlayedRegattaEnd <= m_timeManager.UtcNow;

    public bool JoinedGuildAfterRegattaStarts =>
        m_persistence.HasJoined && m_persistence.LastPlayedRegattaStart < m_guildManager.JoinDate;

    private RequestError ShowError => RegattaScreen.HandleRequestError;

    public void Init(
        List<RegattaTasksData> regattaTasksData,
        List<RegattaDefinitionData> regattaDefinitionsData,
        List<RegattaLeaderboardData> regattaLeaderboardData
    ) =>
        (m_regattaTasksData, m_regattaDefinitionsData, m_regattaLeaderboardData) = (
            regattaTasksData,
            regattaDefinitionsData,
            regattaLeaderboardData
        );

    public void OnLoadComplete()
    {
        if (m_friendMode.IsFriendMode)
            return;
        IsStarted = true;

        // A goal that is found complete here is not heard: the task tab reports it.
        m_persistence.StartTrackPersistedTask(m_signalBus, m_container);
        ScheduleTaskExpiration();
        m_signalBus.Subscribe<OnRegattaTaskGoalCompletedSignal>(RequestCompleteTask);
        m_signalBus.Subscribe<OnRegattaTaskGoalUpdatedSignal>(OnRegattaGoalUpdated);
        m_signalBus.Subscribe<OnApplicationFocusSignal>(OnApplicationFocus);
        m_signalBus.Subscribe<OnFeatureUnlockedSignal>(OnFeatureUnlocked);
        if (IsFeatureUnlocked)
            ScheduleRegattaEnd(forceNow: false);
    }

    public void Dispose()
    {
        m_endRoutine?.Stop();
        m_expiryRoutine?.Stop();
        m_retryRoutine?.Stop();
    }

    public RegattaDefinitionData? GetRegattaDefinitionByKey(string key) =>
        OrWarn(m_regattaDefinitionsData.Find(row => row.Key == key), "Definition", key);

    public RegattaTasksData? GetRegattaTasksDataByID(int id) =>
        OrWarn(m_regattaTasksData.Find(row => row.ID == id), "Tasks Data", id);

    public InternalLoadingView GetLoadingViewByTabType(RegattaScreenTabType tab) =>
        RegattaScreen.GetTab(tab)?.InternalLoadingView ?? RegattaScreen.InternalLoadingView;

    public void UpdateRegattaDTO(RegattaDTO? regattaDTO)
    {
        if (regattaDTO is { IsDeleted: false } && regattaDTO.Cooldown < m_timeManager.UtcNow)
            Log.Warning($"Regatta Outdated! Regatta Id: {regattaDTO.Id}");
        (RegattaDTO, RegattaGuildItem, RegattaGroup) = (regattaDTO, null, null);
        ScheduleRegattaEnd(forceNow: false);
    }

    /// <summary>Fetches the guild's entry and announces it. False without a guild to ask about.</summary>
    public bool UpdateRegattaGuild(RequestError? onError = null)
    {
        if (m_guildManager.PlayerGuildId == "")
            return false;
        m_endPoints.RequestGetRegattaGuild(
            _ => m_signalBus.Fire<OnSuccessGettingRegattaDTOSignal>(),
            onError ?? ShowError,
            RegattaScreenTabType.SCREEN
        );
        return true;
    }

    public void UpdateRegattaGuildItem(RegattaGuild regattaGuildItem)
    {
        RegattaGuildItem = regattaGuildItem;
        RegattaScreen.SetScore(regattaGuildItem.Score);
    }

    /// <summary>A guild has no group until it first completes a task.</summary>
    public void UpdateRegattaGroup(RegattaGroup? regattaGroup)
    {
        RegattaGroup = regattaGroup;
        if (regattaGroup?.Guilds.Find(guild => guild.GuildId == m_persistence.JoinedGuildID) is { } own)
            UpdateRegattaGuildItem(own);
    }

    public void UpdateTasksList(List<RegattaTask>? regattaTasks) => RegattaTasks = regattaTasks ?? [];

    /// <summary>The player has been expelled while they were elsewhere.</summary>
    public void LeaveClub()
    {
        m_guildManager.PlayerIsMemberToGuild(onSuccess: null, onError: null);
        if (!RegattaScreen.IsShown())
            return;
        RegattaScreen.Hide();
        m_announcer.Refuse(NOT_IN_A_GUILD);
    }

    public void ClearCachedRegatta() => (RegattaDTO, RegattaGuildItem, RegattaGroup) = (null, null, null);

    private static T? OrWarn<T>(T? row, string table, object key)
    {
        if (row is null)
            Log.Warning($"Missing Regatta {table} for KEY: {key}");
        return row;
    }

    private void OnApplicationFocus(OnApplicationFocusSignal signal)
    {
        if (!signal.Focus)
            return;
        ScheduleRegattaEnd(forceNow: false);
        ScheduleTaskExpiration();
    }

    private void OnFeatureUnlocked(OnFeatureUnlockedSignal signal)
    {
        if (signal.FeatureKey == FeatureKeys.REGATTA)
            ScheduleRegattaEnd(forceNow: false);
    }

    /// <summary>Goes by the clock, which unlike game time runs on while the machine sleeps.</summary>
    private Routine At(DateTime time, Action action)
    {
        return Coroutiner.DoCoroutine(Steps());

        IEnumerator<Wait> Steps()
        {
            yield return Wait.Until(() => m_timeManager.UtcNow >= time);
            action();
        }
    }
}
