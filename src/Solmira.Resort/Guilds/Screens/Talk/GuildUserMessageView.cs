using Pellisk.SignalR.Chat;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Guilds.Chat;

namespace Solmira.Resort.Guilds.Screens.Talk;

/// <summary>What somebody has said, in a bubble beside their face, and how long ago.</summary>
internal sealed class GuildUserMessageView : GuildMessageViewBase
{
    internal required Color m_backgroundSendColor;
    internal required Image m_backgroundImage;
    internal required Image m_tailImage;
    internal required Image m_playerAvatarIcon;
    internal required Image m_statusIcon;
    internal required Label m_nameText;
    internal required Label m_dateText;
    internal required GuildTag m_role;

    [Inject]
    private readonly ProfileAvatarManager m_avatarManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private ChatMessage? m_message;

    /// <param name="isOwn">The player's own lines stand on the right.</param>
    public static Node Template(out GuildUserMessageView view, bool isOwn)
    {
        var small = Theme.Subheading with { Size = 22 };
        var bubble = Kit.Bubble(
                Kit.Row(
                        Kit.PlayerText(Theme.Subheading with { Color = Theme.Ink }, out var name).AtMost(320),
                        GuildTag.Template(out var role, 116, height: 34),
                        Kit.Spacer().AtLeast(20),
                        Kit.Icon(out var status, 30),
                        Kit.Text(small, out var date).Named("Age")
                    )
                    .Gap(8),
                Kit.PlayerText(Theme.Body, out var text).LeftAligned().AlignedSelf(Align.Start),
                Kit.BubbleArrow(isOwn ? Anchor.Right : Anchor.Left).Out(out Image tail)
            )
            .Padded(new Edges(24, 14, 24, 20))
            .Out(out Image background);
        var face = Kit.Avatar(out var avatar, 92);
        view = new GuildUserMessageView
        {
            m_backgroundSendColor = isOwn ? Color.Hex(0xE4FBC4) : Color.White,
            m_backgroundImage = background,
            m_tailImage = tail,
            m_playerAvatarIcon = avatar,
            m_statusIcon = status,
            m_nameText = name,
            m_messageText = text,
            m_dateText = date,
            m_role = role,
        };
        return Kit.Row(isOwn ? [bubble.Solid(), face] : [face, bubble])
            .Named(isOwn ? "Own" : "Other")
            .Gap(26)
            .AlignedSelf(isOwn ? Align.End : Align.Start)
            .With(view);
    }

    public void SetUserMessage(
        GuildMember? guildMember,
        ChatMessage message,
        ChatUserMessage userMessage,
        GuildMessageViewStatus status
    )
    {
        m_message = message;
        m_nameText.Text =
            message.Sender == LocalPlayer.Id ? m_i18N.Get("word.you") : m_i18N.NameOf(userMessage.Nickname);
        m_messageText.Text = userMessage.Message ?? "";
        m_role.ShowRole(guildMember is { IsLeader: true });
        m_playerAvatarIcon.Sprite = m_assetService.GetMemberSprite(message.Sender, guildMember, m_avatarManager);
        SetStatus(status);
    }

    public override void SetStatus(GuildMessageViewStatus status)
    {
        base.SetStatus(status);
        var hasFailed = status == GuildMessageViewStatus.retry;
        m_statusIcon.Sprite = Art.Get(hasFailed ? "icons/warning" : "icons/clock");
        m_dateText.TextColor = hasFailed ? Theme.Danger.Shade : Theme.Brown;
        m_backgroundImage.Color = m_tailImage.Color =
            status == GuildMessageViewStatus.confirmed ? m_backgroundSendColor : Theme.Stone.Light;
        UpdateTime();
    }

    protected override void OnCreate()
    {
        Listen<OnMessageUpdateTimeSignal>(UpdateTime);
        Listen<OnConfirmMessageSignal>(signal =>
        {
            if (signal.MessageId == m_message?.Id)
                SetStatus(GuildMessageViewStatus.confirmed);
        });
    }

    private void UpdateTime()
    {
        if (m_message is null)
            return;

        // The hub's clock may be a little ahead of the game's.
        var age = m_timeManager.UtcNow - m_message.TimeStamp;
        m_dateText.Text = CurrentGuildMessageViewStatus switch
        {
            GuildMessageViewStatus.sending => m_i18N.Get("word.sending") + "...",
            GuildMessageViewStatus.retry => m_i18N.Get("screen.guild.chat.message_retry"),
            _ => age.TotalSeconds < 1 ? m_i18N.Get("word.now") : age.FormatTimeWithoutZeros(),
        };
    }
}
