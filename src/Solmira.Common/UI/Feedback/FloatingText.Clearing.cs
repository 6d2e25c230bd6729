using Solmira.Common.UI.Placing;

namespace Solmira.Common.UI.Feedback;

/// <summary>Where a sentence or a price comes up, so that neither hides what the player reads or clicks.</summary>
internal sealed partial class FloatingText
{
    private const float GLIDE_SECONDS = 0.15f;

    /// <summary>
    /// Where a notice may stand, from the canvas's centre: just below a screen's ribbon, or else ever lower; between a fight's
    /// header and its fighters; or at the very top. Where all of these are taken, it steps aside.
    /// </summary>
    private static readonly Vector2[] s_noticePlaces =
    [
        .. from x in (float[])[0, 210, -210, 420, -420, 680, -680]
        from y in (float[])[350, 300, 240, 180, 110, 40, -40, -120, -210, -300, 368, 410]
        select new Vector2(x, y),
    ];

    /// <summary>Where a text may stand that belongs to a place in the world, from there, the nearest first.</summary>
    private static readonly Vector2[] s_sidesteps =
    [
        .. from x in (float[])[0, 120, -120, 240, -240]
        from y in (float[])[0, -90, 90, -180, 180]
        let step = new Vector2(x, y)
        orderby step.LengthSquared()
        select step,
    ];

    private static readonly Vector2 s_plateMargin = new(60, 40);

    [Inject]
    private readonly FreeSpots m_freeSpots = null!;

    /// <summary>The place in the world that it belongs to, from the canvas's centre.</summary>
    private Vector2? m_home;
    private Rect? m_subject;

    /// <summary>What the same click has brought up, such as a house's name, has its place by then.</summary>
    private IEnumerator<Wait> LookAgain()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        Tween.To(() => m_origin, value => m_origin = value, FindClearing(), GLIDE_SECONDS).Unscaled().For(this);
    }

    private Vector2 FindClearing()
    {
        var margin = m_plate.IsActiveSelf ? s_plateMargin : Vector2.Abs(m_motion.Rise);
        var size = Layout.Measure(Node) * m_motion.Scale + margin;
        var (home, steps) = m_home is { } spot ? (spot, s_sidesteps) : (Vector2.Zero, s_noticePlaces);
        var reach = Vector2.Max(Vector2.Zero, (m_canvasObject.Size - size) / 2);
        Span<Vector2> origins = stackalloc Vector2[steps.Length];
        Span<Rect> places = stackalloc Rect[steps.Length];
        for (var i = 0; i < places.Length; i++)
        {
            origins[i] = Vector2.Clamp(home + steps[i], -reach, reach);
            places[i] = Rect.Around(origins[i] + m_motion.Rise / 2, size).Transform(m_canvasObject.WorldMatrix);
        }
        return origins[m_freeSpots.ChooseOffField(Node, m_subject, places)];
    }
}
