using Solmira.Common.UI.Dialogs;
using Solmira.Common.UI.Dragging;
using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Placing;
using Solmira.Common.UI.Raycasting;

namespace Solmira.Common.Tutorial.Pointing;

/// <summary>
/// The arrow or hand that shows where to tap or drag. It runs on real time. Given a node, it keeps to it wherever
/// that moves, and waits unseen while it is switched off or greyed out, or a question or the pause lies over it.
/// </summary>
internal sealed partial class TutorialPointer : Component, IBackKeyTaker
{
    public const int SORTING_ORDER = short.MaxValue;

    private const float FADE_IN_SECONDS = 0.35f;
    private const float MOVE_SECONDS = 0.7f;
    private const float FADE_OUT_SECONDS = 0.5f;
    private const float BOB_SECONDS = 0.42f;
    private const float BOB_DISTANCE = 26;

    /// <summary>How much it grows, for a moment, when the player presses something else.</summary>
    private const float NUDGE = 0.35f;
    private const float NUDGE_SECONDS = 0.5f;

    /// <summary>A press that comes sooner was meant for what was there before, such as the second of a slow double click.</summary>
    private const float NOTICE_SECONDS = 0.6f;

    /// <summary>A press that goes further drags something, in pixels.</summary>
    private const float LONGEST_CLICK = 10;

    /// <summary>The share of its size from which on a growing target can be pointed at.</summary>
    private const float GROWN = 0.6f;

    /// <summary>What a target counts as that has no rectangle, in design pixels.</summary>
    private const float WORLD_TARGET_SIZE = 80;

    internal required Node m_icons;
    internal required Node m_arrowIcon;
    internal required Node m_curveArrowIcon;
    internal required Node m_handIcon;

    [Inject(Optional = true)]
    private readonly IRaycastValidator? m_validator = null;

    [Inject(Optional = true)]
    private readonly ScreenManager? m_screens = null;

    [Inject(Optional = true)]
    private readonly FloatingText.PoolManager? m_floatingTexts = null;

    [Inject(Optional = true)]
    private readonly I18N? m_i18N = null;

    private Button? m_button;
    private Miss? m_miss;
    private Vector2 m_edgeShare;
    private double m_start;
    private double m_appearance;

    /// <summary>How many legs of the glide lie behind.</summary>
    private float m_progress;
    private bool m_isDestinationInWorld;

    /// <summary>What it was last shown with.</summary>
    public Data Shown { get; private set; } = null!;

    /// <summary>What the player sees of it.</summary>
    public Node Face =>
        Shown.PointerType switch
        {
            PointerType.ARROW => m_arrowIcon,
            PointerType.CURVE_ARROW => m_curveArrowIcon,
            _ => m_handIcon,
        };

    private CanvasGroup Group => field ??= Node.Get<CanvasGroup>();

    private int Legs => Shown.Destination is null ? Math.Max(0, Shown.AnimationPositions.Count - 1) : 1;

    public void ShowPointer(Data data)
    {
        (Shown, m_miss, m_start) = (data, null, Time.UnscaledNow);
        m_appearance = m_start + data.Patience;
        m_button = data.Target?.Find<Button>();
        m_isDestinationInWorld = data.Destination is { } destination && Canvas.CameraOf(destination) is not null;
        Node.LocalRotation = AngleOf(data.PointerDirection);
        var toEdge = data.PointerType == PointerType.HAND ? 0 : 0.5f;
        m_edgeShare = -MathX.Direction(90 + Node.LocalRotation) * toEdge;
        Node.SetActive(true);
        Animate();
        Place();
    }

    public void HidePointer() => Node.SetActive(false);

    /// <summary>A point on an element of the interface, in the interface's world space; the multipliers are shares of its size.</summary>
    public static Vector2 PointerPosition(Node button, float verticalMultiplier, float horizontalMultiplier) =>
        button.WorldRect.At(new Vector2(0.5f + horizontalMultiplier, 0.5f + verticalMultiplier));

    /// <summary>Where a point of the interface's world space lies on the pointer's canvas.</summary>
    public Vector2 GetUIPosition(Vector2 screenPoint) => Node.Parent!.ToLocal(screenPoint);

    /// <summary>Where a point of the world lies on the pointer's canvas.</summary>
    public Vector2 GetWorldPosition(Vector2 worldPosition) =>
        GetUIPosition(Camera.Main?.WorldToScreen(worldPosition) ?? worldPosition);

    /// <summary>Answers a press that does not do what it shows.</summary>
    public void SayWhatToFollow()
    {
        var key = Shown.PointerType == PointerType.HAND ? "floating_text.follow_hand" : "floating_text.follow_arrow";
        if (m_i18N is not null)
            m_floatingTexts?.Refuse(new FloatingText.Data(m_i18N.Get(key)) { Subject = FindSubject() });
    }

    /// <summary>Presses the way out if it shows that, or else says what the lesson wants first.</summary>
    public bool TakeBackKey()
    {
        if (Shown.Target?.Find<UIScreenCloseButton>() is { } wayOut)
            wayOut.Node.Get<Button>().Click();
        else if (KeepsFromLeaving())
        {
            Nudge();
            SayWhatToFollow();
        }
        return true;
    }

    protected override void OnEnable() => m_screens?.BackKeyTakers.Add(this);

    protected override void OnLateUpdate()
    {
        Place();
        if (Pointer.WentDown && Time.UnscaledNow - m_start > NOTICE_SECONDS)
            m_miss = IsOnTarget() ? null : new Miss(Pointer.Position, IsRefusedAt(Pointer.Position));
        if (Pointer.WentUp && m_miss is { } miss)
            Answer(miss);
    }

    protected override void OnDisable()
    {
        Tween.KillAll(this);
        m_screens?.BackKeyTakers.Remove(this);
    }

    private bool IsOnTarget() => Shown.Target is not { } target || Pointer.Over?.IsWithin(target) == true;

    /// <summary>Who has scrolled a list meanwhile has missed nothing, unless it is a drag that they are asked for.</summary>
    private void Answer(Miss miss)
    {
        m_miss = null;
        if (Shown.PointerType != PointerType.HAND && Vector2.Distance(miss.Position, Pointer.Position) > LONGEST_CLICK)
            return;
        m_appearance = m_start;
        Nudge();
        if (miss.IsRefused)
            SayWhatToFollow();
    }

    private void Nudge() => m_icons.PunchScale(NUDGE, NUDGE_SECONDS).Unscaled();

    /// <summary>Whether the lesson keeps the back key from a screen that it would close.</summary>
    private bool KeepsFromLeaving() =>
        m_icons.IsActive
        && m_screens is { AllowHideUsingEscape: false }
        && m_screens.ScreensStack.LastOrDefault(static screen => screen is not IOpensOverDrag)
            is { AllowHideUsingEscape: true };

    /// <summary>Whether the lesson keeps the player from what they see there.</summary>
    private bool IsRefusedAt(Vector2 screenPoint) =>
        HasSomethingToShow()
        && m_validator?.FrontAt(screenPoint) is { } front
        && !m_validator.Validate(front)
        && (Shown.IsHardTutorial || Canvas.CameraOf(front) is null)
        && Pointer.Over?.Layer is not (NodeLayers.TUTORIAL_UI or NodeLayers.TUTORIAL_WORLD);

    /// <summary>What it shows, on the screen. Some things in the world have no size of their own.</summary>
    private Rect FindSubject()
    {
        var tip = Rect.Around(Node.Position, new Vector2(2 * WORLD_TARGET_SIZE) * Canvas.ScreenScale);
        return Shown.Target is { } target ? tip.Union(FreeSpots.OnScreen(target)) : tip;
    }

    private static float AngleOf(PointerDirection direction) =>
        direction switch
        {
            PointerDirection.Down => 180,
            PointerDirection.Right => -90,
            PointerDirection.Left => 90,
            PointerDirection.LowerLeft => 135,
            _ => 0,
        };

    private void Place()
    {
        m_icons.SetActive(Time.UnscaledNow >= m_appearance && HasSomethingToShow());
        Node.AnchoredPosition =
            Legs == 0 ? StartPoint()
            : Shown.Destination is { } end
                ? Vector2.Lerp(StartPoint(), TipOn(end, m_isDestinationInWorld, Shown.DestinationOffset), m_progress)
            : PointOnPath();
    }

    private bool HasSomethingToShow() =>
        Shown.Target is not { IsActive: false }
        && m_button is not { IsUsable: false }
        && Shown.IsDue?.Invoke() != false
        && !IsTargetGrowing()
        && !IsInterrupted();

    private bool IsTargetGrowing() =>
        Shown is { Target: { } target, IsWorldPosition: false }
        && target.WorldScale.Length() < GROWN * Node.Parent!.WorldScale.Length();

    private bool IsInterrupted() =>
        m_screens?.GetLastScreen() is (GenericScreen or IInterlude) and { Node: var front }
        && Shown.Target?.IsWithin(front) != true;

    private Vector2 StartPoint() =>
        Shown is { Target: { } thing, WorldOffset: { } spot } ? GetWorldPosition(thing.Position + spot)
        : Shown.Target is { } target ? TipOn(target, Shown.IsWorldPosition, Shown.Offset)
        : Shown.IsWorldPosition ? GetWorldPosition(Shown.Position)
        : GetUIPosition(Shown.Position);

    private Vector2 PointOnPath()
    {
        var leg = Math.Min((int)m_progress, Legs - 1);
        return Vector2.Lerp(Shown.AnimationPositions[leg], Shown.AnimationPositions[leg + 1], m_progress - leg);
    }

    private Vector2 TipOn(Node target, bool isInWorld, Vector2 offset)
    {
        var share = m_edgeShare + offset;
        if (!isInWorld)
            return GetUIPosition(PointerPosition(target, share.Y, share.X));
        return target.Size == Vector2.Zero
            ? GetWorldPosition(target.Position) + share * WORLD_TARGET_SIZE
            : GetWorldPosition(PointerPosition(target, share.Y, share.X));
    }

    private void Animate()
    {
        Tween.KillAll(this);
        foreach (var icon in m_icons.Children)
            icon.SetActive(icon == Face);
        (m_icons.AnchoredPosition, m_progress, Group.Alpha) = (Vector2.Zero, 0, 1);
        (Legs == 0 ? Bob() : Glide()).Unscaled().For(this);
    }

    private Tween Bob() =>
        Tween
            .Value(0, -BOB_DISTANCE, BOB_SECONDS, y => m_icons.AnchoredPosition = new Vector2(0, y))
            .Ease(Ease.InOutSine)
            .Loops(type: LoopType.BackAndForth);

    private Tween Glide() =>
        Tween
            .Sequence(
                Tween.Value(0, 1, FADE_IN_SECONDS, alpha => (Group.Alpha, m_progress) = (alpha, 0)).Ease(Ease.OutSine),
                Tween.Wait(MOVE_SECONDS),
                Tween.Value(0, Legs, Legs * MOVE_SECONDS, progress => m_progress = progress).Ease(Ease.Linear),
                Tween.Value(1, 0, FADE_OUT_SECONDS, alpha => Group.Alpha = alpha).Ease(Ease.InSine)
            )
            .Loops();

    /// <summary>A press beside what it shows.</summary>
    private readonly record struct Miss(Vector2 Position, bool IsRefused);
}
