using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Resort.Levels.Celebrations;

internal sealed record LevelUpScreenBaseController(int Level, List<Reward> Rewards) : IScreenController;

/// <summary>A screen with a row of cells for what a level unlocks and pays. Its cells are reused.</summary>
internal abstract class LevelUpScreenBase : UIScreen<LevelUpScreenBaseController>
{
    internal required ScrollView m_scrollView;

    [Inject]
    private readonly Container m_container = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly FeatureManager m_featureManager = null!;

    [Inject]
    private readonly IJobUnlocks m_jobs = null!;

    [Inject]
    private readonly ICargoShipUnlocks m_cargoShips = null!;

    private readonly List<LevelUpRewardView> m_rewardViews = [];
    private readonly Stack<LevelUpRewardView> m_rewardViewsPooling = [];

    protected override void OnBeforeShow() => OnRefresh();

    protected override void OnRefresh()
    {
        ClearRewardViews();
        LoadRewardViews();
    }

    protected abstract void LoadRewardViews();

    protected void LoadRewards()
    {
        foreach (var reward in Controller.Rewards.Where(m_featureManager.IsWorthShowing))
            GetRewardView().Construct(reward);
    }

    protected void LoadUnlockedShopItemsByPlayerLevel() =>
        CreateRewardViews(m_shopItemManager.GetShopItemUnlockedByPlayerLevel(Controller.Level));

    protected void LoadUnlockedShopItemsByResortLevel() =>
        CreateRewardViews(m_shopItemManager.GetShopItemUnlockedByResortLevel(Controller.Level));

    protected void LoadUnlockedJobs(bool isResortLevel) =>
        CreateRewardViews(m_jobs.GetJobsUnlocked(Controller.Level, isResortLevel));

    protected void LoadUnlockedCargoShip() => CreateRewardViews(m_cargoShips.GetCargoShipUnlocked(Controller.Level));

    protected void LoadUnlockedNeighborhoods() =>
        CreateRewardViews(m_neighborhoodManager.GetNeighborhoodUnlocked(Controller.Level));

    protected IEnumerator<Wait> DelayMoveScroll()
    {
        yield return Wait.Frame;
        m_scrollView.ScrollToStart();
    }

    private void CreateRewardViews(List<RewardViewData> entries)
    {
        foreach (var entry in entries)
            GetRewardView().Construct(entry);
    }

    // From the last to the first, so that the pool hands them out again in the row's order.
    private void ClearRewardViews()
    {
        foreach (var view in Enumerable.Reverse(m_rewardViews))
        {
            view.Node.SetActive(false);
            m_rewardViewsPooling.Push(view);
        }
        m_rewardViews.Clear();
    }

    private LevelUpRewardView GetRewardView()
    {
        if (!m_rewardViewsPooling.TryPop(out var view))
            view = m_container.Instantiate<LevelUpRewardView>(
                LevelUpRewardView.Template().Entering(3 + m_rewardViews.Count),
                m_scrollView.Content
            );
        m_rewardViews.Add(view);
        view.Node.SetActive(true);
        return view;
    }
}
