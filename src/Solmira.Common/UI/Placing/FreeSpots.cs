using Solmira.Common.UI.Dragging;
using Solmira.Common.UI.Raycasting;

namespace Solmira.Common.UI.Placing;

/// <summary>
/// The one law for whatever lies over a screen for a moment, be it a bubble, a hint or a message: it covers neither what it
/// speaks of nor a button, and as few words and pictures as it can. All places are on the screen, in its pixels.
/// </summary>
internal sealed class FreeSpots(
    ScreenManager screens,
    [Inject(ScreenModuleInstaller.CANVAS_ROOT)] Node canvasRoot,
    IRaycastValidator? validator = null,
    IWorldSigns? signs = null,
    IPlayingField? field = null
)
{
    /// <summary>What covering something costs, by the share of the guest that lies on it.</summary>
    private const float OWNER_COST = 20;
    private const float OUTSIDE_COST = 40;
    private const float BUTTON_COST = 4;
    private const float HEADLINE_COST = 4;
    private const float WORDS_COST = 2;
    private const float PICTURE_COST = 0.5f;

    /// <summary>What a place costs for each button that it touches, however little of it, and for each frame that it crosses.</summary>
    private const float TOUCH_COST = 0.25f;

    /// <summary>Of shadow around a button's face, which may be touched, in pixels of the design.</summary>
    private const float RIM = 8;

    /// <summary>What is covered in part is lost to more than that part: half a sentence says as little as none.</summary>
    private const float LOSS = 3;

    /// <summary>From this size of letters on, words are a headline.</summary>
    private const float HEADLINE_SIZE = 40;

    /// <summary>How much less than those before it a place must cost to be taken.</summary>
    private const float TOLERANCE = 0.1f;

    /// <summary>What a free place may cost: a grazed shadow, say.</summary>
    private const float NEGLIGIBLE = 0.02f;

    /// <summary>The share of a place from which on it lies within a frame.</summary>
    private const float WHOLE = 0.99f;

    /// <summary>What is larger is a backdrop or a whole scene, in pixels of the design.</summary>
    private const float LARGEST_PICTURE = 200;
    private const float LARGEST_CARD = 700;
    private const float LARGEST_BUTTON = 520;
    private const string KIT = "kit/";

    private readonly List<Bystander> m_bystanders = [];
    private readonly List<Rect> m_figures = [];
    private readonly List<Rect> m_panels = [];
    private readonly Sprite m_bubble = Art.Get(KIT + "bubble");
    private readonly Sprite[] m_frames =
    [
        .. new[] { "dialog", "panel", "pill", "button-stone" }.Select(static frame => Art.Get(KIT + frame)),
    ];

    /// <summary>Unless a screen hides it.</summary>
    private Rect? m_field;

    private enum Kind
    {
        Thing,
        Button,
        Frame,
    }

    /// <summary>The index of the place at which a guest covers least; of places as good, the first.</summary>
    /// <param name="owner">The area of what the guest speaks of.</param>
    public int Choose(Node guest, Rect? owner, params ReadOnlySpan<Rect> places)
    {
        Look(guest);
        return FindCheapest(owner, places);
    }

    /// <summary>The same for a guest that leaves the playing field in sight, unless it speaks of something else.</summary>
    public int ChooseOffField(Node guest, Rect? owner, params ReadOnlySpan<Rect> places) =>
        ChooseOffField(guest, owner, reserved: null, places);

    /// <param name="reserved">Where something is about to come up.</param>
    public int ChooseOffField(Node guest, Rect? owner, Rect? reserved, ReadOnlySpan<Rect> places)
    {
        Look(guest);
        if (reserved is { } area)
            m_bystanders.Add(new(area, BUTTON_COST));
        return FindCheapest(owner ?? m_field, places, isBesideOwner: owner is null);
    }

    /// <summary>
    /// The first place at which a guest covers no figure and no playing field, crosses no panel's edge, and hides nothing else.
    /// </summary>
    public Rect? FindFree(Node guest, IEnumerable<Rect> places)
    {
        Look(guest);
        foreach (var place in places)
            if (CostOf(place, owner: null) < NEGLIGIBLE && !m_figures.Exists(place.Overlaps))
                if (!m_panels.Exists(panel => ShareOf(place, panel) is > 0 and < WHOLE))
                    return place;
        return null;
    }

    /// <summary>What a node covers, whether it lies on the interface or in the world, where a picture may be all its size.</summary>
    public static Rect OnScreen(Node node)
    {
        var area =
            node.Size == Vector2.Zero && node.FindInChildren<SpriteRenderer>() is { } picture
                ? picture.Bounds
                : node.WorldRect;
        return Rect.Between(Canvas.WorldToScreen(node, area.Min), Canvas.WorldToScreen(node, area.Max));
    }

    /// <summary>What lies under the pointer in a world without a field, and so is what an answer to a click speaks of.</summary>
    public Rect? FindClicked() =>
        field is not { FieldInSight.IsEmpty: false }
        && Pointer.Over is { } thing
        && Canvas.CameraOf(thing) is not null
        && OnScreen(thing) is var area
        && MathF.Max(area.Width, area.Height) < LARGEST_CARD * Canvas.ScreenScale
            ? area
            : null;

    private int FindCheapest(Rect? owner, ReadOnlySpan<Rect> places, bool isBesideOwner = true)
    {
        var (best, least) = (0, float.PositiveInfinity);
        for (var i = 0; i < places.Length; i++)
            if (CostOf(places[i], owner, isBesideOwner) is var cost && cost < least - TOLERANCE)
                (best, least) = (i, cost);
        return best;
    }

    /// <param name="isBesideOwner">Whether it cannot help crossing the frame that its owner lies in.</param>
    private float CostOf(Rect place, Rect? owner, bool isBesideOwner = true)
    {
        var window = new Rect(Vector2.Zero, Runtime.Current.ScreenSize);
        var cost = OUTSIDE_COST * (Area(place) - Area(place.Intersect(window)));
        if (owner is { } subject)
            cost += OWNER_COST * Area(place.Intersect(subject));
        foreach (var bystander in m_bystanders)
        {
            cost += bystander.Cost * MathF.Min(Area(bystander.Area), LOSS * Area(place.Intersect(bystander.Area)));
            var isExcused = owner?.Overlaps(bystander.Area) == true && (isBesideOwner || bystander.Kind != Kind.Frame);
            if (!isExcused && IsTouched(bystander, place))
                cost += TOUCH_COST * Area(place);
        }
        return cost / MathF.Max(1, Area(place));
    }

    private static bool IsTouched(Bystander bystander, Rect place) =>
        bystander.Kind switch
        {
            Kind.Button => place.Overlaps(bystander.Area.Inflate(-RIM * Canvas.ScreenScale)),
            Kind.Frame => ShareOf(place, bystander.Area) is > 0 and < WHOLE,
            _ => false,
        };

    /// <summary>
    /// Notes all that the player sees, or will once the screens that are closing are gone. One that shields the whole window
    /// hides what is below it.
    /// </summary>
    private void Look(Node guest)
    {
        m_bystanders.Clear();
        m_figures.Clear();
        m_panels.Clear();
        var window = new Rect(Vector2.Zero, Runtime.Current.ScreenSize);
        var top = screens.ScreensStack.LastOrDefault(static screen =>
            screen is { IsClosing: false } and not IOpensOverDrag
        );
        var front = validator?.FrontAt(Vector2.One)?.FindInParents<IUIScreen>();
        var shield = front is not null && (front == top || front.IsClosing) ? top : null;
        foreach (var root in canvasRoot.Parent!.Children)
            if (root.Find<Canvas>() is { Space: CanvasSpace.Screen } canvas)
                if (shield is null || canvas.SortingLayer != SortingLayers.HUD)
                    Note(root, window, guest, shield);
        if (shield is null && signs is not null)
            foreach (var sign in signs.SignsInSight)
                m_bystanders.Add(new(sign.Intersect(window), WORDS_COST));
        m_field = shield is null && field is { FieldInSight: { IsEmpty: false } sight } ? sight : null;
        if (m_field is { } board)
            m_figures.Add(board);
    }

    private void Note(Node node, Rect window, Node guest, IUIScreen? shield)
    {
        if (!node.IsActive || node == guest || node.Find<CanvasGroup>() is { Alpha: < 0.1f })
            return;
        if (node.Find<HiddenWhileLocked>() is { IsLocked: true })
            return;
        if (node.Find<IUIScreen>() is { } screen && (screen.IsClosing || IsHidden(screen, shield)))
            return;
        if (node.Find<Mask>() is { Enabled: true })
            window = window.Intersect(node.WorldRect);
        if (Appraise(node) is { } bystander && bystander.Area.Intersect(window) is { IsEmpty: false } visible)
            m_bystanders.Add(bystander with { Area = visible });
        if (node.Find<Skeleton>() is { } figure)
            m_figures.Add(
                figure.LocalBounds.Transform(node.WorldMatrix).Inflate(-RIM * Canvas.ScreenScale).Intersect(window)
            );
        if (node.Find<Image>() is { Sprite: { } picture } && IsPanel(picture, node.Size))
            m_panels.Add(node.WorldRect.Intersect(window));
        foreach (var child in node.Children)
            Note(child, window, guest, shield);
    }

    private static bool IsHidden(IUIScreen screen, IUIScreen? shield) =>
        shield is not null && screen != shield && screen is not IOpensOverDrag;

    private static bool IsPanel(Sprite picture, Vector2 size) =>
        (MathF.Min(size.X, size.Y) >= LARGEST_PICTURE && MathF.Max(size.X, size.Y) < LARGEST_CARD)
        || (picture.Name.StartsWith(KIT) && !picture.Slice.IsEmpty);

    private Bystander? Appraise(Node node)
    {
        if (node.Find<Button>() is { } button && node.Size.X < LARGEST_BUTTON && node.Size.Y < LARGEST_BUTTON)
            return new(node.WorldRect, button.IsUsable ? BUTTON_COST : WORDS_COST, Kind.Button);
        if (node.Find<Label>() is { Text: not "" } label)
            return new(
                label.TextBounds.Transform(node.WorldMatrix),
                label.FittedSize < HEADLINE_SIZE ? WORDS_COST : HEADLINE_COST
            );
        if (node.Find<ProgressBar>() is not null)
            return new(node.WorldRect, WORDS_COST);
        if (node.Find<Skeleton>() is not null)
            return new(Shrink(node.WorldRect, 0.5f), WORDS_COST);
        if (node.Find<Image>() is not { Sprite: { } picture })
            return null;
        if (picture == m_bubble)
            return new(node.WorldRect, WORDS_COST);
        if (m_frames.Contains(picture))
            return new(node.WorldRect, 0, Kind.Frame);
        return MathF.Max(node.Size.X, node.Size.Y) < LARGEST_PICTURE ? new(node.WorldRect, PICTURE_COST) : null;
    }

    private static Rect Shrink(Rect rect, float share) => Rect.Around(rect.Center, rect.Size * share);

    private static float ShareOf(Rect place, Rect frame) => Area(place.Intersect(frame)) / Area(place);

    private static float Area(Rect rect) => rect.Width * rect.Height;

    private readonly record struct Bystander(Rect Area, float Cost, Kind Kind = Kind.Thing);
}
