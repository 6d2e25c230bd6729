using Solmira.Resort.Buildings.Views;

namespace Solmira.Resort.Editing.Screen;

/// <summary>
/// Keeps edit mode's buttons by the lifted building, inside the window and clear of what lies along its edges. They fade while it is carried, and wait while
/// the pointer is on them, so that a row of streets is laid by clicking on one spot. A row that
/// runs under them, or under the title, shows through.
/// </summary>
internal sealed class EditToolbar : Component
{
    private const float GLIDE = 16;
    private const float FADE = 22;
    private const float ARRIVED = 0.2f;
    private const float SEE_THROUGH = 0.45f;

    /// <summary>In canvas units: the HUD along the top, and the title and its neighbours along the bottom.</summary>
    private const float EDGE = 176;

    /// <summary>In canvas units: the purses along the top, which leave more room than the player's level to their left.</summary>
    private const float PURSES = 126;
    private const float LEVEL_WIDTH = 480;

    /// <summary>In canvas units: the row of buttons.</summary>
    private const float HEIGHT = 140;

    /// <summary>In world units: clear of the arrows.</summary>
    private const float CLEARANCE = 0.55f;

    /// <summary>In world units: a street and its arrows, from its middle.</summary>
    private static readonly Vector2 s_nearFootprint = new(0.8f, 0.3f);

    /// <summary>The middle of the footprint.</summary>
    internal required Node m_followObject;
    internal required CanvasGroup m_canvasGroup;
    internal required CanvasGroup m_title;

    [Inject]
    private readonly Camera m_camera = null!;

    /// <summary>In the world, so that the buttons keep up with a map that is panned.</summary>
    private Vector2? m_place;
    private bool m_isWaiting;

    /// <summary>
    /// What a building takes of the view once it is lifted: itself, a margin for the HUD, and its buttons, which are rather
    /// below it than above.
    /// </summary>
    public static Rect[] RoomsFor(BuildingView building, Camera camera)
    {
        var unit = Canvas.ScreenScale / camera.PixelsPerUnit;
        var buttons = new Vector2(0, CLEARANCE + HEIGHT * unit);
        var picture = building.SpriteRenderer?.Bounds ?? new Rect(building.Node.Position, default);
        picture = picture with { Size = picture.Size + new Vector2(0, BuildingAnimatorController.LIFT) };
        var room = picture.Inflate(EDGE * unit);
        var top = picture.Min.X < camera.View.Min.X + LEVEL_WIDTH * unit ? EDGE : PURSES;
        return
        [
            Rect.Between(room.Min - buttons, room.Max with { Y = picture.Max.Y + top * unit }),
            Rect.Between(room.Min, room.Max + buttons),
        ];
    }

    protected override void OnEnable() => (m_place, m_canvasGroup.Alpha) = (null, 0);

    protected override void OnLateUpdate()
    {
        if (m_followObject.FindInParents<BuildingView>() is not { MovableObject.IsCarried: var isCarried } building)
            return;
        var half = Node.Size * Canvas.ScreenScale / 2;
        var edge = new Vector2(0, EDGE * Canvas.ScreenScale);
        var wanted = PlaceBy(building, half / m_camera.PixelsPerUnit, edge.Y / m_camera.PixelsPerUnit);
        var place = isCarried ? wanted : m_place ?? wanted;

        // A pointer that they only pass on their way does not stop them.
        var hasArrived = Vector2.Distance(place, wanted) < ARRIVED;
        m_isWaiting = Pointer.Over?.IsWithin(Node) == true && (m_isWaiting || Pointer.WentDown || hasArrived);
        m_place = m_isWaiting ? place : Vector2.Lerp(wanted, place, Lag(GLIDE));
        Node.Position = Vector2.Clamp(
            m_camera.WorldToScreen(m_place.Value),
            half + edge,
            Runtime.Current.ScreenSize - half - edge
        );
        m_title.Alpha = float.Lerp(AlphaOf(m_title.Node), m_title.Alpha, Lag(FADE));
        var alpha = isCarried ? 0 : AlphaOf(Node);
        m_canvasGroup.Alpha = float.Lerp(alpha, m_canvasGroup.Alpha, Lag(FADE));

        // From above the building to below it they pass over it, and a press there is meant for the building.
        m_canvasGroup.BlocksPointer = alpha == 1 || (!isCarried && (hasArrived || m_isWaiting));
    }

    private static float Lag(float rate) => MathF.Exp(-rate * Time.UnscaledDelta);

    private float AlphaOf(Node cover)
    {
        var gap = Vector2.Abs(m_camera.WorldToScreen(m_followObject.Position) - cover.CenterOnWorld());
        var reach = cover.Size * Canvas.ScreenScale / 2 + s_nearFootprint * m_camera.PixelsPerUnit;
        return gap.X < reach.X && gap.Y < reach.Y ? SEE_THROUGH : 1;
    }

    /// <summary>Below it, or above it where only there is room, or else beside it, so that they never cover its arrows.</summary>
    private Vector2 PlaceBy(BuildingView view, Vector2 half, float edge)
    {
        var (room, middle) = (m_camera.View, m_followObject.Position);
        var picture = view.SpriteRenderer?.Bounds ?? new Rect(middle, default);
        var below = view.Node.Position.Y - CLEARANCE - half.Y;
        var above = picture.Max.Y + CLEARANCE + half.Y;
        if (below - half.Y - edge >= room.Min.Y)
            return middle with { Y = below };
        if (above + half.Y + edge <= room.Max.Y)
            return middle with { Y = above };
        var (left, right) = (picture.Min.X - CLEARANCE - half.X, picture.Max.X + CLEARANCE + half.X);
        return middle with { X = middle.X < room.Center.X ? right : left };
    }
}
