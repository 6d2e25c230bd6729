namespace Solmira.Common.UI.Placing;

/// <summary>
/// Keeps its node near the place that it is given, where it covers least. It looks again for as long as what lies there may
/// still be springing up.
/// </summary>
internal sealed class StaysClear : Component
{
    private const float SETTLING_SECONDS = 1;
    private const float SECONDS_BETWEEN_LOOKS = 0.2f;
    private const float MOVE_SECONDS = 0.2f;
    private const int STEP = 60;
    private const int REACH_X = 8;
    private const int REACH_Y = 4;

    /// <summary>All places within reach, from the given one, the nearest first.</summary>
    private static readonly Vector2[] s_sidesteps =
    [
        .. from x in Enumerable.Range(-REACH_X, 2 * REACH_X + 1)
        from y in Enumerable.Range(-REACH_Y, 2 * REACH_Y + 1)
        let step = new Vector2(x, y) * STEP
        orderby step.LengthSquared()
        select step,
    ];

    [Inject]
    private readonly FreeSpots m_freeSpots = null!;

    private Vector2 m_place;
    private Vector2 m_sidestep;
    private Routine? m_search;
    private Tween? m_move;

    /// <param name="place">The anchored position that it would best have.</param>
    public void PlaceAt(Vector2 place)
    {
        (m_place, m_sidestep) = (place, default);
        m_move?.Kill();
        Node.AnchoredPosition = place;
        Search();
    }

    protected override void OnCreate()
    {
        Listen<OnScreenAfterShowSignal>(Search);
        Listen<OnScreenAfterHideSignal>(Search);
    }

    protected override void OnEnable() => Search();

    private void Search()
    {
        m_search?.Stop();
        m_search = StartRoutine(SearchUntilSettled());
    }

    private IEnumerator<Wait> SearchUntilSettled()
    {
        yield return Wait.EndOfFrame;
        if (Sidestep())
        {
            m_move?.Kill();
            Node.AnchoredPosition = m_place + m_sidestep;
        }
        for (var end = Time.UnscaledNow + SETTLING_SECONDS; Time.UnscaledNow < end; )
        {
            yield return Wait.RealSeconds(SECONDS_BETWEEN_LOOKS);
            if (!Sidestep())
                continue;
            m_move?.Kill();
            m_move = Node.TweenAnchoredPosition(m_place + m_sidestep, MOVE_SECONDS).Ease(Ease.OutCubic).Unscaled();
        }
    }

    /// <summary>Whether it is to move. Where it is will do, unless another place is clearly better.</summary>
    private bool Sidestep()
    {
        var scale = Canvas.ScreenScale;
        var home = Node.Position + (m_place - Node.AnchoredPosition) * scale;
        Span<Rect> places = stackalloc Rect[s_sidesteps.Length + 1];
        places[0] = Rect.Around(home + m_sidestep * scale, Node.Size * scale);
        for (var i = 0; i < s_sidesteps.Length; i++)
            places[i + 1] = Rect.Around(home + s_sidesteps[i] * scale, Node.Size * scale);
        if (m_freeSpots.Choose(Node, owner: null, places) is not (> 0 and var better))
            return false;
        m_sidestep = s_sidesteps[better - 1];
        return true;
    }
}
