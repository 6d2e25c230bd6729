using Solmira.Common.UI.Dragging;
using Solmira.Common.UI.Placing;

namespace Solmira.Common.UI.Tooltips;

/// <summary>
/// A bubble with a title and a description, above the element that is being held, or below it where that covers less.
/// </summary>
internal sealed partial class TooltipGenericScreen
    : UIScreen<TooltipGenericScreenController>,
        IOpensOverDrag,
        IPointerTip
{
    private const float Y_OFFSET = 50;
    private const float EDGE_MARGIN = 16;

    /// <summary>How near to a corner the arrow may come.</summary>
    private const float ARROW_INSET = 44;

    /// <summary>Above the element or below it, and how far slid along that edge, from -1 to 1; the best first.</summary>
    private static readonly (int Side, float Along)[] s_stands =
    [
        .. from along in new[] { 0, 0.5f, -0.5f, 1, -1 } from side in new[] { 1, -1 } select (side, along),
    ];

    internal required Label m_titleText;
    internal required Label m_descriptionText;

    /// <summary>The tip of the bubble's arrow.</summary>
    internal required Node m_screenContainer;
    internal required Node m_bubble;
    internal required Node m_arrow;

    [Inject]
    private readonly FreeSpots m_freeSpots = null!;

    private TooltipGenericData m_data = null!;

    /// <summary>1 above the element, -1 below it.</summary>
    private int m_side = 1;
    private bool m_followingEnabled;

    public Vector2 GetUIPosition(Vector2 screenPoint) => Node.ToLocal(screenPoint);

    public Vector2 GetOffset() =>
        (m_data.Offset == Vector2.Zero ? new Vector2(0, Y_OFFSET) : m_data.Offset) * new Vector2(1, m_side);

    protected override void OnInit()
    {
        Listen<OnScreenAfterHideSignal>(DisableToolTipByHidingScreen);
        Listen<OnScreenBeforeShowSignal>(signal =>
        {
            if (signal.Screen is not IOpensOverDrag)
                Hide();
        });
    }

    protected override void OnBeforeShow()
    {
        m_data = Controller.Data;
        (m_followingEnabled, m_side) = (false, 1);
        m_titleText.Text = Controller.Title;
        m_descriptionText.Text = Controller.Description;
        m_descriptionText.Node.AtMost(m_data.Stance == TooltipStance.WideAbove ? WIDE_TEXT : TEXT_WIDTH);
        m_screenContainer.AnchoredPosition = GetUIPosition(m_data.ItemPosition) + GetOffset() with { Y = 0 };
    }

    protected override void OnAfterShow()
    {
        PickSide();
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

    private void PickSide()
    {
        var owner = FreeSpots.OnScreen(m_data.ItemTransform);
        var choices = m_data.Stance switch
        {
            TooltipStance.WideAbove => 1,
            TooltipStance.Sliding => s_stands.Length,
            _ => 2,
        };
        Span<Rect> places = stackalloc Rect[choices];
        for (var i = 0; i < places.Length; i++)
            places[i] = PlaceAt(s_stands[i]);
        var stand = s_stands[m_freeSpots.Choose(m_bubble, owner, places)];
        m_side = stand.Side;
        m_bubble.AnchoredPosition = BubbleAt(stand);
        m_arrow.AnchoredPosition = new Vector2(0, m_side * ARROW_HEIGHT);
        m_arrow.LocalRotation = m_side > 0 ? 0 : 180;
    }

    /// <summary>What the bubble will cover of the screen once it has risen, or sunk.</summary>
    private Rect PlaceAt((int Side, float Along) stand)
    {
        var tip = m_screenContainer.AnchoredPosition + new Vector2(0, stand.Side * MathF.Abs(GetOffset().Y));
        return Rect.Around(tip + BubbleAt(stand), m_bubble.Size).Transform(Node.WorldMatrix);
    }

    // From the tip. The bubble slides along its arrow, which stays on the element, and near an edge it has to.
    private Vector2 BubbleAt((int Side, float Along) stand)
    {
        var (tip, reach) = (m_screenContainer.AnchoredPosition.X, (Node.Size.X - m_bubble.Size.X) / 2 - EDGE_MARGIN);
        var slide = stand.Along * (m_bubble.Size.X / 2 - ARROW_INSET);
        return new(Math.Clamp(tip + slide, -reach, reach) - tip, stand.Side * (ARROW_HEIGHT + m_bubble.Size.Y / 2));
    }

    private void DisableToolTipByHidingScreen(OnScreenAfterHideSignal signal)
    {
        if (signal.Screen is not TooltipGenericScreen)
            Hide();
    }
}
