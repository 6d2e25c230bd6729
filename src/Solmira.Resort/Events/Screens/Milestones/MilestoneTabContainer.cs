using Solmira.Resort.Economy.Events;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Events.Screens.Milestones;

internal sealed class MilestoneTabController(IEventModule module)
    : IEventScreenModuleTabController<MilestonesEventModule>
{
    public MilestonesEventModule EventModule { get; } = (MilestonesEventModule)module;
}

/// <summary>The prizes of an event, hung in a row over a bar that shows how far the player has come.</summary>
internal sealed partial class MilestoneTabContainer
    : EventScreenModuleTab<MilestonesEventModule, MilestoneTabController>
{
    private const float SCROLL_SECONDS = 0.333f;

    internal required CellList<MilestoneView> m_milestoneItemContainer;
    internal required TokenCounter m_progress;
    internal required TokenCounter m_upperProgress;
    internal required ProgressBar m_progressSlider;
    internal required EventScreenRewardPreview m_eventScreenRewardPreview;
    internal required ScrollView m_scrollRect;
    internal required EventScreenHelpView m_eventScreenHelpView;
    internal required Button m_helpButton;

    [Inject]
    private readonly I18N m_i18N = null!;

    private List<MilestoneView> m_milestonesViews = [];
    private Tween? m_runningTween;
    private bool m_isBarStale;

    private List<MilestonesGroup> Groups => Module.MilestonesGroups;

    public override void SetEnabled(
        IEventScreenController screenController,
        IEventScreenModuleTabController tabController
    )
    {
        base.SetEnabled(screenController, tabController);
        m_milestoneItemContainer.Show(
            Groups.Index(),
            (card, one) => card.SetMilestoneView(Module, one.Item, one.Index == Groups.Count - 1, one.Index)
        );
        m_milestonesViews = [.. m_milestoneItemContainer.Shown];
        m_eventScreenRewardPreview.SetupItems(this, m_milestonesViews.LastOrDefault());
        m_progress.Show(Module.EventItem, Module.Progress, screenController.Event.Data.TextStyle);
        m_upperProgress.Show(Module.EventItem, Module.Progress, screenController.Event.Data.TextStyle);
        m_eventScreenHelpView.SetInfoText(m_i18N.HelpOf(Module, "title"), m_i18N.HelpOf(Module, "description"));
        m_isBarStale = true;
    }

    public override void SetDisabled()
    {
        base.SetDisabled();
        m_runningTween?.Kill();
        m_milestoneItemContainer.Clear();
    }

    public bool IsMilestoneCompleted(MilestonesGroup group) => Module.Progress >= group.TargetQuantity;

    /// <summary>The bar ends under the last card. Between the labels of two cards it fills evenly from target to target.</summary>
    public void CalculateProgressSliderValues()
    {
        var reached = Groups.Count(IsMilestoneCompleted);
        var length = PositionOf(Groups.Count - 1);
        m_progressSlider.Node.Wide(length);
        if (reached == Groups.Count)
            m_progressSlider.Jump(reached > 0 ? 1 : 0);
        else
        {
            var passed = reached > 0 ? Groups[reached - 1].TargetQuantity : 0;
            var share = (float)(Module.Progress - passed) / (Groups[reached].TargetQuantity - passed);
            var start = reached > 0 ? PositionOf(reached - 1) + m_milestonesViews[reached - 1].LabelWidth / 2 : 0;
            var end = PositionOf(reached) - m_milestonesViews[reached].LabelWidth / 2;
            m_progressSlider.Jump(MathX.Lerp(start, end, share) / length);
        }
        ScrollToItem(GetNextNotCompletedMilestone(Module.Progress));
    }

    /// <summary>The first card again when all are reached.</summary>
    public MilestoneView? GetNextNotCompletedMilestone(float progressValue) =>
        m_milestonesViews.Find(card => card.MilestoneGroup.TargetQuantity > progressValue)
        ?? m_milestonesViews.FirstOrDefault();

    /// <param name="target">None for the start.</param>
    public void ScrollToItem(MilestoneView? target)
    {
        m_runningTween?.Kill();
        m_runningTween = Tween
            .Value(
                m_scrollRect.NormalizedPosition,
                GetNormalizedPositionForTarget(target),
                SCROLL_SECONDS,
                position => m_scrollRect.NormalizedPosition = position
            )
            .Ease(Ease.InOutCirc)
            .Unscaled()
            .For(this);
    }

    public float GetNormalizedPositionForTarget(MilestoneView? target) =>
        (target is null ? 0 : m_milestonesViews.IndexOf(target)) switch
        {
            <= 0 => 0,
            var index when index == m_milestonesViews.Count - 1 => 1,
            var index => EventScreenHelpView.WIDTH / m_scrollRect.Content.Size.X
                + Enumerable.Range(0, index + 1).Sum(GetGroupSize),
        };

    /// <summary>A card's share of the strip's width.</summary>
    public float GetGroupSize(int index) =>
        m_milestonesViews[index].RewardsContainer.Size.X / m_scrollRect.Content.Size.X;

    protected override void OnCreate() => m_helpButton.Clicked += () => ScrollToItem(null);

    protected override void OnLateUpdate()
    {
        if (!m_isBarStale)
            return;
        m_isBarStale = false;
        Layout.Rebuild(m_scrollRect.Node);
        CalculateProgressSliderValues();
    }

    /// <summary>From the start of the bar to the middle of a card; 0 for the one before the first.</summary>
    private float PositionOf(int index) =>
        index < 0
            ? 0
            : m_milestonesViews.Take(index).Sum(card => card.Node.Size.X) + m_milestonesViews[index].Node.Size.X / 2;
}
