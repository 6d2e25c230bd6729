using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings.Actors.Walking;
using Solmira.Resort.World.Balloons;

namespace Solmira.Resort.Buildings.Actors.Visits;

/// <summary>
/// A thought, in words or as a picture, that follows a guest for some seconds. Guests are silent during lessons, and while
/// a screen is open or the resort is edited, and where a building hides them.
/// </summary>
internal sealed partial class CharacterBalloon : Component
{
    private const float DELAY_TO_CHANGE_TO_ICON = 5;
    private const float DELAY_TO_DISABLE = 5;

    /// <summary>For so long after it has come up, it may find that it had better not. Later, guests just pass by.</summary>
    private const float SECOND_THOUGHTS = 0.1f;
    private const float SECONDS_BETWEEN_LOOKS = 0.5f;

    /// <summary>How close two thoughts may come, in pixels of the design, however short they are.</summary>
    private static readonly Vector2 s_room = new(230, 90);
    private static readonly Vector2 s_gap = new(16, 0);

    /// <summary>Of a guest, from where they stand.</summary>
    private static readonly Rect s_face = Rect.Around(new Vector2(0, 0.72f), new Vector2(0.5f));

    /// <summary>A guest is hidden when none of these points of them can be seen.</summary>
    private static readonly Vector2[] s_outline = [new(-0.2f, 0.8f), new(0.2f, 0.8f), new(0, 0.25f)];

    internal required Node m_balloon;
    internal required Node m_thought;
    internal required Image m_icon;
    internal required Node m_iconCloud;
    internal required Label m_text;
    internal required CanvasGroup m_textCloud;
    internal required Canvas m_canvas;
    internal required Node m_blockedSymbol;
    internal required EasyTweenBase m_textFadeOutTween;

    [Inject]
    private readonly CharacterInteractionManager m_characterInteractionManager = null!;

    [Inject]
    private readonly BalloonZoomManager m_balloonZoomManager = null!;

    [Inject]
    private readonly Camera m_camera = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    private readonly List<RaycastHit> m_hits = [];
    private ActorView? m_actorView;
    private double m_shownAt;

    private float PixelsPerUnit => m_camera.PixelsPerUnit / Canvas.ScreenScale;
    private bool HasText => m_text.Text != "";
    private bool HasIcon => m_icon.Sprite is not null;
    private Rect Area => (HasText ? m_textCloud.Node : m_iconCloud).WorldRect;
    private bool IsSilenced => m_tutorialManager.HasActiveTutorial || m_screenManager.ScreenStackCount > 0;

    /// <summary>Whether another thought, which is no younger, is so near that both could not be read.</summary>
    public bool IsCrowdedBy(CharacterBalloon other)
    {
        if (other == this || other.m_shownAt > m_shownAt)
            return false;
        var distance = Vector2.Abs(other.Node.Position - Node.Position) * PixelsPerUnit;
        var room = Vector2.Max(s_room, (Area.Size + other.Area.Size) / 2 * PixelsPerUnit + s_gap);
        return distance.X < room.X && distance.Y < room.Y;
    }

    public void Show(ActorView actorView, Sprite? sprite, string text, bool isBlocked)
    {
        (m_actorView, m_icon.Sprite, m_text.Text) = (actorView, sprite, text);
        m_shownAt = Time.Now;
        m_textFadeOutTween.StopAndKillTween();
        m_textCloud.Alpha = 1;
        m_textCloud.Node.SetActive(HasText);
        m_iconCloud.SetActive(HasIcon && !HasText);
        m_blockedSymbol.SetActive(isBlocked);
        Node.SetActive(true);
        StopAllRoutines();
        StartRoutine(HideSoon());
        StartRoutine(HideBehindBuildings(actorView));
    }

    public void FadeInIcon() => m_iconCloud.SetActive(HasIcon);

    protected override void OnLateUpdate()
    {
        if (m_actorView.Exists())
            (Node.Position, m_canvas.SortingOrder) = (m_actorView.Node.Position, m_actorView.SortingOrder);

        // As large as the HUD's small print, however near or far the guest is.
        m_thought.LocalScale = Vector2.One / (m_balloon.LocalScale * (Balloon.UNITS_PER_PIXEL * PixelsPerUnit));
        if (
            !m_actorView.Exists()
            || IsSilenced
            || m_characterInteractionManager.IsCrowded(this)
            || m_balloonZoomManager.Covers(Area)
            || IsCutByWindow()
            || (Time.Now - m_shownAt < SECOND_THOUGHTS && IsOnSomeonesFace(m_actorView))
        )
            Node.SetActive(false);
    }

    private bool IsCutByWindow()
    {
        var (area, view) = (Area, m_camera.View);
        return view.Overlaps(area) && !(view.Contains(area.Min) && view.Contains(area.Max));
    }

    private bool IsOnSomeonesFace(ActorView speaker)
    {
        var area = Area;
        foreach (var guest in speaker.Node.Parent!.Children)
            if (
                guest.IsActive
                && guest != speaker.Node
                && area.Overlaps(s_face with { Min = s_face.Min + guest.Position })
            )
                return true;
        return false;
    }

    private bool IsHidden(ActorView speaker)
    {
        foreach (var point in s_outline)
            if (!IsCovered(speaker.GetActorViewRenderer(), speaker.Node.Position + point))
                return false;
        return true;
    }

    private bool IsCovered(Visual figure, Vector2 point)
    {
        Pointer.RaycastAll(m_camera.WorldToScreen(point), m_hits);
        return m_hits.Exists(hit =>
            hit.Visual is SpriteRenderer building
            && building.SortingLayer == figure.SortingLayer
            && building.SortingOrder > figure.SortingOrder
        );
    }

    private IEnumerator<Wait> HideBehindBuildings(ActorView speaker)
    {
        while (speaker.Exists() && !IsHidden(speaker))
            yield return Wait.Seconds(SECONDS_BETWEEN_LOOKS);
        Node.SetActive(false);
    }

    private IEnumerator<Wait> HideSoon()
    {
        if (HasText)
        {
            yield return Wait.Seconds(DELAY_TO_CHANGE_TO_ICON);
            m_textFadeOutTween.Animate();
        }
        if (HasIcon)
            yield return Wait.Seconds(DELAY_TO_DISABLE);
        Node.SetActive(false);
    }
}
