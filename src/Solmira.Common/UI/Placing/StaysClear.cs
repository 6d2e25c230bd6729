namespace Solmira.Common.UI.Placing;

/// <summary>
/// Keeps its node near the place that it is given, where it covers least. It looks again for as long as what lies there may
/// still be springing up. A lesson's subject draws it near.
/// </summary>
internal sealed class StaysClear : Component
{
    private const float SETTLING_SECONDS = 1;
    private const float SECONDS_BETWEEN_LOOKS = 0.2f;
    private const float MOVE_SECONDS = 0.2f;

    /// <summary>From here to its subject, in pixels of the design, the eye goes without being led.</summary>
    private const float NEAR = 490;
    private const float GAP = 14;
    private const float EDGE_MARGIN = 24;
    private const int COLUMNS = 72;
    private const int ROWS = 48;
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
    private bool m_isFixed;
    private Node? m_subject;
    private Node? m_keptClear;
    private bool m_isArrowShown;
    private Routine? m_search;
    private Tween? m_move;

    /// <param name="place">The anchored position that it would best have.</param>
    /// <param name="isFixed">Whether it stays there, whatever it covers.</param>
    public void PlaceAt(Vector2 place, bool isFixed)
    {
        (m_place, m_sidestep, m_isFixed) = (place, default, isFixed);
        m_move?.Kill();
        Node.AnchoredPosition = place;
        Search();
    }

    /// <summary>Brings it to what it asks the player to click, unless that is near already or has no room beside it.</summary>
    /// <param name="keptClear">The arrow, or where the subject is to be dragged.</param>
    public void StandBy(Node subject, Node keptClear)
    {
        (m_subject, m_keptClear) = (subject, keptClear);
        if (Node.IsActive)
            Search();
    }

    /// <summary>It stays there, but goes back to its own place with the next words.</summary>
    public void ForgetSubject() => m_subject = null;

    protected override void OnCreate()
    {
        Listen<OnScreenAfterShowSignal>(Search);
        Listen<OnScreenAfterHideSignal>(Search);
    }

    protected override void OnEnable() => Search();

    /// <summary>What the player has just let go of may lie below it, and the map may have moved before the arrow comes up.</summary>
    protected override void OnUpdate()
    {
        var wasArrowShown = m_isArrowShown;
        m_isArrowShown = m_subject is { IsActive: true } && m_keptClear is { IsActive: true };
        if (Pointer.WentUp || (m_isArrowShown && !wasArrowShown))
            Search();
    }

    private void Search()
    {
        m_search?.Stop();
        m_search = m_isFixed ? null : StartRoutine(SearchUntilSettled());
    }

    private IEnumerator<Wait> SearchUntilSettled()
    {
        yield return Wait.EndOfFrame;
        for (var end = Time.UnscaledNow + SETTLING_SECONDS; Time.UnscaledNow < end; )
        {
            if (Approach() || Sidestep())
                Move();
            yield return Wait.RealSeconds(SECONDS_BETWEEN_LOOKS);
        }
    }

    /// <summary>It jumps there while its entrance has not begun.</summary>
    private void Move()
    {
        var place = m_place + m_sidestep;
        m_move?.Kill();
        if (Node.LocalScale == Vector2.Zero)
            Node.AnchoredPosition = place;
        else
            m_move = Node.TweenAnchoredPosition(place, MOVE_SECONDS).Ease(Ease.OutCubic).Unscaled();
    }

    /// <summary>Whether it is to move beside a subject that is far from its own place.</summary>
    private bool Approach()
    {
        if (m_subject is not { IsActive: true } || !IsFar(AreaAt(default)))
            return false;
        var subject = FreeSpots.OnScreen(m_subject);
        var taken = subject.Union(FreeSpots.OnScreen(m_keptClear!)).Inflate(GAP * Canvas.ScreenScale);
        var inwards = subject.Center with { X = float.Lerp(subject.Center.X, Runtime.Current.ScreenSize.X / 2, 0.25f) };
        var places =
            from place in AllPlaces()
            where !IsFar(place) && !place.Overlaps(taken)
            orderby DistanceBetween(place, subject), Vector2.Distance(place.Center, inwards)
            select place;
        var here = AreaAt(m_sidestep);
        if (m_freeSpots.FindFree(Node, IsFar(here) ? places : places.Prepend(here)) is not { } free || free == here)
            return false;
        m_sidestep = (free.Center - AreaAt(default).Center) / Canvas.ScreenScale;
        return true;
    }

    private bool IsFar(Rect place) =>
        DistanceBetween(place, FreeSpots.OnScreen(m_subject!)) > NEAR * Canvas.ScreenScale;

    /// <summary>From edge to edge. The eye runs along a line more easily than down a page.</summary>
    private static float DistanceBetween(Rect a, Rect b)
    {
        var gap = Vector2.Max(Vector2.Zero, Vector2.Max(a.Min - b.Max, b.Min - a.Max));
        return (gap * new Vector2(1, 2)).Length();
    }

    private IEnumerable<Rect> AllPlaces()
    {
        var size = Node.Size * Canvas.ScreenScale;
        var room = new Rect(size / 2, Runtime.Current.ScreenSize - size).Inflate(-EDGE_MARGIN * Canvas.ScreenScale);
        for (var x = 0; x <= COLUMNS; x++)
        for (var y = 0; y <= ROWS; y++)
            yield return Rect.Around(room.At(new Vector2((float)x / COLUMNS, (float)y / ROWS)), size);
    }

    /// <param name="sidestep">From its own place, in pixels of the design.</param>
    private Rect AreaAt(Vector2 sidestep) =>
        Rect.Around(
            Node.Position + (m_place + sidestep - Node.AnchoredPosition) * Canvas.ScreenScale,
            Node.Size * Canvas.ScreenScale
        );

    /// <summary>Whether it is to move. Where it is will do, unless another place is clearly better.</summary>
    private bool Sidestep()
    {
        Span<Rect> places = stackalloc Rect[s_sidesteps.Length + 1];
        places[0] = AreaAt(m_sidestep);
        for (var i = 0; i < s_sidesteps.Length; i++)
            places[i + 1] = AreaAt(s_sidesteps[i]);
        // The arrow comes later than the hint, and to players who hesitate.
        Rect? arrow = m_subject is { IsActive: true } ? FreeSpots.OnScreen(m_keptClear!) : null;
        if (m_freeSpots.ChooseOffField(Node, owner: null, arrow, places) is not (> 0 and var better))
            return false;
        m_sidestep = s_sidesteps[better - 1];
        return true;
    }
}
