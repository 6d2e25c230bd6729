using Solmira.Common.UI.Dragging;
using Solmira.Common.UI.Placing;

namespace Solmira.Common.UI.Tooltips;

/// <summary>
/// A bubble with a title and a description at the element that is being held, on the side where it covers less.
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

    /// <summary>Which way from the element, and how far slid along that edge, from -1 to 1; the best first.</summary>
    private static readonly (Vector2 Way, float Along)[] s_aboveOrBelow =
    [
        .. from along in new[] { 0, 0.5f, -0.5f, 1, -1 }
        from way in new[] { Vector2.UnitY, -Vector2.UnitY }
        select (way, along),
    ];
    private static readonly (Vector2 Way, float Along)[] s_beside = [(-Vector2.UnitX, 0), (Vector2.UnitX, 0)];

    internal required Label m_titleText;
    internal required Label m_descriptionText;

    /// <summary>The tip of the bubble's arrow.</summary>
    internal required Node m_screenContainer;
    internal required Node m_bubble;
    internal required Node m_arrow;

    [Inject]
    private readonly FreeSpots m_freeSpots = null!;

    private TooltipGenericData m_data = null!;

    private (Vector2 Way, float Along) m_stand = s_aboveOrBelow[0];
    private bool m_followingEnabled;

    public bool IsAskedFor => !m_data.ComesByHover;

    public Vector2 GetUIPosition(Vector2 screenPoint) => Node.ToLocal(screenPoint);

    public Vector2 GetOffset() => OffsetTo(m_stand.Way);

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
        (m_followingEnabled, m_stand) = (false, s_aboveOrBelow[0]);
        m_titleText.Text = Controller.Title;
        m_descriptionText.Text = Controller.Description;
        m_descriptionText.Node.AtMost(m_data.Stance == TooltipStance.WideAbove ? WIDE_TEXT : TEXT_WIDTH);
    }

    protected override void OnAfterShow()
    {
        PickSide();
        var tip = TipAt(m_stand.Way);
        m_screenContainer.AnchoredPosition = tip - m_stand.Way * Y_OFFSET;
        CanvasGroup.TweenAlpha(1, 0.3f).From(0).Ease(Ease.OutSine).Unscaled().For(m_screenContainer);
        m_screenContainer.TweenAnchoredPosition(tip, 0.35f).Ease(Ease.OutBack).Unscaled().OnComplete(SetFollowEnabled);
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
        m_data = m_data with { ItemPosition = m_data.ItemTransform.CenterOnWorld() };
        m_screenContainer.AnchoredPosition = TipAt(m_stand.Way);
        m_bubble.AnchoredPosition = BubbleAt(m_stand);
        if (IsOutOfArea())
            Hide();
    }

    /// <summary>Whether the element has scrolled out of its list.</summary>
    private bool IsOutOfArea() => m_data.ItemContainer?.WorldRect.Overlaps(m_data.ItemTransform.WorldRect) == false;

    private void PickSide()
    {
        var owner = FreeSpots.OnScreen(m_data.ItemTransform);
        var stands = m_data.Stance switch
        {
            TooltipStance.WideAbove => s_aboveOrBelow.AsSpan(0, 1),
            TooltipStance.Sliding => s_aboveOrBelow,
            TooltipStance.Beside => s_beside,
            _ => s_aboveOrBelow.AsSpan(0, 2),
        };
        Span<Rect> places = stackalloc Rect[stands.Length];
        for (var i = 0; i < places.Length; i++)
            places[i] = PlaceAt(stands[i]);
        m_stand = stands[m_freeSpots.Choose(m_bubble, owner, places)];
        m_bubble.AnchoredPosition = BubbleAt(m_stand);
        m_arrow.AnchoredPosition = m_stand.Way * ARROW_HEIGHT;
        m_arrow.LocalRotation = m_stand.Way.X == 0 ? 90 - 90 * m_stand.Way.Y : -90 * m_stand.Way.X;
    }

    /// <summary>What the bubble will cover of the screen once it has risen, or sunk.</summary>
    private Rect PlaceAt((Vector2 Way, float Along) stand) =>
        Rect.Around(TipAt(stand.Way) + BubbleAt(stand), m_bubble.Size).Transform(Node.WorldMatrix);

    // Short of room, the arrow reaches over the element, so that the bubble keeps clear of the window's edge.
    private Vector2 TipAt(Vector2 way)
    {
        var tip = GetUIPosition(m_data.ItemPosition) + OffsetTo(way);
        var reach = Node.Size / 2 - m_bubble.Size - new Vector2(EDGE_MARGIN + ARROW_HEIGHT);
        return tip - way * MathF.Max(0, Vector2.Dot(tip, way) - Vector2.Dot(reach, Vector2.Abs(way)));
    }

    private Vector2 OffsetTo(Vector2 way) =>
        way.X != 0 ? way * FreeSpots.OnScreen(m_data.ItemTransform).Width / 2 / Node.WorldScale
        : m_data.Offset == Vector2.Zero ? way * Y_OFFSET
        : m_data.Offset * new Vector2(1, way.Y);

    // From the tip. The bubble slides along its arrow, which stays on the element, and near an edge it has to.
    private Vector2 BubbleAt((Vector2 Way, float Along) stand)
    {
        var (tip, half) = (TipAt(stand.Way), m_bubble.Size / 2);
        var reach = Node.Size / 2 - half - new Vector2(EDGE_MARGIN);
        var slid = Vector2.Clamp(tip + stand.Along * (half - new Vector2(ARROW_INSET)), -reach, reach) - tip;
        return slid * (Vector2.One - Vector2.Abs(stand.Way)) + stand.Way * (half + new Vector2(ARROW_HEIGHT));
    }

    private void DisableToolTipByHidingScreen(OnScreenAfterHideSignal signal)
    {
        if (signal.Screen is not TooltipGenericScreen)
            Hide();
    }
}
