using Solmira.Common.UI.Dragging;

namespace Solmira.Common.UI.Tooltips;

/// <summary>A bubble with a title and a description, above the element that is being held.</summary>
internal sealed partial class TooltipGenericScreen : UIScreen<TooltipGenericScreenController>, IOpensOverDrag
{
    private const float Y_OFFSET = 50;
    private const float EDGE_MARGIN = 16;

    internal required Label m_titleText;
    internal required Label m_descriptionText;

    /// <summary>The tip of the bubble's arrow.</summary>
    internal required Node m_screenContainer;
    internal required Node m_bubble;

    private TooltipGenericData m_data = null!;
    private bool m_followingEnabled;

    public Vector2 GetUIPosition(Vector2 screenPoint) => Node.ToLocal(screenPoint);

    public Vector2 GetOffset() => m_data.Offset == Vector2.Zero ? new Vector2(0, Y_OFFSET) : m_data.Offset;

    protected override void OnInit() => Listen<OnScreenAfterHideSignal>(DisableToolTipByHidingScreen);

    protected override void OnBeforeShow()
    {
        m_data = Controller.Data;
        m_followingEnabled = false;
        m_titleText.Text = Controller.Title;
        m_descriptionText.Text = Controller.Description;
        m_screenContainer.AnchoredPosition = GetUIPosition(m_data.ItemPosition) + GetOffset() with { Y = 0 };
    }

    protected override void OnAfterShow()
    {
        KeepBubbleOnScreen();
        CanvasGroup.TweenAlpha(1, 0.3f).From(0).Ease(Ease.OutSine).Unscaled().For(m_screenContainer);
        m_screenContainer
            .TweenAnchoredY(m_screenContainer.AnchoredPosition.Y + GetOffset().Y, 0.35f)
            .Ease(Ease.OutBack)
            .Unscaled()
            .OnComplete(SetFollowEnabled);
    }

    protected override void OnAfterHide() => m_screenContainer.KillTweens();

    protected override void OnUpdate()
    {
        if (m_data.CanFollowItem && m_followingEnabled && m_data.ItemTransform.Exists())
            FollowItem();
    }

    protected override void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus)
            Hide();
    }

    private void SetFollowEnabled() => m_followingEnabled = true;

    private void FollowItem()
    {
        m_screenContainer.AnchoredPosition = GetUIPosition(m_data.ItemTransform.CenterOnWorld()) + GetOffset();
        if (IsOutOfArea())
            Hide();
    }

    /// <summary>Whether the element has scrolled out over the top of its list.</summary>
    private bool IsOutOfArea() =>
        m_data.ItemContainer is { } list
        && GetUIPosition(m_data.ItemTransform.Position).Y
            > GetUIPosition(list.Position).Y + list.Size.Y * (list.Pivot.Y > 0.45f ? 0.5f : 1);

    // Near an edge the bubble slides along its arrow, which stays on the element.
    private void KeepBubbleOnScreen()
    {
        var (tip, reach) = (m_screenContainer.AnchoredPosition.X, (Node.Size.X - m_bubble.Size.X) / 2 - EDGE_MARGIN);
        m_bubble.AnchoredPosition = m_bubble.AnchoredPosition with { X = Math.Clamp(tip, -reach, reach) - tip };
    }

    private void DisableToolTipByHidingScreen(OnScreenAfterHideSignal signal)
    {
        if (signal.Screen is not TooltipGenericScreen)
            Hide();
    }
}
