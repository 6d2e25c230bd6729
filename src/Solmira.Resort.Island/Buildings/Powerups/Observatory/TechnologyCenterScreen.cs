using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Buildings.Powerups.Observatory;

/// <summary>Professor Quill's observatory: a drawer for each building with power-ups, and a desk at which they are bought.</summary>
internal sealed partial class TechnologyCenterScreen : UIScreen<TechnologyCenterScreenController>
{
    private const float ROW_SPACING = 6;

    internal required ScrollView m_scrollRect;
    internal required Node m_nonBuildingsFeedbackText;
    internal required Image m_blueprintImageContainer;

    [Inject]
    private readonly BuildingPowerupUpgradeService m_upgradeService = null!;

    [Inject]
    private readonly TechnologyCenterScrollController m_scrollController = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    /// <summary>Every row made so far, oldest first.</summary>
    private readonly OrderedDictionary<string, TechnologyCenterUpgradeBuildView> m_technologyCenterUpgradeBuildViews =
    [];

    private TechnologyCenterUpgradeBuildView? m_viewToSlide;

    public required BuildingUpgradeController SelectedBuildingContainer { get; init; }

    /// <summary>The rows of this showing, from the top.</summary>
    public List<TechnologyCenterUpgradeBuildView> UpgradeBuildViews { get; private set; } = [];

    /// <summary>To be called right after <c>Show</c>: the list slides to that row once the screen is open.</summary>
    public void OpenWithScrollSlide(IBuildingModel model, int lane, string? laneKey = null)
    {
        var key = laneKey ?? BuildingPowerupManager.GetPowerupBuildingKey(model.Key, lane);
        m_viewToSlide = UpgradeBuildViews.Find(row => row.Info.Key == key);
    }

    public void SelectBuildingToUpgrade(TechnologyCenterUpgradeBuildView selected)
    {
        SelectedBuildingContainer.Node.SetActive(true);
        SelectedBuildingContainer.Setup(selected.Info, selected.CurrentBuildingSprite, this, select: true);
        UpgradeBuildViews.ForEach(row => row.SelectView(row == selected));
    }

    public void UpgradeBuilding(TechnologyCenterUpgradeBuildViewInfo info, PowerupType type, bool forced)
    {
        m_upgradeService.Upgrade(info.BuildingModel, type, info.Lane, forced);
        RefreshCurrentBuildingInfos(info);
    }

    public string GetBuildingName(TechnologyCenterUpgradeBuildViewInfo info) =>
        m_upgradeService.GetBuildingLocalizationName(
            info.Key,
            info.BuildingModel,
            BuildingPowerupUpgradeService.LaneInKey(info.Key)
        );

    /// <param name="current">The worth of the bought steps; otherwise that of the next, or "Max".</param>
    public string GetUpgradeText(TechnologyCenterUpgradeBuildViewInfo info, PowerupType type, bool current) =>
        !current && m_upgradeService.IsPowerupOnMaxLevel(info.BuildingModel, type, info.Lane)
            ? m_i18N.Get("word.max")
            : m_i18N.Get(
                $"screen.technology_center.{type.Key}_upgrade_value",
                m_upgradeService.GetPowerupMultiplier(info.BuildingModel, type, info.Lane, current)
            );

    protected override void OnInit()
    {
        m_blueprintImageContainer.Sprite = m_assetService.GetTHCBlueprintBackground();
        m_scrollRect.DragBegan += m_scrollController.Stop;
    }

    protected override void OnBeforeShow()
    {
        m_viewToSlide = null;
        PopulateBuildingsViewList();
        m_nonBuildingsFeedbackText.SetActive(UpgradeBuildViews is []);
    }

    protected override void OnAfterShow()
    {
        UpgradeBuildViews.ForEach(row => row.Node.SetActive(true));
        m_scrollRect.ScrollToStart();
        if (m_viewToSlide is { } target)
            m_scrollController.SlideToView(m_scrollRect, target.Node, ROW_SPACING, UpgradeBuildViews.IndexOf(target));
        if (
            UpgradeBuildViews.Prepend(m_viewToSlide).FirstOrDefault(row => row?.Info.IsUnbought == false) is
            { } selected
        )
            SelectBuildingToUpgrade(selected);
    }

    protected override void OnAfterHide()
    {
        DeactivateItems(0, UpgradeBuildViews);
        SelectedBuildingContainer.Node.SetActive(false);
    }

    /// <summary>What the player has comes first; the rest follows in the order in which it was first listed.</summary>
    private void PopulateBuildingsViewList()
    {
        var rows = Controller.GetRows().Select(SetUpRow).ToList();
        UpgradeBuildViews =
        [
            .. rows.Where(row => !row.Info.IsUnbought),
            .. m_technologyCenterUpgradeBuildViews.Values.Intersect(rows).Where(row => row.Info.IsUnbought),
        ];
        UpgradeBuildViews.ForEach(row => row.Node.MoveToFront());
    }

    private TechnologyCenterUpgradeBuildView SetUpRow(TechnologyCenterUpgradeBuildViewInfo info)
    {
        if (!m_technologyCenterUpgradeBuildViews.TryGetValue(info.Key, out var row))
        {
            row = m_scrollRect.Content.Spawn<TechnologyCenterUpgradeBuildView>(
                TechnologyCenterUpgradeBuildView.Template().Hidden()
            );
            m_technologyCenterUpgradeBuildViews.Add(info.Key, row);
        }
        row.Setup(info, this);
        return row;
    }

    private void RefreshCurrentBuildingInfos(TechnologyCenterUpgradeBuildViewInfo info)
    {
        var row = SetUpRow(info);
        row.PlayParticleEffect();
        SelectedBuildingContainer.Setup(info, row.CurrentBuildingSprite, this, select: false);
    }
}
