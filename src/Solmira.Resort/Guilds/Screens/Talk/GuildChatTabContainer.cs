using Pellisk.SignalR.Chat;
using Solmira.Resort.Guilds.Chat;

namespace Solmira.Resort.Guilds.Screens.Talk;

/// <summary>The chat's lines, oldest first, with a marker above the first that came unseen.</summary>
internal sealed class GuildChatTabContainer : GuildScreenTabContainer
{
    internal required Node m_guildMessageContainer;
    internal required ScrollView m_scroll;
    internal required Node m_newMessage;
    internal required Node m_silence;

    [Inject]
    private readonly IChatManager m_chatManager = null!;

    [Inject]
    private readonly IGuildManager m_guildManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    // In the order in which they stand.
    private readonly List<GuildMessageView> m_guildMessageViews = [];
    private Tween? m_runningTween;
    private DateTime m_firstUnseen;

    public override GuildScreenTabType TabType => GuildScreenTabType.CHAT;
    public required GuildSendMessageButton MessageButton { get; init; }

    public static Node Template() =>
        GuildKit
            .Felt(
                "Chat",
                GuildKit.List(out var rows, out var scroll),
                GuildSendMessageButton.Template(out var button),
                GuildKit.Notice("resort/icons/chat", "screen.guild.chat.silence").Out(out var silence)
            )
            .With(
                new GuildChatTabContainer
                {
                    m_guildMessageContainer = rows.Add(Marker().Out(out var marker)),
                    m_scroll = scroll,
                    m_newMessage = marker,
                    m_silence = silence,
                    MessageButton = button,
                }
            );

    public override void SetEnabled(bool byRefresh)
    {
        base.SetEnabled(byRefresh);
        MessageButton.SetInteractable(m_chatManager.FetchCompleted);
        if (m_guildManager.PlayerGuild is not null)
            PopulateChat();
    }

    public override void SetDisabled()
    {
        base.SetDisabled();
        m_chatManager.ResetMessageReceiveTime();
        m_guildMessageViews.HideAll();
    }

    public void PopulateChat()
    {
        MessageButton.SetInteractable(m_chatManager.FetchCompleted);
        m_chatManager.HideNotification();
        m_guildMessageViews.HideAll();

        // A line that tells of the player's leaving empties the history as it is shown.
        for (var i = 0; i < m_chatManager.Messages.Count; i++)
            Append(m_chatManager.Messages[i], m_chatManager.ChatMessagePersistence[i]);
        m_firstUnseen = m_chatManager.MessageReceiveTime;
        Settle();
    }

    public void AddMessage(ChatMessage chatMessage, ChatMessagePersistence messagePersistence)
    {
        if (m_guildManager.PlayerGuild is null)
            return;
        m_signalBus.Fire<OnMessageUpdateTimeSignal>();
        Append(chatMessage, messagePersistence);
        Settle();
    }

    protected override void OnDisable() => m_runningTween?.Kill();

    private static Node Marker() =>
        Kit.Row(Rule(), Kit.Text(Theme.HeadingOnDark with { Size = 24 }, "screen.guild.chat.new_messages"), Rule())
            .Named("Marker")
            .Hidden();

    private static Node Rule() => Kit.Plate(Theme.Reward.Base).Tall(4).Flex();

    /// <summary>Takes a spare row, a new one, or at the limit the oldest line's.</summary>
    private void Append(ChatMessage message, ChatMessagePersistence saved)
    {
        var rows = m_guildMessageViews;
        var row =
            rows.Find(spare => !spare.Node.IsActiveSelf)
            ?? (
                rows.Count < m_chatManager.MessageLimit
                    ? m_guildMessageContainer.Spawn<GuildMessageView>(GuildMessageView.Template())
                    : rows[0]
            );
        rows.Remove(row);
        rows.Add(row);
        row.Node.MoveToFront();
        row.Node.SetActive(true);
        row.SetMessage(message, saved);
    }

    private void Settle()
    {
        m_silence.SetActive(m_chatManager.Messages.Count == 0);
        var unseen = m_guildMessageViews.Find(row => row.Node.IsActiveSelf && row.Message.TimeStamp == m_firstUnseen);
        m_newMessage.SetActive(unseen is not null);
        m_newMessage.MoveToFront();
        if (unseen is not null)
            m_newMessage.SiblingIndex = unseen.Node.SiblingIndex;

        m_runningTween?.Kill();
        m_runningTween = Tween
            .To(() => m_scroll.NormalizedPosition, position => m_scroll.NormalizedPosition = position, 0, 0.333f)
            .Ease(Ease.InOutCirc);
    }
}
