using Solmira.Common.UI.Placing;

namespace Solmira.Common.UI.Tooltips;

/// <summary>
/// Shows a tooltip at its node when that is pressed, until the mouse leaves it. It forgets its subject when it is disabled.
/// </summary>
public sealed class TooltipGenericShower
    : Component,
        IPointerEnterHandler,
        IPointerDownHandler,
        IPointerUpHandler,
        IPointerExitHandler
{
    /// <summary>How far the bubble's arrow reaches over the edge that it points at.</summary>
    private const float OVERLAP = 10;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly TooltipGenericScreenController.Factory m_controllerFactory = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private ITooltipSubject? m_subject;
    private bool m_isShowing;
    private (Vector2 Position, float Rotation)? m_restingPose;

    /// <inheritdoc cref="TooltipGenericData.Stance"/>
    public TooltipStance Stance { get; init; }

    /// <summary>For a button, which has another use for a press.</summary>
    public bool ShowsOnHover { get; init; }

    /// <inheritdoc cref="TooltipGenericData.Offset"/>
    public Vector2 OverrideOffset { get; set; }

    /// <summary>Has the bubble point at the element's edge, however large that is, in place of the offset.</summary>
    public bool PointsAtEdge { get; init; }
    public string Title => m_subject?.Title ?? "";

    /// <summary>As it is seen, in pixels of the design.</summary>
    private float Height => FreeSpots.OnScreen(Node).Height / Canvas.ScreenScale;

    private TooltipGenericScreen Screen => m_screenManager.GetScreen<TooltipGenericScreen>();

    public void SetInfo(ITooltipSubject subject) => m_subject = subject;

    public void SetInfo(string title, string description, bool localized = false) =>
        SetInfo(localized ? new CustomData(m_i18N.Get(title), m_i18N.Get(description)) : new(title, description));

    public void SetInfo(FeatureUnlockReward feature) =>
        SetInfo($"reward.name.{feature.FeatureKey}", $"reward.description.{feature.FeatureKey}", localized: true);

    public void ClearTooltip() => m_subject = null;

    public void OnPointerEnter(PointerEvent pointer)
    {
        if (ShowsOnHover && !pointer.IsPressed)
            PointerDown();
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        if (!ShowsOnHover)
            PointerDown();
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        if (pointer.IsDragging || Pointer.Over?.IsWithin(Node) != true)
            PointerUp();
    }

    public void OnPointerExit(PointerEvent pointer)
    {
        if (m_isShowing && !pointer.IsPressed)
            PointerUp();
    }

    public void PointerDown()
    {
        if (m_subject is null)
            return;
        var list = Node.FindInParents<ScrollView>()?.Node;
        var data = new TooltipGenericData(
            Node.CenterOnWorld(),
            m_subject,
            Node,
            PointsAtEdge ? new Vector2(0, Height / 2 - OVERLAP) : OverrideOffset,
            list,
            list is not null,
            Stance,
            ShowsOnHover
        );
        Screen.Show(m_controllerFactory.Create(data));
        m_isShowing = true;
    }

    public void PointerUp()
    {
        if (m_subject is not null)
            HideTooltip();
    }

    public void HideTooltip()
    {
        m_isShowing = false;
        Screen.Hide();
    }

    /// <summary>Plays a clip of the node's animator; the node is put back when the shower is disabled.</summary>
    public void AnimateShelveItem(string animation)
    {
        m_restingPose ??= (Node.LocalPosition, Node.LocalRotation);
        if (Node.Find<Animator>() is { IsActiveAndEnabled: true } animator)
            animator.SetTrigger(animation);
    }

    protected override void OnDisable()
    {
        if (m_isShowing)
            HideTooltip();
        ClearTooltip();
        if (m_restingPose is { } pose)
            (Node.LocalPosition, Node.LocalRotation) = pose;
    }

    public sealed record CustomData(string Title, string Description) : ITooltipSubject;
}
