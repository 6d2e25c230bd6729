using Solmira.Common.UI.Raycasting;

namespace Solmira.Resort.World.Balloons;

/// <summary>
/// A piece of interface that hangs in the world and keeps its size readable at every zoom. It is gone as soon as the HUD
/// or the window's edge cuts it, since then it can neither be read nor clicked.
/// </summary>
/// <param name="givesWay">Whether it looks for itself that it lies on no other.</param>
/// <param name="hidesOthers">Whether those on which it lies are gone too, for it shows but a moment.</param>
internal sealed class Balloon(Node content, bool givesWay, bool hidesOthers) : Component
{
    /// <summary>At the usual zoom, a pixel of the design is then about a pixel on the screen.</summary>
    public const float UNITS_PER_PIXEL = 0.0128f;

    private const float SECONDS_BETWEEN_LOOKS = 0.2f;

    /// <summary>One that stands still skips so many looks, but not all: the HUD comes and goes.</summary>
    private const int LOOKS_SKIPPED = 4;

    /// <summary>The HUD never reaches farther into the window, in pixels of the design. To look for it takes time.</summary>
    private static readonly Edges s_hudRim = new(Left: 190, Top: 190, Right: 190, Bottom: 220);

    /// <summary>What stays of the HUD while a building is moved. The pointer does not find it then.</summary>
    private static readonly Edges s_editingRim = new(Top: 124);

    [Inject]
    private readonly BalloonZoomManager m_balloonZoomManager = null!;

    [Inject]
    private readonly Camera m_camera = null!;

    [Inject]
    private readonly IEditMode m_editMode = null!;

    private readonly List<RaycastHit> m_hits = [];
    private Vector2 m_place;
    private float m_secondsToLook;
    private int m_skipped;
    private bool m_isFaded;

    /// <summary>What it shows, which is inactive while it has nothing to say.</summary>
    public Node Content => content;

    /// <summary>Hangs a layout in the world, with the middle of its bottom edge on the node that is returned.</summary>
    public static Node Holding(
        out Canvas canvas,
        Node content,
        int order = 0,
        bool givesWay = false,
        bool hidesOthers = false
    )
    {
        canvas = new Canvas
        {
            Space = CanvasSpace.World,
            SortingLayer = SortingLayers.CLICKABLE,
            SortingOrder = order,
        };
        var sheet = new Node("Canvas") { LocalScale = new Vector2(UNITS_PER_PIXEL) }.With(
            canvas,
            new StackLayout(),
            new FennickGraphicRaycaster()
        );
        return new Node(nameof(Balloon))
            .With(new Balloon(content, givesWay, hidesOthers))
            .Add(sheet.Add(content.Anchored(Anchor.Bottom)));
    }

    /// <summary>The white pin round one icon, bobbing, for <see cref="Holding"/>.</summary>
    /// <param name="checkMark">A green tick on its shoulder.</param>
    public static Node Pin(out Image pin, out Image icon, out Node checkMark) =>
        Kit.Stack(
            Kit.Stack(
                    Kit.Picture("resort/balloons/pin", out pin).Solid(),
                    Kit.Icon(out icon, 58).Pinned(Anchor.Top, 0, -45),
                    Kit.Icon("check", 40).Pinned(Anchor.TopRight, -12, -14).Out(out checkMark)
                )
                .Drifting(0, 4, 1.2f)
        );

    /// <summary>Whether others have to give way to it.</summary>
    public bool IsInTheWay => !givesWay && !m_isFaded && content.IsActive;

    /// <summary>Whether it lies on an area of the world, from which another has to give way.</summary>
    public bool Covers(Rect area) => IsInTheWay && content.WorldRect.Overlaps(area);

    /// <summary>Whether it lies on an area of the world, and hides what else hangs there.</summary>
    public bool Hides(Rect area) => hidesOthers && Covers(area);

    protected override void OnEnable() => m_balloonZoomManager.AddBallon(Node);

    protected override void OnDisable() => m_balloonZoomManager.RemoveBallon(Node);

    protected override void OnLateUpdate()
    {
        m_secondsToLook -= Time.UnscaledDelta;
        if (m_secondsToLook > 0 || !content.IsActive)
            return;
        m_secondsToLook = SECONDS_BETWEEN_LOOKS;
        var area = content.WorldRect;
        if (!m_camera.View.Overlaps(area))
            return;
        var isHidden = !hidesOthers && m_balloonZoomManager.Hides(area);
        var place = Canvas.WorldToScreen(content, area.Center);
        if (place == m_place && !isHidden && !m_isFaded && m_skipped++ < LOOKS_SKIPPED)
            return;
        (m_place, m_skipped) = (place, 0);
        if ((isHidden || IsCovered(place, Canvas.WorldToScreen(content, area.Max) - place)) != m_isFaded)
            Fade(!m_isFaded);
    }

    // It looks at points so close that no button fits between them.
    private bool IsCovered(Vector2 middle, Vector2 toCorner)
    {
        var scale = Canvas.ScreenScale;
        var window = new Rect(Vector2.Zero, Runtime.Current.ScreenSize / scale);
        var clear = s_hudRim.Shrink(window);
        if (m_editMode.IsInEditMode)
            window = s_editingRim.Shrink(window);
        for (var x = -1f; x < 1.1f; x += 2 / 3f)
        for (var y = -1; y <= 1; y++)
        {
            var point = (middle + toCorner * new Vector2(x, y)) / scale;
            if (!clear.Contains(point) && (!window.Contains(point) || IsUnderTheHud(point * scale)))
                return true;
        }
        return false;
    }

    private bool IsUnderTheHud(Vector2 place)
    {
        m_hits.Clear();
        Pointer.RaycastAll(place, m_hits);
        return m_hits is [var front, ..] && Canvas.CameraOf(front.Node) is null;
    }

    private void Fade(bool isFaded)
    {
        m_isFaded = isFaded;
        var group = content.GetOrAdd<CanvasGroup>();
        group.BlocksPointer = !isFaded;
        group.TweenAlpha(isFaded ? 0 : 1, SECONDS_BETWEEN_LOOKS);
    }
}
