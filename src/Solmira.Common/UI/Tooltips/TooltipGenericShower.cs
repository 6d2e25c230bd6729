namespace Solmira.Common.UI.Tooltips;

/// <summary>Shows a tooltip at its node for as long as that is held down. It forgets its subject when it is disabled.</summary>
public sealed class TooltipGenericShower : Component, IPointerDownHandler, IPointerUpHandler
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly TooltipGenericScreenController.Factory m_controllerFactory = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private ITooltipSubject? m_subject;
    private (Vector2 Position, float Rotation)? m_restingPose;

    /// <inheritdoc cref="TooltipGenericData.ItemContainer"/>
    public Node? ItemContainer { get; set; }
    public bool CanFollowItem { get; init; }

    /// <inheritdoc cref="TooltipGenericData.Offset"/>
    public Vector2 OverrideOffset { get; init; }
    public string Title => m_subject?.Title ?? "";

    private TooltipGenericScreen Screen => m_screenManager.GetScreen<TooltipGenericScreen>();

    public void SetInfo(ITooltipSubject subject) => m_subject = subject;

    public void SetInfo(string title, string description, bool localized = false) =>
        SetInfo(localized ? new CustomData(m_i18N.Get(title), m_i18N.Get(description)) : new(title, description));

    public void SetInfo(FeatureUnlockReward feature) =>
        SetInfo($"reward.name.{feature.FeatureKey}", $"reward.description.{feature.FeatureKey}", localized: true);

    public void ClearTooltip() => m_subject = null;

    public void OnPointerDown(PointerEvent pointer) => PointerDown();

    public void OnPointerUp(PointerEvent pointer) => PointerUp();

    public void PointerDown()
    {
        if (m_subject is null)
            return;
        var data = new TooltipGenericData(
            Node.CenterOnWorld(),
            m_subject,
            Node,
            OverrideOffset,
            ItemContainer,
            CanFollowItem
        );
        Screen.Show(m_controllerFactory.Create(data));
    }

    public void PointerUp()
    {
        if (m_subject is not null)
            HideTooltip();
    }

    public void HideTooltip() => Screen.Hide();

    /// <summary>Plays a clip of the node's animator; the node is put back when the shower is disabled.</summary>
    public void AnimateShelveItem(string animation)
    {
        m_restingPose ??= (Node.LocalPosition, Node.LocalRotation);
        if (Node.Find<Animator>() is { IsActiveAndEnabled: true } animator)
            animator.SetTrigger(animation);
    }

    protected override void OnDisable()
    {
        ClearTooltip();
        if (m_restingPose is { } pose)
            (Node.LocalPosition, Node.LocalRotation) = pose;
    }

    public sealed record CustomData(string Title, string Description) : ITooltipSubject;
}
