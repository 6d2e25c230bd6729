/*
 * Builds the nodes of an act's title card: a backdrop, a tinted scrim that is also a button, a
 * centred column of emblem, chapter and title, and the confirm button below. The labels and
 * buttons come out as variables and go to the component, whose SetScreenGroup later writes the
 * texts and hides the confirm button.
 */
namespace Solmira.Common.Story.Acts;

internal sealed partial class ActScreenGroup
{
    public static Node Template(string backdrop) =>
        Kit.Screen(
                Kit.Backdrop(backdrop),
                Kit.Scrim(out var overlay).Tinted(Theme.Ink.WithAlpha(0.45f)),
                Kit.Column(
                        Emblem().Entering(1),
                        Kit.Title(out var chapter).Entering(3),
                        Kit.Text(Theme.Huge with { Size = 120, Color = Theme.Reward.Light }, out var title)
                            .AtMost(1700)
                            .Entering(6)
                    )
                    .Pinned(Anchor.Center, 0, 90),
                Kit.MainButton(ButtonStyle.Primary, "cinematic.acts.onward", out var confirm)
                    .Named("Onward")
                    .Pinned(Anchor.Center, 0, -370)
                    .Entering(0)
            )
            .Named("Title card")
            .With(
                new ActScreenGroup
                {
                    m_chapterTitle = chapter,
                    m_titleText = title,
                    m_overlayButton = overlay,
                    m_confirmButton = confirm,
                }
            );

    /// <summary>
    /// The box is 340 wide while the rays take 900 and the stone 440, so the pictures reach past
    /// the space that the column gives the emblem.
    /// </summary>
    private static Node Emblem() =>
        Kit.Stack(
                Kit.Icon("effects/rays", 900)
                    .Tinted(Theme.Reward.Light.WithAlpha(0.6f))
                    .Pinned(Anchor.Center)
                    .Spinning(30),
                Kit.Icon("effects/sunstone", 440).Pinned(Anchor.Center).Pulsing(1.06f, 1.4f),
                CinematicParticles.Template("sparkles").Pinned(Anchor.Center)
            )
            .Sized(340);
}
