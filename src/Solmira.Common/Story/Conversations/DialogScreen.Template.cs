using Solmira.Common.Hud;
using Solmira.Common.UI.Placing;

namespace Solmira.Common.Story.Conversations;

internal sealed partial class DialogScreen
{
    private const float BOX_WIDTH = 1480;
    private const float BOX_HEIGHT = 236;
    private const float PORTRAIT_SIZE = 600;
    private const float PORTRAIT_OFFSET = 440;

    private static readonly TextStyle s_speech = Theme.Body with { Size = 40, Color = Theme.Ink };

    /// <summary>It has no animation of its own, since lessons hide it and show it again in one call.</summary>
    public static Node Template() =>
        Kit.Screen(
                Kit.Scrim(out var overlay).Fill(-400).Out(out var overlayGroup),
                Kit.Stack(
                        Portrait(side: -1, out var first),
                        Portrait(side: 1, out var second),
                        SpeechBox(out var fullNext, out var text, out var name).Out(out var box),
                        Kit.IconButton(ButtonStyle.Primary, "arrow-right", out var next)
                            .Named("Next")
                            .With(new AnimatedButton(), new ReadOnKeys())
                            .Out(out AnimatedButton attention)
                            .Pinned(Anchor.BottomRight, -40, 44)
                    )
                    .Named("Conversation")
                    .Sized(BOX_WIDTH, BOX_HEIGHT)
                    .Anchored(Anchor.Bottom, 2 * Theme.MARGIN)
                    .SlidingIn(0, -120)
                    .Out(out var full),
                MiniBox(out var miniNext, out var miniAvatar, out var miniText, out var ok)
                    .With(new StaysClear())
                    .Out(out StaysClear miniPlace)
                    .Out(out var mini)
            )
            .With(
                new DialogScreen
                {
                    m_dialogScreenContainer = full,
                    m_overlayContainer = overlayGroup,
                    m_minidialogScreenContainer = mini,
                    m_minidialogPlace = miniPlace,
                    m_dialogBoxContainer = box,
                    m_firstActorAvatar = first,
                    m_secondActorAvatar = second,
                    m_minidialogAvatar = miniAvatar,
                    m_nextButton = next,
                    m_fullNextButton = fullNext,
                    m_minidialogFullNextButton = miniNext,
                    m_okButton = ok,
                    m_overlay = overlay,
                    m_text = text,
                    m_minidialogText = miniText,
                    m_talkingActorNameText = name,
                    m_animatedButtonContainer = attention,
                    m_hudElementsForMiniDialog = HUDElements.CurrencyHUD,
                    AllowHideUsingEscape = false,
                    PlayOpenScreenSoundAutomatically = false,
                }
            );

    /// <summary>Stands behind the box and faces its middle.</summary>
    private static Node Portrait(int side, out DialogScreenAvatar avatar)
    {
        var node = new Node("Portrait")
            .Sized(PORTRAIT_SIZE)
            .Pinned(Anchor.Top, side * PORTRAIT_OFFSET, PORTRAIT_SIZE / 2 - 70)
            .With(avatar = new DialogScreenAvatar())
            .Hidden();
        node.LocalScale = new Vector2(-side, 1);
        return node;
    }

    private static Node SpeechBox(out Button next, out Label text, out Label name) =>
        Kit.Stack(
                Kit.Text(s_speech, out text).AtMost(BOX_WIDTH).Shrinking().Stretched(),
                Kit.Title(out name, ButtonStyle.Secondary).Scaled(0.8f).Anchored(Anchor.TopLeft, 110, -48)
            )
            .Named("Speech")
            .On("kit/dialog")
            .Solid()
            .Padded(new Edges(110, 44, 110, 52))
            .With(next = new Button())
            .Fill();

    private static Node MiniBox(out Button next, out MinidialogScreenAvatar avatar, out Label text, out Button ok) =>
        Kit.Row(
                Kit.Avatar(out var icon, size: 108).With(avatar = new MinidialogScreenAvatar { m_avatarIcon = icon }),
                Kit.Text(s_speech with { Size = 32 }, out text).AtMost(640).LeftAligned(),
                Kit.SmallButton(ButtonStyle.Primary, "story.dialog.ok", out ok).Named("OK").With(new ReadOnKeys())
            )
            .Named("Mini dialog")
            .On("kit/bubble")
            .Solid()
            .Padded(new Edges(16, 10, 32, 18))
            .With(next = new Button())
            .Pinned(Anchor.Center)
            .Entering(4.5f); // Once the screen below has opened, and it has found its place.
}
