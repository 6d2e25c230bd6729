using Solmira.Resort.Guilds.Chat;
using Solmira.Resort.UI;

namespace Solmira.Resort.Guilds.Screens.Talk;

/// <summary>Gives way to a line to type in. Enter sends what is typed; leaving the line in any other way drops it.</summary>
internal sealed class GuildSendMessageButton : Component
{
    internal required Button m_button;
    internal required Button m_offlineButton;
    internal required TextField m_input;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    private bool m_canSend;
    private bool m_isWriting;

    public static Node Template(out GuildSendMessageButton component) =>
        Kit.Stack(
                Face(ButtonStyle.Primary, out var button),
                Face(ButtonStyle.Stone, out var offline),
                Kit.Field(out var input, "screen.guild.chat.hint").Named("Line")
            )
            .Tall(92)
            .Stretched()
            .With(
                component = new GuildSendMessageButton
                {
                    m_button = button,
                    m_offlineButton = offline,
                    m_input = input,
                }
            );

    public void SetInteractable(bool canSend)
    {
        m_canSend = canSend;
        Draw();
    }

    protected override void OnCreate()
    {
        m_button.Clicked += () => SetWriting(true);
        m_offlineButton.Clicked += () => m_announcer.Refuse("floating_text.chat_not_connected");
        m_input.Submitted += Send;
        m_input.Deselected += _ => SetWriting(false);
    }

    private static Node Face(ButtonStyle style, out Button button) =>
        Kit.SmallButton(style, out button, Kit.Icon("pencil", 48), Kit.Caption("screen.guild.chat.write"))
            .Named("Write")
            .Sized(460, 92);

    private void SetWriting(bool isWriting)
    {
        m_isWriting = isWriting;
        Draw();
        if (!isWriting)
            return;
        (m_input.Text, m_input.MaxLength) = ("", m_settings.MaxChatLineLength);
        m_input.Focus();
    }

    private void Draw()
    {
        m_button.Node.SetActive(!m_isWriting && m_canSend);
        m_offlineButton.Node.SetActive(!m_isWriting && !m_canSend);
        m_input.Node.SetActive(m_isWriting);
    }

    private void Send(string text)
    {
        if (text != "")
            m_signalBus.Fire(
                new OnSendMessageSignal(
                    ChatUserMessage.GetUserMessageDataJson(LocalPlayer.Nickname, text),
                    GuildNews.USER_MESSAGE
                )
            );
    }
}
