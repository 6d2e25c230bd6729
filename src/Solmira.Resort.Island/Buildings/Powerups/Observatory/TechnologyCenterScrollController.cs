namespace Solmira.Resort.Buildings.Powerups.Observatory;

/// <summary>Slides a list down from its top until a row is the second in view.</summary>
internal sealed class TechnologyCenterScrollController
{
    /// <summary>In whole lists a second.</summary>
    private const float SPEED = 0.5f;

    private Routine? m_slide;

    public void SlideToView(ScrollView scroll, Node row, float spacing, int position)
    {
        Stop();
        m_slide = scroll.StartRoutine(FastSlideToView(scroll, row, spacing, position));
    }

    public void Stop() => m_slide?.Stop();

    private static IEnumerator<Wait> FastSlideToView(ScrollView scroll, Node row, float spacing, int position)
    {
        yield return Wait.EndOfFrame;
        scroll.NormalizedPosition = 1;
        if (position < 2)
            yield break;
        var goal = scroll.Content.LocalPosition.Y + spacing + (position - 1) * (row.Size.Y + spacing);
        for (var share = 1f; share > 0 && scroll.Content.LocalPosition.Y < goal; )
        {
            share -= Time.Delta * SPEED;
            scroll.NormalizedPosition = share;
            yield return Wait.Frame;
        }
    }
}
