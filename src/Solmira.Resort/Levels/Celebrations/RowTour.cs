namespace Solmira.Resort.Levels.Celebrations;

/// <summary>
/// Opens a row at its end, which has the coins and gems, and glides to its start and back, so that every cell is seen. It
/// gives way to a player who moves the row.
/// </summary>
internal sealed class RowTour(ScrollView row) : Component
{
    /// <summary>The screen scrolls its row to the start as it opens.</summary>
    private const float OPENING = 0.1f;
    private const float DELAY = 2;
    private const float SECONDS = 1.8f;
    private const float TOLERANCE = 0.001f;

    private Tween? m_glide;
    private float m_reached;

    protected override void OnEnable()
    {
        m_reached = 0;
        m_glide = Tween
            .Sequence(
                Tween.Wait(OPENING),
                Tween.Call(() => row.NormalizedPosition = m_reached = 1),
                Tween.Wait(DELAY),
                Tween.Value(1, 0, SECONDS, GlideTo).Ease(Ease.InOutSine),
                Tween.Wait(DELAY),
                Tween.Value(0, 1, SECONDS, GlideTo).Ease(Ease.InOutSine)
            )
            .Unscaled()
            .For(Node);
    }

    protected override void OnDisable() => m_glide?.Kill();

    private void GlideTo(float position)
    {
        if (MathF.Abs(row.NormalizedPosition - m_reached) > TOLERANCE)
            m_glide?.Kill();
        else
            row.NormalizedPosition = m_reached = position;
    }
}
