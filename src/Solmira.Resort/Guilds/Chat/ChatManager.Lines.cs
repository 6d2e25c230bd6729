/*
 * Handles chat lines once the other half of ChatManager has joined a channel. Sent, received and
 * fetched lines are written to the history, whose change event rebuilds m_messages, so both lists
 * hold the same lines at the same positions. A line sent from here is stored unconfirmed and shown
 * at once; when the hub delivers the same id, TryConfirm marks it instead of adding it twice. What
 * arrives while the chat tab is not on show raises the notifications through FlagUnseen.
 */
using Corvane.SDK;
using Pellisk.SignalR.Chat;
using Solmira.Resort.Guilds.Screens;

namespace Solmira.Resort.Guilds.Chat;

// The way of a line into the history and onto the screen.
internal sealed partial class ChatManager
{
    [Inject]
    private readonly IGuildChatPersistence m_history = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly HUDGuild m_hudGuild = null!;

    /// <summary>
    /// Replaced whole on each change of the history and not edited here, because TryConfirm uses an
    /// index found in this list to read m_history.Messages.
    /// </summary>
    private List<ChatMessage> m_messages = [];
    /// <summary>
    /// Time of the first line since the last reset. It becomes the public MessageReceiveTime only
    /// when FlagUnseen runs, so lines added straight to the open tab do not count as unseen.
    /// </summary>
    private DateTime m_currentMessageReceiveTime;

    public IReadOnlyList<ChatMessage> Messages => m_messages;
    public IReadOnlyList<ChatMessagePersistence> ChatMessagePersistence => m_history.Messages;
    public int MessageLimit { get; private set; }
    public DateTime MessageReceiveTime { get; set; }

    private GuildScreen Screen => m_screenManager.GetScreen<GuildScreen>();

    public void SendMessage(OnSendMessageSignal args)
    {
        if (!m_isInChannel)
            return;
        var message = Compose(args);
        Add(message, isSend: true);
        Hub.SendMessage(new(message)).On(() => Log.Info("[SendMessage] success"), LogFailure);
    }

    public void HideNotification() => Screen.SetNotificationState(GuildScreenTabType.CHAT, false);

    public void ResetMessageReceiveTime() => MessageReceiveTime = m_currentMessageReceiveTime = default;

    private void LoadHistory()
    {
        MessageLimit = m_settings.Get("", "message_limit", 50);
        // Subscribed before Load, which raises the event when it finds a saved history; the other
        // way round m_messages would stay empty until the next change.
        m_history.OnPropertyChange += () => m_messages = [.. m_history.Messages.Select(saved => saved.ToChatMessage())];
        m_history.Load();
    }

    private ChatMessage Compose(OnSendMessageSignal line) =>
        new(Guid.NewGuid(), m_channelId!, LocalPlayer.Id, line.Content, m_timeManager.UtcNow, line.Type);

    private void Retry(OnRetryMessageSignal signal)
    {
        if (!m_isInChannel)
            return;
        // No new line is composed, since a fresh Guid could not be matched with the stored line
        // when the hub delivers it.
        m_history.SetLastUploadAttempt(signal.ChatMessagePersistence, m_timeManager.UtcNow);
        Hub.SendMessage(new(signal.Message)).On(() => Log.Info("[Retry] success"), LogFailure);
    }

    private void Receive(OnReceiveMessageSignal signal)
    {
        if (m_isInChannel && signal.Message.Channel == m_channelId && !TryConfirm(signal.Message))
            Add(signal.Message, isSend: false);
    }

    /// <summary>False for a line that is not in the history.</summary>
    private bool TryConfirm(ChatMessage message)
    {
        var index = m_messages.FindIndex(known => known.Id == message.Id);
        // A line confirmed earlier still returns true but fires nothing, so a repeated delivery is
        // neither added nor announced again.
        if (index >= 0 && m_history.Messages[index] is { IsConfirm: false } saved)
        {
            m_history.SetConfirmChatMessagePersistence(saved);
            m_signalBus.Fire(new OnConfirmMessageSignal(message.Id));
        }
        return index >= 0;
    }

    private void Add(ChatMessage message, bool isSend)
    {
        // Makes room first: with a limit of 50 and 50 lines held, the oldest goes and the new line
        // brings the count back to 50.
        if (m_messages.Count >= MessageLimit)
            m_history.RemoveRangeMessage(0, 1);
        var saved = new ChatMessagePersistence(message, isConfirm: !isSend);
        m_history.AddMessage(saved, isSend);
        if (m_currentMessageReceiveTime == default)
            m_currentMessageReceiveTime = message.TimeStamp;

        // Null when the screen is hidden, which sends the line down the unseen path.
        var tab = Screen.IsShown() ? Screen.CurrentTabButton?.TabType : null;
        if (tab == GuildScreenTabType.CHAT)
            Screen.ChatTab.AddMessage(message, saved);
        else
            FlagUnseen();
        if (message.Type == GuildNews.SYSTEM_MESSAGE)
            FollowNews(tab);
    }

    /// <summary>A system line means that the guild has changed under what is on show.</summary>
    private void FollowNews(GuildScreenTabType? shownTab)
    {
        m_guildManager.NeedUpdate |= shownTab is GuildScreenTabType.CHAT or GuildScreenTabType.GUILD_INFO;
        // Even without callbacks the check has its effect: GuildManager stores the membership it
        // learns and fires the join or leave signals.
        if (shownTab == GuildScreenTabType.CHAT)
            m_guildManager.PlayerIsMemberToGuild(null, null);
        else if (shownTab is GuildScreenTabType.GUILD_INFO or GuildScreenTabType.SEARCH)
            Screen.PlayerIsMemberToGuild(false, refreshTab: shownTab == GuildScreenTabType.GUILD_INFO);
    }

    private void AddFetched(List<ChatMessage> fetched)
    {
        // The list is filled here, once, so TryConfirm does its marking before lines are removed
        // and the indexes shift.
        List<ChatMessagePersistence> unknown =
        [
            .. fetched
                .TakeLast(MessageLimit)
                .Where(message => !TryConfirm(message))
                .Select(message => new ChatMessagePersistence(message, isConfirm: true)),
        ];
        if (unknown is not [var first, ..])
            return;
        if (m_messages.Count > 0 && MessageReceiveTime == default)
            m_currentMessageReceiveTime = first.TimeStamp;
        // With 45 lines held, 10 unknown and a limit of 50, excess is 5, leaving 40 + 10. As
        // unknown has at most MessageLimit lines, excess cannot exceed the lines held.
        if (m_messages.Count + unknown.Count - MessageLimit is > 0 and var excess)
            m_history.RemoveRangeMessage(0, excess);
        m_history.AddRangeMessage(unknown);
        FlagUnseen();
    }

    private void ShowFetched(bool hasLines)
    {
        if (!Screen.IsShown())
            return;
        if (hasLines && Screen.CurrentTabButton?.TabType == GuildScreenTabType.CHAT)
            Screen.ChatTab.PopulateChat();
        else
            Screen.ChatTab.MessageButton.SetInteractable(true);
    }

    private void FlagUnseen()
    {
        MessageReceiveTime = m_currentMessageReceiveTime;
        m_hudGuild.SetNotificationState(true);
        Screen.SetNotificationState(GuildScreenTabType.CHAT, true);
    }
}
