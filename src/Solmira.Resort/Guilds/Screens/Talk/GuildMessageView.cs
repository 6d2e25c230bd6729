using Pellisk.SignalR.Chat;
using Solmira.Resort.Guilds.Chat;

namespace Solmira.Resort.Guilds.Screens.Talk;

/// <summary>A row of the chat, in one of five shapes. It watches a line that the hub has not confirmed.</summary>
internal sealed class GuildMessageView : Component
{
    private const int DEFAULT_CHAT_MESSAGE_TIMEOUT = 60;

    internal required GuildUserMessageView m_guildPlayerMessageView;
    internal required GuildUserMessageView m_guildMemberMessageView;
    internal required GuildSystemMessageView m_guildJoinMessageView;
    internal required GuildSystemMessageView m_guildLeaveMessageView;
    internal required GuildSystemMessageView m_guildInfoMessageView;
    internal required Button m_retryButton;

    [Inject]
    private readonly IChatManager m_chatManager = null!;

    [Inject]
    private readonly IGuildManager m_guildManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private ChatMessagePersistence? m_messagePersistence;
    private int m_timeout;

    public ChatMessage Message { get; private set; } = null!;

    /// <summary>The shape on show.</summary>
    public GuildMessageViewBase Current { get; private set; } = null!;

    public static Node Template() =>
        Kit.Column(
                GuildUserMessageView.Template(out var own, isOwn: true).With(new Button()).Out(out Button retry),
                GuildUserMessageView.Template(out var member, isOwn: false),
                GuildSystemMessageView.Template(out var join, "plus", Theme.Primary.Shade),
                GuildSystemMessageView.Template(out var leave, "minus", Theme.Danger.Shade),
                GuildSystemMessageView.Template(out var info, "info", Theme.Night.Base)
            )
            .Named("Message")
            .Stretched()
            .With(
                new GuildMessageView
                {
                    m_guildPlayerMessageView = own,
                    m_guildMemberMessageView = member,
                    m_guildJoinMessageView = join,
                    m_guildLeaveMessageView = leave,
                    m_guildInfoMessageView = info,
                    m_retryButton = retry,
                }
            );

    public void SetMessage(ChatMessage message, ChatMessagePersistence messagePersistence)
    {
        (Message, m_messagePersistence) = (message, messagePersistence);
        m_timeout = m_settings.Get("", ChatManager.TIMEOUT_SETTING, DEFAULT_CHAT_MESSAGE_TIMEOUT);
        var status = messagePersistence.IsConfirm ? GuildMessageViewStatus.confirmed : GuildMessageViewStatus.sending;
        if (message.Type == GuildNews.USER_MESSAGE)
        {
            Choose(message.Sender == LocalPlayer.Id ? m_guildPlayerMessageView : m_guildMemberMessageView)
                .SetUserMessage(m_guildManager.GetGuildMember(message.Sender), message, new(message.Content), status);
            return;
        }
        var news = new ChatSystemMessage(message.Content);
        var view = news.MessageType switch
        {
            GuildNews.JOIN_MESSAGE => m_guildJoinMessageView,
            GuildNews.LEAVE_MESSAGE => m_guildLeaveMessageView,
            _ => m_guildInfoMessageView,
        };
        Choose(view).SetSystemMessage(news, status);
    }

    protected override void OnCreate() => m_retryButton.Clicked += OnClickRetry;

    protected override void OnUpdate()
    {
        if (
            m_messagePersistence is not { IsConfirm: false } saved
            || Current.CurrentGuildMessageViewStatus == GuildMessageViewStatus.retry
            || !m_chatManager.FetchCompleted
            || saved.TimeStamp.AddSeconds(m_timeout) > m_timeManager.UtcNow
        )
            return;
        if (Message.Type == GuildNews.SYSTEM_MESSAGE)
            m_signalBus.Fire(new OnRetryMessageSignal(Message, saved));
        else
            Current.SetStatus(GuildMessageViewStatus.retry);
    }

    private T Choose<T>(T view)
        where T : GuildMessageViewBase
    {
        Current = view;
        foreach (var shape in Node.Children)
            shape.SetActive(shape == view.Node);
        return view;
    }

    private void OnClickRetry()
    {
        if (Current.CurrentGuildMessageViewStatus != GuildMessageViewStatus.retry)
            return;
        Current.SetStatus(GuildMessageViewStatus.sending);
        m_signalBus.Fire(new OnRetryMessageSignal(Message, m_messagePersistence!));
    }
}

internal enum GuildMessageViewStatus
{
    confirmed,
    sending,
    retry,
}

/// <summary>One shape of a row.</summary>
internal abstract class GuildMessageViewBase : Component
{
    internal required Label m_messageText;

    public GuildMessageViewStatus CurrentGuildMessageViewStatus { get; private set; }

    public virtual void SetStatus(GuildMessageViewStatus status) => CurrentGuildMessageViewStatus = status;
}
