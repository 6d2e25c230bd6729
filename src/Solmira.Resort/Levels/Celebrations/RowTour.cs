namespace Solmira.Resort.Levels.Celebrations;

/// <summary>
/// Shows a row from its end, which has the coins and gems, and glides to its start and back, so that every cell is seen. It
/// gives way to a player who moves the row.
/// </summary>
internal sealed class RowTour(ScrollView row) : Component
{
    private const float DELAY = 2;
    private const float SECONDS = 1.8f;
    private const float TOLERANCE = 0.001f;

    private Tween? m_glide;
    private float m_reached;

    public void Begin()
    {
        m_glide?.Kill();
        row.NormalizedPosition = m_reached = 1;
        m_glide = Tween
            .Sequence(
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
