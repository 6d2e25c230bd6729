using Solmira.Resort.UI.Tooltips;

namespace Solmira.Resort.UI.Prices;

/// <summary>
/// Guards a button that spends gems or gives something up: the first tap opens a bubble, the second does it, a tap elsewhere
/// closes it.
/// </summary>
internal sealed class TooltipConfirmSpendHC : Component, IDismissible
{
    private const float OPEN_SECONDS = 0.12f;
    private const float CLOSE_SECONDS = 0.08f;

    /// <summary>The rim of shadow around a button's face, on which the bubble may lie.</summary>
    private const float RIM = 16;

    internal required Node m_tooltipContainer;
    internal required BubblePoint m_point;
    internal required EasyTweenFadeComponent m_fadeComponent;

    /// <summary>Pulses for as long as it is active.</summary>
    internal required Node m_highlightButtonAnim;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    private bool m_isAnimating;
    private bool m_isClicked;

    public bool IsShown { get; private set; }

    bool IDismissible.CanBeDismissed => IsShown && IsActiveAndEnabled;

    /// <summary>Covers the button that it is added to.</summary>
    /// <param name="question">The key of what the bubble says.</param>
    public static Node Template(out TooltipConfirmSpendHC confirm, string question = "tooltip.confirm_spend")
    {
        var bubble = Kit.Bubble(Kit.Text(Theme.Subheading, question), BubblePoint.Template(out var point))
            .Pinned(Anchor.Center)
            .Hidden();
        var fade = new EasyTweenFadeComponent
        {
            IsPlayOnAwake = false,
            Data = new()
            {
                Base = new() { Duration = CLOSE_SECONDS, UnscaledTime = true },
            },
        };

        // The fade lies above the bubble, since it must also end while that is hidden.
        var holder = new Node("Holder")
            .With(new Canvas { OverrideSorting = true, SortingLayer = SortingLayers.TOOLTIP }, new CanvasGroup(), fade)
            .Add(bubble);
        var highlight = Kit.Highlight().Fill(-6).Pulsing(1.05f, 0.35f).Hidden();
        confirm = new TooltipConfirmSpendHC
        {
            m_tooltipContainer = bubble,
            m_point = point,
            m_fadeComponent = fade,
            m_highlightButtonAnim = highlight,
        };
        return new Node("ConfirmSpend").Fill().With(confirm).Add(highlight, holder);
    }

    /// <param name="needsAsking">Otherwise the first tap does it.</param>
    public void Guard(bool needsAsking, Action callback)
    {
        if (needsAsking)
            ShowTooltip(callback);
        else
            callback();
    }

    /// <param name="callback">What is guarded; it runs on the second tap.</param>
    public void ShowTooltip(Action? callback)
    {
        if (m_isAnimating)
            return;
        if (IsShown)
        {
            callback?.Invoke();
            DoHideAnimation();
            return;
        }
        m_isAnimating = IsShown = m_isClicked = true;
        m_screenManager.NoteDismissible(this);
        Node.Parent!.AppearAnew(); // The button, which now means what the bubble asks.
        m_fadeComponent.Node.Get<CanvasGroup>().Alpha = 1;
        m_tooltipContainer.SetActive(true);
        Layout.Rebuild(m_tooltipContainer);
        m_point.StandBy(Node, RIM, Anchor.Bottom, Anchor.Top, Anchor.Right, Anchor.Left);
        m_tooltipContainer
            .TweenScale(1, OPEN_SECONDS)
            .From(0.5f)
            .Ease(Ease.OutBack)
            .Unscaled()
            .OnComplete(OnCompleteAnimation);
    }

    void IDismissible.Dismiss() => DoHideAnimation();

    /// <summary>Does nothing in the frame of the tap that opened the bubble.</summary>
    public void DoHideAnimation()
    {
        if (m_isClicked || !IsActiveAndEnabled)
            return;
        StopHighlightAnimation();
        (m_isAnimating, IsShown) = (true, false);
        m_tooltipContainer.KillTweens();
        m_fadeComponent.Animate();
    }

    public void StopHighlightAnimation() => m_highlightButtonAnim.SetActive(false);

    public void OnCompleteAnimation()
    {
        m_isAnimating = false;
        m_tooltipContainer.SetActive(IsShown);
        m_highlightButtonAnim.SetActive(IsShown);
    }

    protected override void OnCreate() => m_fadeComponent.Completed += OnCompleteAnimation;

    protected override void OnEnable()
    {
        IsShown = m_isClicked = false;
        OnCompleteAnimation();
    }

    protected override void OnUpdate()
    {
        if (Pointer.WentUp)
            DoHideAnimation();
    }

    protected override void OnLateUpdate() => m_isClicked = false;
}
