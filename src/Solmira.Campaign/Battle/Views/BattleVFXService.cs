using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Views;

/// <summary>Shows effect views on units and cells, from a pool that lasts one round.</summary>
internal sealed class BattleVFXService : IInitializable
{
    /// <summary>What is left of a large view once the next has begun. Two in full would bury the fight.</summary>
    private const float STRENGTH_BEHIND_ANOTHER = 0.4f;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly Container m_instantiator = null!;

    [Inject]
    private readonly BattleGridService m_gridService = null!;

    private readonly List<VFXView> m_feedbackViewList = [];

    public void Initialize()
    {
        m_assetService.StartWarmingForLabel(VFXAssets.LABEL);
    }

    /// <param name="feedbackKey">A key without a view of its own shows nothing.</param>
    /// <param name="battleUnit">Whom it is shown on.</param>
    /// <param name="value">The number of the view's floating text, if it has one.</param>
    /// <param name="stats">What that number is of.</param>
    /// <param name="attackSpeed">The speed of the view's timeline; 0 for its own.</param>
    /// <param name="unscaledTime">Whether it plays in real time.</param>
    public VFXView? ShowFeedback(
        string feedbackKey,
        BattleUnit battleUnit,
        float value,
        Stats stats,
        float attackSpeed,
        bool unscaledTime
    )
    {
        var (anchor, sortValue) = AnchorOf(battleUnit);
        var view = GetFeedbackView(feedbackKey, anchor);
        GiveWayTo(view);
        view?.ShowFeedback(battleUnit, anchor, feedbackKey, sortValue, attackSpeed, unscaledTime, value, stats);
        return view;
    }

    public VFXView? ShowFeedback(
        string feedbackKey,
        BattleGridNode node,
        float attackSpeed,
        bool unscaledTime,
        float value,
        Stats stats
    )
    {
        var view = GetFeedbackView(feedbackKey, node.Node);
        GiveWayTo(view);
        view?.ShowFeedback(null, node.Node, feedbackKey, node.NodeSortOrder, attackSpeed, unscaledTime, value, stats);
        return view;
    }

    public void ShowExistingFeedback(
        VFXView feedback,
        BattleUnit battleUnit,
        float value,
        Stats stats,
        float attackSpeed,
        bool unscaledTime
    )
    {
        var (anchor, sortValue) = AnchorOf(battleUnit);
        var key = feedback.FeedbackKey;
        feedback.ShowFeedback(battleUnit, anchor, key, sortValue, attackSpeed, unscaledTime, value, stats);
    }

    /// <summary>A free view of the key, or else a new one under the parent.</summary>
    public VFXView? GetFeedbackView(string feedbackKey, Node parent)
    {
        foreach (var pooled in m_feedbackViewList)
            if (pooled.Exists() && !pooled.IsVFXRunning && pooled.FeedbackKey == feedbackKey)
                return pooled;

        if (m_assetService.GetFeedbackView(feedbackKey) is not { } template)
            return null;
        var view = m_instantiator.Instantiate<VFXView>(template(), parent);
        m_feedbackViewList.Add(view);
        return view;
    }

    public void ClearViews()
    {
        ClearNullViews();
        foreach (var view in m_feedbackViewList)
            view.DestroyView();
        m_feedbackViewList.Clear();
    }

    /// <summary>Forgets the views that were destroyed with the unit they hung on.</summary>
    public void ClearNullViews() => m_feedbackViewList.RemoveAll(static view => !view.Exists());

    private void GiveWayTo(VFXView? latest)
    {
        if (latest is not { IsLarge: true })
            return;
        foreach (var other in m_feedbackViewList)
            if (other.Exists() && other is { IsLarge: true, IsVFXRunning: true })
                other.SetStrength(STRENGTH_BEHIND_ANOTHER);
        latest.SetStrength(1);
    }

    private (Node Anchor, int SortValue) AnchorOf(BattleUnit unit) =>
        m_gridService.GetNodeOrDeathNodeByUnit(unit) is { } cell
            ? (cell.Node, cell.NodeSortOrder)
            : (unit.Node, unit.BattleUnitView.MeshRenderer.SortingOrder);
}
