using Solmira.Resort.Guilds.Chat;

namespace Solmira.Resort.Guilds.Screens.Talk;

/// <summary>News of the guild, as a sentence in the middle of the chat.</summary>
internal sealed class GuildSystemMessageView : GuildMessageViewBase
{
    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    public static Node Template(out GuildSystemMessageView view, string icon, Color color) =>
        Kit.Plate(color, Kit.Icon(icon, 36), Kit.PlayerText(Theme.BodyOnDark with { Size = 26 }, out var text))
            .Named("News")
            .Padded(new Edges(14, 8, 22, 8))
            .Gap(Theme.SMALL_GAP)
            .With(view = new GuildSystemMessageView { m_messageText = text });

    public void SetSystemMessage(ChatSystemMessage chatSystemMessage, GuildMessageViewStatus status)
    {
        SetStatus(status);
        var (kind, args) = (chatSystemMessage.MessageType, chatSystemMessage.Args ?? []);
        var isAboutPlayer = chatSystemMessage.PlayerId == LocalPlayer.Id;
        if (kind is GuildNews.JOIN_MESSAGE or GuildNews.LEAVE_MESSAGE && isAboutPlayer)
            args = [m_i18N.Get("word.you")];
        else if (kind is GuildNews.JOIN_MESSAGE or GuildNews.LEAVE_MESSAGE or GuildNews.TRANSFER_MESSAGE)
            args = Array.ConvertAll(args, nickname => m_i18N.NameOf(nickname));
        m_messageText.Text = Word(chatSystemMessage.LocalizationKey, args);
        if (kind == GuildNews.LEAVE_MESSAGE && isAboutPlayer)
            m_signalBus.Fire(new OnLeaveChannelSignal(ByChat: true));
    }

    /// <summary>Key and arguments come from another player's game: the key need not be one, nor the arguments fit it.</summary>
    private string Word(string? key, string?[] args)
    {
        try
        {
            return key is not null && m_i18N.Has(key) ? string.Format(m_i18N.Get(key), args) : string.Concat(args);
        }
        catch (FormatException)
        {
            return string.Concat(args);
        }
    }
}
