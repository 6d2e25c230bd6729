namespace Solmira.Common.Hud.Processing;

/// <summary>A text behind which three dots appear one by one, over and over.</summary>
internal sealed class WaitingDots(string text)
{
    private const float SECONDS_PER_DOT = 0.5f;

    // Dots that are still to come are drawn clear, so that the text does not move as they appear.
    private readonly string[] m_texts =
    [
        $"{text} <color=#0000>...</color>",
        $"{text} .<color=#0000>..</color>",
        $"{text} ..<color=#0000>.</color>",
        $"{text} ...",
    ];

    private float m_seconds;

    public string Text => m_texts[(int)(m_seconds / SECONDS_PER_DOT) % m_texts.Length];

    public void Advance(float seconds) => m_seconds += seconds;
}
