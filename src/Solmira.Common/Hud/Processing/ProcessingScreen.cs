/*
 * Shows a waiting text with moving dots and closes itself when a countdown runs out. The
 * controller brings the delay, OnBeforeShow copies it into the countdown and builds the dots, and
 * OnUpdate then spends the frame time on both until it calls Hide.
 */
namespace Solmira.Common.Hud.Processing;

/// <summary>Blocks the game while it waits for an answer, and gives up by itself after a while.</summary>
internal sealed class ProcessingScreen : UIScreen<ProcessingScreenController>
{
    internal required Label m_text;

    private WaitingDots? m_dots;
    private float m_remainingTime;

    public static Node Template() =>
        Kit.Screen(
                Kit.Scrim(),
                Kit.Panel(Kit.Row(Kit.Icon("clock", 88), Kit.Text(Theme.Title, out var text)))
                    .Padded(new Edges(56, 36, 56, 44))
                    .Out(out var panel)
            )
            .Popping(panel)
            .With(
                new ProcessingScreen
                {
                    m_text = text,
                    AllowHideUsingEscape = false,
                    ShouldShowWorld = true,
                }
            );

    /// <summary>
    /// The countdown and the dots are set afresh for each showing, so time spent in an earlier one
    /// does not shorten the next.
    /// </summary>
    protected override void OnBeforeShow()
    {
        m_remainingTime = Controller.HideDelay;
        m_dots = new(m_i18N.Get("screen.in_game_loading.processing"));
        m_text.Text = m_dots.Text;
    }

    protected override void OnUpdate()
    {
        if (IsClosing || m_dots is null)
            return;
        // Tested before the frame's time is taken off, so the screen hides in the update after the
        // countdown reaches zero. With a delay of 1 and frames of 0.5 seconds, two updates count
        // down and the third hides; a delay of zero or less hides in the first.
        if (m_remainingTime <= 0)
        {
            Hide();
            return;
        }
        m_remainingTime -= Time.Delta;
        m_text.Text = m_dots.Text;
        m_dots.Advance(Time.Delta);
    }
}

internal sealed class ProcessingScreenController(float hideDelay) : IScreenController
{
    /// <summary>The seconds after which the screen hides itself.</summary>
    public float HideDelay => hideDelay;

    public sealed class Factory : TavishFactory<float, ProcessingScreenController>;
}
