/*
 * Builds the nodes of a cinematic: a scrim that serves as the button for the next clip, the stage,
 * and a caption, a continue hint and a skip button that start hidden. Two components join them,
 * the scaler that frames the stage and the player that runs the clips. The scaler gets only the
 * stage's node as its container, so captions and buttons keep their size and place when the camera
 * moves.
 */
namespace Solmira.Common.Story.Cinematics;

internal sealed partial class ActScreenCinematic
{
    /// <summary>Leaves a little of the frame outside the window for the camera to drift into.</summary>
    private const float FRAME_SCALE = 0.8f;

    /// <summary>
    /// The director is the skeleton whose clips the player steps through, and the stage tells the
    /// scaler the current shot. With no shot and a window of the frame's shape, the scale is
    /// FRAME_SCALE itself, so 2560 by 1440 becomes 2048 by 1152.
    /// </summary>
    public static Node Template(Screenplay screenplay) =>
        Kit.Screen(
                Kit.Scrim(out var next).Tinted(Theme.Ink).Named("NextClip"),
                CinematicStage.Template(screenplay, out var director, out var stage).Out(out var container),
                Caption(out var caption).Anchored(Anchor.Bottom, Theme.MARGIN).Entering(0).Hidden().Out(out var box),
                ContinueHint().Anchored(Anchor.TopRight, 2 * Theme.MARGIN).Entering(0).Hidden().Out(out var hint),
                Kit.SmallButton(ButtonStyle.Secondary, "cinematic.skip", out var skip)
                    .Named("Skip")
                    .Anchored(Anchor.TopLeft, Theme.MARGIN)
                    .Hidden()
            )
            .Named("Cinematic")
            .With(
                new CinematicScaler
                {
                    m_container = container,
                    m_stage = stage,
                    m_referenceSize = Screenplay.Frame,
                    m_margin = FRAME_SCALE,
                },
                new ActScreenCinematic
                {
                    m_skeletonGraphic = director,
                    m_button = next,
                    m_skipButton = skip,
                    m_dialogBox = box,
                    m_dialogText = caption,
                    m_continueText = hint,
                }
            );

    /// <summary>
    /// The label goes out for its text, while the returned bubble is what the player shows and
    /// hides.
    /// </summary>
    private static Node Caption(out Label text) =>
        Kit.Bubble(Kit.Text(Theme.Body with { Size = 40, Color = Theme.Ink }, out text).AtMost(1600))
            .Named("Caption")
            .Padded(new Edges(48, 24, 48, 32));

    private static Node ContinueHint() =>
        Kit.Pill(Kit.Caption("cinematic.continue"), Kit.Icon("play", 44).Pulsing(1.25f, 0.5f)).Named("ContinueHint");
}
