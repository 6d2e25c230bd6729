/*
 * Joins the chat channel of the player's guild and stays in it across lost connections. A
 * membership check at load, or a later join or create signal, leads to Connect, which records the
 * wanted channel and schedules Reach; from there the path runs through JoinChannel and Fetch to
 * the greeting and the missed lines. Hub answers arrive later, so the callbacks compare their
 * channel with m_channelId before they act. ForgetChannel withdraws the wish and stops a waiting
 * attempt; leaving, disposing, switching guilds and a failed first connection all go through it.
 */
using Corvane.Models.DTO;
using Corvane.SDK;
using Pellisk.SignalR.Chat;
using Pellisk.SignalR.Client;

namespace Solmira.Resort.Guilds.Chat;

/// <inheritdoc cref="IChatManager"/>
internal sealed partial class ChatManager : IChatManager, IInitializable, IOnLoadComplete, IDisposable
{
    public const string TIMEOUT_SETTING = "chat_message_time_out";

    private const string END_POINT = "/signalr/chat";
    private const int RECONNECT_SECONDS = 5;

    /// <summary>The resort's first picture comes before the chat.</summary>
    private const float SECONDS_BEFORE_CONNECT = 0.6f;

    [Inject]
    private readonly IGuildManager m_guildManager = null!;

    [Inject]
    private readonly IChatHubClient m_hubClient = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private readonly ChatHubController m_hubController = new();

    // Set from the wish to join on, and so before m_isInChannel.
    private string? m_channelId;
    /// <summary>
    /// Stays true when the connection drops, which lets OnConnectFailed tell a failed reconnect
    /// from a failed first connection.
    /// </summary>
    private bool m_isInChannel;
    /// <summary>
    /// Opens the way for the join and create signals. It is raised when a check finds no guild or
    /// the player leaves, and lowered once a channel is joined.
    /// </summary>
    private bool m_awaitsGuild;
    private bool m_isDisposed;
    private OnJoinGuildSignal? m_arrival;
    private double m_loadedAt;
    private Routine? m_attempt;

    public bool FetchCompleted { get; private set; }

    private IChatHub Hub => m_hubController.Hub!;

    public void Initialize()
    {
        m_hubController.OnConnectionLost += ReconnectLater;
        m_signalBus.Subscribe<OnJoinGuildSignal>(OnJoinGuild);
        m_signalBus.Subscribe<OnCreateGuildSignal>(OnCreateGuild);
        m_signalBus.Subscribe<OnLeaveChannelSignal>(Leave);
        m_signalBus.Subscribe<OnReceiveMessageSignal>(Receive);
        m_signalBus.Subscribe<OnSendMessageSignal>(SendMessage);
        m_signalBus.Subscribe<OnRetryMessageSignal>(Retry);
    }

    public void OnLoadComplete()
    {
        m_hubController.Init(m_hubClient, END_POINT);
        ChatHub.Timeout = TimeSpan.FromSeconds(m_settings.Get("", TIMEOUT_SETTING, 15));
        m_loadedAt = Time.Now;
        // Must come before the membership check, because Connect compares the loaded lines with
        // the channel to decide whether the history still belongs to it.
        LoadHistory();
        m_guildManager.PlayerIsMemberToGuild(OnSuccessPIMTG, null);
    }

    /// <summary>Takes the answer of a membership check: joins that guild's channel, or waits for the player to have one.</summary>
    public void OnSuccessPIMTG(GuildDTO? guild)
    {
        if (guild is null)
            m_awaitsGuild = true;
        else
            ConnectOnceLoaded(guild.Id!, arrival: null);
    }

    public void Dispose()
    {
        m_isDisposed = true;
        // The channel is forgotten before the disconnect, so that ReconnectLater finds none should
        // OnConnectionLost be raised by it.
        ForgetChannel();
        m_hubController.Disconnect();
    }

    private void OnJoinGuild(OnJoinGuildSignal signal)
    {
        // The membership check at load can fire this signal before its own callback. The flag is
        // still false then, so the signal is passed over and OnSuccessPIMTG connects without a
        // greeting.
        if (!m_awaitsGuild)
            return;
        m_history.ResetPersistence();
        ConnectOnceLoaded(signal.ID, signal);
    }

    private void OnCreateGuild(OnCreateGuildSignal signal)
    {
        if (!m_awaitsGuild)
            return;
        m_history.ResetPersistence();
        Connect(signal.ID, arrival: null);
    }

    private void ConnectOnceLoaded(string guildId, OnJoinGuildSignal? arrival)
    {
        if (m_isDisposed)
            return;

        // The screen must exist to hear of the join requests that the load may find.
        m_screenManager.GetScreen<Screens.GuildScreen>();
        if (m_guildManager.PlayerGuild is null)
            m_guildManager.GetGuild(guildId, guild => Connect(guild.Id, arrival), null);
        else
            Connect(guildId, arrival);
    }

    /// <param name="arrival">Set for a new member, who is announced and shown the guild's description.</param>
    private void Connect(string guildId, OnJoinGuildSignal? arrival)
    {
        // Asked again here because Connect may run from the answer to GetGuild, after Dispose.
        if (m_isDisposed)
            return;
        var channel = "channel_" + guildId;
        if (channel == m_channelId)
        {
            // A repeated wish for the same channel does not restart the connection, but it can
            // still supply an arrival that was missing.
            m_arrival ??= arrival;
            return;
        }
        // Has to precede the assignment below, as it clears the same fields, and it stops an
        // attempt made for the earlier channel.
        ForgetChannel();

        // The player may have changed guilds on another device, or be another player by now.
        if (m_messages.Exists(line => line.Channel != channel))
            m_history.ResetPersistence();
        (m_channelId, m_arrival) = (channel, arrival);
        // Waits only for what is left: loaded at 10.0 and called at 10.2 gives 0.4 seconds, while
        // a call at 11.0 gives a negative delay.
        m_attempt = Coroutiner.WaitForSeconds(Reach, (float)(m_loadedAt + SECONDS_BEFORE_CONNECT - Time.Now));
    }

    // A connection that is on its way joins whichever channel is wanted by then.
    private void Reach()
    {
        if (m_hubController.State == HubState.Connected)
            JoinChannel();
        else if (m_hubController.State == HubState.Initial)
            m_hubController.Connect(JoinChannel, OnConnectFailed);
    }

    private void OnConnectFailed(string reason)
    {
        // Once joined, the manager keeps trying. A first failure gives up the channel instead, so
        // that a later wish for it is not taken for a repeat by Connect.
        if (m_isInChannel)
            ReconnectLater();
        else if (!m_isDisposed)
        {
            Log.Error($"[ChatManager] {reason}");
            ForgetChannel();
        }
    }

    private void ReconnectLater()
    {
        if (m_channelId is null)
            return;
        Log.Info($"Reconnecting in {RECONNECT_SECONDS} seconds...");
        m_attempt = Coroutiner.WaitForSeconds(Reach, RECONNECT_SECONDS);
    }

    private void JoinChannel()
    {
        if (m_channelId is not { } channel)
            return;
        Hub.JoinChannel(new(channel))
            .On(
                () =>
                {
                    // The wanted channel may have changed while the hub was answering; a late
                    // answer must not mark the new one as joined.
                    if (channel != m_channelId)
                        return;
                    (m_isInChannel, m_awaitsGuild) = (true, false);
                    Fetch(channel);
                },
                LogFailure
            );
    }

    private void Fetch(string channel)
    {
        var last = m_history.LastedReceivedMessage;
        // With no delivered line on record, the present is the starting point instead of the
        // default date.
        Hub.FetchMessages(new(channel, last == default ? m_timeManager.UtcNow : last))
            .On(
                fetched =>
                {
                    if (channel != m_channelId)
                        return;
                    // m_isInChannel is already true here, which SendMessage requires when the
                    // greeting fires the join line.
                    Greet();
                    AddFetched([.. fetched]);
                    FetchCompleted = true;
                    ShowFetched(fetched.Any());
                },
                LogFailure
            );
    }

    /// <summary>
    /// The arrival is taken out as it is read, so the Fetch after a reconnect does not greet again.
    /// </summary>
    private void Greet()
    {
        (var arrival, m_arrival) = (m_arrival, null);
        if (arrival is null)
            return;
        if (arrival.FireSignal)
            m_signalBus.Fire(GuildNews.Joined(LocalPlayer.Id, LocalPlayer.Nickname));
        // Added directly and not through SendMessage: the line is stored as confirmed and does not
        // go to the hub.
        if (m_guildManager.PlayerGuild is { Description: not "" and var description })
            Add(Compose(GuildNews.Description(description)), isSend: false);
    }

    private void Leave(OnLeaveChannelSignal signal)
    {
        // Also without a channel: a line of the player's leaving that was kept would put them out of their next guild.
        m_history.ResetPersistence();
        m_awaitsGuild = true;
        if (m_channelId is not { } channel)
            return;
        if (m_hubController.State == HubState.Connected)
            Hub.LeaveChannel(new(channel)).On(() => { }, LogFailure);
        ForgetChannel();
        HideNotification();
        m_hudGuild.SetNotificationState(true);
        // When ByChat is false, GuildManager has cleared its own state before firing the signal.
        if (!signal.ByChat)
            return;

        // The hub passes such a line only when it is true; the tabs go by what the device knows.
        m_guildManager.ResetPersistence();
        Screen.UpdateTabs(autoSelectingTab: true, refreshTab: false);
    }

    private void ForgetChannel()
    {
        (m_channelId, m_arrival, m_isInChannel, FetchCompleted) = (null, null, false, false);
        m_attempt?.Stop();
    }

    private void LogFailure(Exception exception)
    {
        // Answers that fail after Dispose are dropped without a log entry.
        if (!m_isDisposed)
            Log.Exception(exception);
    }
}
