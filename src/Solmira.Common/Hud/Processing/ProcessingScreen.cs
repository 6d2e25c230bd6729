namespace Solmira.Common.Hud.Processing;

/// <summary>Blocks the game while it waits for an answer, and gives up by itself after a while.</summary>
internal sealed class ProcessingScreen : UIScreen<ProcessingScreenController>
{
    private const float SECONDS_PER_DOT = 0.5f;

    // Dots that are still to come are drawn clear, so that the text does not move as they appear.
    private static readonly string[] s_suffixes =
    [
        " <color=#0000>...</color>",
        " .<color=#0000>..</color>",
        " ..<color=#0000>.</color>",
        " ...",
    ];

    internal required Label m_text;

    private string[] m_texts = [];
    private float m_remainingTime;
    private float m_dotTimer;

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

    protected override void OnBeforeShow()
    {
        (m_remainingTime, m_dotTimer) = (Controller.HideDelay, 0);
        var baseText = m_i18N.Get("screen.in_game_loading.processing");
        m_texts = Array.ConvertAll(s_suffixes, suffix => baseText + suffix);
        m_text.Text = m_texts[0];
    }

    protected override void OnUpdate()
    {
        if (IsClosing || m_texts.Length == 0)
            return;
        if (m_remainingTime <= 0)
        {
            Hide();
            return;
        }
        m_remainingTime -= Time.Delta;
        var dots = (int)(m_dotTimer / SECONDS_PER_DOT);
        m_text.Text = m_texts[Math.Min(dots, m_texts.Length - 1)];
        m_dotTimer = (dots < m_texts.Length ? m_dotTimer : 0) + Time.Delta;
    }
}

internal sealed class ProcessingScreenController(float hideDelay) : IScreenController
{
    /// <summary>The seconds after which the screen hides itself.</summary>
    public float HideDelay => hideDelay;

    public sealed class Factory : TavishFactory<float, ProcessingScreenController>;
}
