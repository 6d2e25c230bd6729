using Solmira.Resort.Shop.Offers;
using Solmira.Resort.UI;

namespace Solmira.Resort.Shop.Chains;

internal sealed record ChainOfferScreenController(ChainOffer ChainOffer, ChainOfferData ChainOfferData)
    : IScreenController;

/// <summary>A jetty along which an offer's steps stand in a row.</summary>
internal sealed class ChainOfferScreen : OfferScreen<ChainOfferScreenController>
{
    public const int SLOTS = 6;

    /// <summary>Five booths fill the jetty beside the host.</summary>
    private const float ROW_WIDTH = 1206;
    private const float SLOT_WIDTH = ROW_WIDTH / 5;
    private const float BOOTH_SCALE = SLOT_WIDTH / 276;

    /// <summary>What the host and the bubble take of the row's window. The booths slide away behind them.</summary>
    private const float HOST_WIDTH = 336;
    private const float SLIDE_SECONDS = 0.6f;

    internal required Label m_titleText;
    internal required Node m_row;
    internal required ScrollView m_scrollView;
    internal required List<ChainOfferStepView> m_chainOfferStepViews;
    internal required HostFigure m_host;

    public string Title =>
        m_i18N.GetOrDefault(
            $"screen.chain_offer.{Controller.ChainOfferData.Key}.title",
            m_i18N.GetOrDefault("screen.chain_offer.title", "Chain Offer")
        );

    protected override DateTime? EndDate => Controller.ChainOffer.EndDate;

    public static Node Template()
    {
        var slots = Enumerable
            .Range(0, SLOTS)
            .Select(_ => Kit.Stack(ChainOfferStepView.Template().Scaled(BOOTH_SCALE)).Wide(SLOT_WIDTH));
        var row = Kit.Row([.. slots]).Gap(0).Justified(Align.Start);
        var jetty = Kit.Stack(
            Kit.Picture(ART + "jetty"),
            Kit.Scroll(Axis.Horizontal, out var scroll, row, hasScrollbar: false)
                .Named("Steps")
                .Sized(ROW_WIDTH + HOST_WIDTH, 580)
                .Pinned(Anchor.Center, 169 - HOST_WIDTH / 2, -118),
            ResortKit.Host("starling", out var host, 420).Pinned(Anchor.Center, -630, -150),
            Kit.Bubble(Kit.Body("screen.chain_offer.description"), Kit.BubbleArrow())
                .Wide(320)
                .Pinned(Anchor.Center, -610, 160),
            Timer(out var timer).Pinned(Anchor.Center, 0, -414),
            PretendNotice(0)
        );
        return ResortKit
            .Place(Kit.Title(out var title, ButtonStyle.Secondary), jetty, ResortKit.Purses())
            .With(
                new ChainOfferScreen
                {
                    m_titleText = title,
                    m_timerText = timer,
                    m_row = row,
                    m_scrollView = scroll,
                    m_chainOfferStepViews = row.FindAll<ChainOfferStepView>(includeInactive: true),
                    m_host = host,
                }
            );
    }

    /// <summary>A step's card index can only move it further right.</summary>
    public void RefreshSteps()
    {
        DeactivateItems(0, m_chainOfferStepViews);
        var slot = -1;
        foreach (var step in Controller.ChainOfferData.ChainOfferStepDatas)
        {
            slot = Math.Max(slot + 1, step.CardIndex - 1);
            if (slot >= SLOTS)
            {
                Log.Error($"Chain Offer Step {step.Key} lies beyond the screen's {SLOTS} slots!");
                return;
            }
            m_chainOfferStepViews[slot].SetChainOfferStep(step);
        }
    }

    /// <summary>The row scrolls no further than its last card.</summary>
    public void UpdateScrollLimit()
    {
        var emptySlots = SLOTS - 1 - m_chainOfferStepViews.FindLastIndex(card => card.Node.IsActiveSelf);
        m_row.Padded(new Edges(Left: HOST_WIDTH, Right: -emptySlots * SLOT_WIDTH));
        m_scrollView.ScrollToStart();
    }

    protected override void OnInit()
    {
        m_signalBus.Subscribe<OnChainOfferStartedSignal>(signal => HideIfShowing(signal.ChainOffer));
        m_signalBus.Subscribe<OnChainOfferFinishedSignal>(signal => HideIfShowing(signal.ChainOffer));
        m_signalBus.Subscribe<OnChainOfferStepBoughtSignal>(OnStepBought);
    }

    protected override void OnBeforeShow()
    {
        m_titleText.Text = Title;
        RefreshSteps();
        UpdateScrollLimit();
    }

    protected override void OnAfterShow() => SlideToOpenStep();

    protected override string WordTimeLeft(string time) =>
        m_i18N.GetOrDefault("screen.chain_offer.timer_format", "ENDS IN {0}", time);

    private bool IsShowing(ChainOffer offer) => IsShown() && offer.Key == Controller.ChainOffer.Key;

    private void HideIfShowing(ChainOffer offer)
    {
        if (IsShowing(offer))
            Hide();
    }

    private void OnStepBought(OnChainOfferStepBoughtSignal signal)
    {
        if (!IsShowing(signal.ChainOffer))
            return;
        m_host.Cheer();
        foreach (var card in m_chainOfferStepViews.Where(card => card.Node.IsActiveSelf))
            card.UpdateStepState(shouldTriggerAnimation: true);
        SlideToOpenStep();
    }

    /// <summary>The steps to come stay in view beside the one that is open, as far as the row goes.</summary>
    private void SlideToOpenStep()
    {
        var steps = m_chainOfferStepViews.FindAll(card => card.Node.IsActiveSelf);
        var open = steps.FindIndex(card => card.CurrentStepState == ChainOfferStepView.StepState.Available);
        if (open <= 0)
            return;
        Tween
            .Value(
                m_scrollView.NormalizedPosition,
                open / (steps.Count - 1f),
                SLIDE_SECONDS,
                share => m_scrollView.NormalizedPosition = share
            )
            .Ease(Ease.InOutCubic)
            .For(this);
    }
}
