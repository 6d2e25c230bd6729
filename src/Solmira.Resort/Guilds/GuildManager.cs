/*
 * Carries out guild actions on the backend and keeps the player's own membership in step with
 * them. The guild id, join date and leadership are persisted, while PlayerGuild holds the loaded
 * guild in memory only. Most methods send a request and, on success, update this state, fire
 * signals and call onSuccess; failures go through Failing. PlayerIsMemberToGuild compares the
 * stored id with the backend's answer and corrects it. ChatManager listens to the resulting
 * signals to join or leave the channel, so state is set before the signals that depend on it.
 */
using Corvane.Models.DTO;
using Corvane.Models.Enums;
using Corvane.SDK;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Guilds.Chat;
using Solmira.Resort.Levels;

namespace Solmira.Resort.Guilds;

/// <inheritdoc cref="IGuildManager"/>
internal sealed partial class GuildManager : IGuildManager
{
    [Inject]
    private readonly IGuildPersistence m_persistence = null!;

    [Inject]
    private readonly FeatureManager m_featureManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    public Guild? PlayerGuild { get; private set; }
    /// <summary>
    /// An empty string stands for no guild, and the membership checks compare against it.
    /// </summary>
    public string PlayerGuildId => m_persistence.GuildId ?? "";
    public DateTime JoinDate => m_persistence.JoinDate;
    public bool PlayerIsLeader => m_persistence.IsLeader;
    public bool IsFeatureUnlocked => m_featureManager.IsFeatureUnlocked(FeatureKeys.GUILD);
    public bool WasNewJoinRequest { get; set; }
    /// <summary>
    /// Raised by guild news in the chat and lowered when the player's guild has been loaded again.
    /// </summary>
    public bool NeedUpdate { get; set; }

    private static GuildsController Backend => CorvaneSDK.GuildsController;

    public void PlayerIsMemberToGuild(Action<GuildDTO?>? onSuccess, Action? onError) =>
        Backend.PlayerIsMemberToGuild(
            answer =>
            {
                if (answer.Guild is { } guild)
                    NoteMembership(guild, answer.GuildSize);
                else if (PlayerGuildId != "")
                {
                    // The state is cleared before the signal, as handlers may ask for the guild.
                    // If no guild was known, nothing has changed and no signal is fired.
                    ResetPersistence();
                    m_signalBus.Fire(new OnLeaveChannelSignal(ByChat: false));
                }
                onSuccess?.Invoke(answer.Guild);
            },
            Failing(onError),
            LocalPlayer.Id
        );

    public void GetGuildsHub(
        Action<List<GuildHub>>? onSuccess,
        Action? onError,
        string filter,
        int levelFilter,
        int capacityFilter,
        int skip,
        int take
    ) =>
        Backend.ListGuildsHub(
            answer => onSuccess?.Invoke(answer.Guilds.ConvertAll(ToHub)),
            Failing(onError),
            filter,
            levelFilter,
            capacityFilter,
            skip,
            take
        );

    public void CreateGuild(
        Action<string>? onSuccess,
        Action? onError,
        string name,
        string description,
        string visualIdentification,
        int minLevel,
        GuildAccessPolicy accessPolicy
    ) =>
        Backend.CreateGuild(
            answer =>
            {
                var (id, playerId) = (answer.GuildId, LocalPlayer.Id);
                Log.Info($"Created Guild [Id: {id}]");
                // The founder is put together from local data, so the new guild is complete
                // without another load.
                GuildMember founder = new(playerId, LocalPlayer.Nickname, m_playerManager.CurrentLevel, true, false);
                Guild guild = new(
                    id,
                    name,
                    description,
                    visualIdentification,
                    playerId,
                    minLevel,
                    accessPolicy,
                    [founder]
                );
                // Must precede the signal: ChatManager connects straight away for a created guild
                // and does not load it first.
                Enter(guild, asLeader: true);
                m_signalBus.Fire(new OnCreateGuildSignal(guild));
                onSuccess?.Invoke(id);
            },
            Failing(onError),
            name,
            description,
            visualIdentification,
            LocalPlayer.Id,
            minLevel,
            accessPolicy
        );

    public void UpdateGuildName(Action? onSuccess, Action? onError, string id, string name) =>
        Backend.UpdateGuildName(
            answer =>
            {
                Log.Info($"Edited Guild [Id: {answer.Guild.Id}]");
                // PlayerGuild is not touched, so it shows the former name until the guild is next
                // loaded.
                m_signalBus.Fire(GuildNews.Renamed(name));
                onSuccess?.Invoke();
            },
            Failing(onError),
            id,
            name
        );

    public void UpdateGuild(
        Action? onSuccess,
        Action? onError,
        string id,
        string description,
        string visualIdentification,
        int minLevel,
        GuildAccessPolicy accessPolicy,
        bool fireSignal
    ) =>
        Backend.UpdateGuild(
            answer =>
            {
                Log.Info($"Edited Guild [Id: {answer.Guild.Id}]");
                if (fireSignal)
                    m_signalBus.Fire(GuildNews.Redescribed(description));
                onSuccess?.Invoke();
            },
            Failing(onError),
            id,
            description,
            visualIdentification,
            minLevel,
            accessPolicy
        );

    public void JoinGuild(Action? onSuccess, Action? onError, Guild guild) =>
        Backend.JoinGuild(
            answer =>
            {
                Log.Info($"Joined Guild [Id: {answer.GuildId}]");
                // For a private guild success means only that the request was lodged. The player
                // has not entered, so neither the id nor PlayerGuild is set.
                if (guild.AccessPolicy == GuildAccessPolicy.PRIVATE)
                    m_signalBus.Fire(new OnRequestToJoinGuildSignal(guild));
                else
                {
                    // With PlayerGuild set first, ChatManager finds it on the join signal and
                    // skips GetGuild.
                    Enter(guild, asLeader: false);
                    m_signalBus.Fire(new OnJoinGuildSignal(guild));
                }
                onSuccess?.Invoke();
            },
            Failing(onError),
            guild.Id
        );

    public void LeaveGuild(Action? onSuccess, Action? onError, string playerId) =>
        Backend.LeaveGuild(
            _ =>
            {
                Log.Info("Left Guild");
                // Fired while PlayerGuild still exists, since ResetPersistence sets it to null. It
                // is also fired when the id is that of another member being removed.
                if (PlayerGuild is not null)
                    m_signalBus.Fire(new OnLeaveGuildSignal(PlayerGuild));
                var isSelf = playerId == LocalPlayer.Id;
                if (isSelf)
                    ResetPersistence();
                else
                    PlayerGuild?.RemoveMember(playerId);
                onSuccess?.Invoke();
                // Comes after onSuccess, so the channel is still joined while the caller's
                // callback runs and a parting line can still be sent; ChatManager drops lines once
                // it has left.
                if (isSelf)
                    m_signalBus.Fire(new OnLeaveChannelSignal(ByChat: false));
            },
            Failing(onError),
            PlayerGuildId,
            playerId
        );

    public void TransferGuild(Action? onSuccess, Action? onError, string newLeaderPlayerId) =>
        Backend.TransferGuild(
            PlayerGuildId,
            newLeaderPlayerId,
            answer =>
            {
                Log.Info($"Guild [Id: {answer.Guild.Id}] transferred to player {newLeaderPlayerId}");
                // Changes the stored flag alone. LeaderId and the members' IsLeader in PlayerGuild
                // cannot be set and stay the same until a reload.
                m_persistence.SetIsLeader(false);
                onSuccess?.Invoke();
            },
            Failing(onError)
        );

    public void AcceptGuildJoinRequest(Action? onSuccess, Action? onError, Guild guild, string playerId) =>
        Backend.AcceptGuildJoinRequest(
            _ =>
            {
                Log.Info($"Accepted player [Id: {playerId}]");
                // The applicant is already in the list, so acceptance only clears the request mark
                // and MemberCount rises by one.
                guild.AddMember(playerId);
                onSuccess?.Invoke();
            },
            Failing(onError),
            guild.Id,
            playerId
        );

    public void DeclineGuildJoinRequest(Action? onError, Guild guild, string playerId) =>
        Backend.DeclineGuildJoinRequest(
            _ =>
            {
                Log.Info($"Declined player [Id: {playerId}]");
                guild.RemoveMember(playerId);
                // The id is taken off the saved list too, so that a second request from the same
                // player counts as new in NoteJoinRequests.
                m_persistence.SetPlayerIdJoinRequest(m_persistence.PlayersIdJoinRequests.Except([playerId]));
            },
            Failing(onError),
            guild.Id,
            playerId
        );

    /// <summary>
    /// Fires no signal. Callers that need the chat to leave its channel fire OnLeaveChannelSignal
    /// themselves; NoteMembership does not when the guild has changed.
    /// </summary>
    public void ResetPersistence()
    {
        m_persistence.SetGuildId("", default);
        m_persistence.SetIsLeader(false);
        PlayerGuild = null;
    }

    public GuildMember? GetGuildMember(string playerId)
    {
        // A missing guild is logged and gives null, as does an unknown player, though without a
        // log entry.
        if (PlayerGuild is null)
            Log.Error("[GuildManager][GetGuildMember] PlayerGuild is null");
        return PlayerGuild?.Find(playerId);
    }

    private static GuildHub ToHub(GuildHubDTO row) =>
        new(row.Id, row.Name, row.VisualIdentification ?? "", row.MinLevel, row.AccessPolicy, row.MembersCount);

    /// <summary>
    /// Wraps the optional callback in a handler that logs first, so a failure is recorded even when
    /// the caller passed null.
    /// </summary>
    private static Action<CorvaneError> Failing(Action? onError) =>
        error =>
        {
            Log.Error($"[GuildManager] {error.Message}");
            onError?.Invoke();
        };

    private void Enter(Guild guild, bool asLeader)
    {
        m_persistence.SetGuildId(guild.Id, m_timeManager.UtcNow);
        m_persistence.SetIsLeader(asLeader);
        PlayerGuild = guild;
        // Fired last, so that handlers find the id, the leadership and PlayerGuild already in
        // agreement.
        m_signalBus.Fire<OnFetchGuildSignal>();
    }

    private void NoteMembership(GuildDTO guild, int size)
    {
        // Read before ResetPersistence, which empties PlayerGuildId. With "a" known and "b" in the
        // answer, the state is reset and "b" stored with a new join date, but no join signal is
        // fired as known is not empty.
        var known = PlayerGuildId;
        if (known != "" && known != guild.Id)
            ResetPersistence();
        // A known guild is stored again only if its join date is missing; otherwise each check
        // would move the date to now.
        if (known != guild.Id || JoinDate == default)
            m_persistence.SetGuildId(guild.Id!, m_timeManager.UtcNow);
        // Only a player who had no guild on record counts as having joined. The id is stored by
        // this time, so handlers can read it.
        if (known == "")
            m_signalBus.Fire(new OnJoinGuildSignal(guild, size));
        var isLeader = guild.LeaderId == LocalPlayer.Id;
        // Written only when the answer differs from the stored flag, which covers a leadership
        // handed over elsewhere.
        if (PlayerIsLeader != isLeader)
            m_persistence.SetIsLeader(isLeader);
    }
}
