using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Buildings.Powerups.Observatory;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;

namespace Solmira.Resort.Buildings.Powerups;

/// <summary>
/// A cog with the overall power-up level of a building or lane: gold and glowing while a step can be bought, else blue,
/// and a dusty red while the player lacks that building or the observatory.
/// </summary>
internal sealed class BuildingLevelView : Component
{
    private const string TITLE = "screen.thc.level_badge.title";

    private static readonly Color s_red = new(1, 0, 0, 1);

    internal required Label m_levelText;
    internal required Image m_levelIcon;
    internal required Node m_glow;
    internal required Node m_dust;
    internal required Button? m_levelButton;
    internal required TooltipGenericShower? m_tooltip;

    [Inject]
    private readonly BuildingPowerupManager m_powerupManager = null!;

    [Inject]
    private readonly BuildingPowerupUpgradeService m_upgradeService = null!;

    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    [Inject]
    private readonly IBuildingPersistence m_buildingPersistence = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly TechnologyCenterScreenController.Factory m_technologyCenter = null!;

    private IBuildingModel? m_currentBuilding;
    private int m_currentLane = BuildingPowerupManager.NO_LANE;

    /// <param name="isButton">It then says what it counts, and a tap opens the observatory at its building.</param>
    /// <param name="isUpright">It says so below the cog, and not beside it.</param>
    public static Node Template(
        out BuildingLevelView view,
        float size = 96,
        bool isButton = false,
        bool isUpright = false
    )
    {
        Button? button = null;
        var cog = Kit.Stack(
            Kit.Icon(PowerupAssets.FOLDER + "glow", size * 1.6f).Pinned(Anchor.Center).Spinning(12).Out(out var glow),
            Kit.Icon(out var icon, size),
            Kit.Icon(PowerupAssets.FOLDER + "level-dust", size).Out(out var dust),
            Kit.Text(Theme.Number with { Size = size * 0.38f }, out var text)
        );
        var tooltip = isButton ? new TooltipGenericShower { ShowsOnHover = true } : null;
        var root = tooltip is null
            ? cog
            : Kit.Tappable(
                    out button,
                    isUpright ? Kit.Column(cog, Kit.Tag(TITLE)).Gap(-10) : Kit.Row(cog, Kit.Tag(TITLE)).Gap(-14)
                )
                .With(tooltip);
        view = new BuildingLevelView
        {
            m_levelText = text,
            m_levelIcon = icon,
            m_glow = glow,
            m_dust = dust,
            m_levelButton = button,
            m_tooltip = tooltip,
        };
        return root.Named("PowerupLevel").With(view);
    }

    public void SetupView(IBuildingModel model, int lane = BuildingPowerupManager.NO_LANE)
    {
        (m_currentBuilding, m_currentLane) = (model, lane);
        UpdateView();
    }

    public void UpdateView()
    {
        if (m_currentBuilding is not { } model)
            return;
        var level = m_powerupManager.GetOverallLevel(model, m_currentLane);
        var isInUse = HasTechnologyCenterBuilding() && HasBuilding(model);
        var canUpgrade = isInUse && CanUpgrade(model, level);
        m_levelText.Text = $"{level}";
        m_glow.SetActive(canUpgrade);
        m_dust.SetActive(!isInUse);

        // Red goes over the gold cog, as it would turn the blue one black.
        m_levelIcon.Sprite = m_assetService.GetUpgradeBuildingLevelIcon(canUpgrade || !isInUse);
        m_levelIcon.Color = isInUse ? Color.White : s_red;
    }

    protected override void OnCreate()
    {
        m_levelButton?.Clicked += OnLevelButtonClicked;
        Listen<OnBuildingUpgradeCompleteSignal>(UpdateIfShown);
        Listen<OnBuildingPowerupUpgradeSignal>(UpdateIfShown);
        Listen<OnStorageUpdateItemSignal>(UpdateIfShown);
        Listen<OnStorageAddItemSignal>(UpdateIfShown);
    }

    protected override void OnEnable()
    {
        m_tooltip?.SetInfo(TITLE, "screen.thc.level_badge.description", localized: true);
        UpdateView();
    }

    private void UpdateIfShown()
    {
        if (IsActiveAndEnabled)
            UpdateView();
    }

    private bool CanUpgrade(IBuildingModel model, int level) =>
        m_powerupManager.GetAvailableBuildingPowerupByLevel(model, level, m_currentLane) is not []
        && (
            m_upgradeService.CanUpgrade(model, m_currentLane)
            || m_storageManager.GetItemAmount((int)ItemID.Upgrade_Building_Coupom) > 0
        );

    private IBuilding? GetTechnologyCenterBuilding() =>
        m_buildingManager.GetBuilding(BuildingPowerupUpgradeService.TECHNOLOGY_CENTER_KEY)
        ?? m_buildingPersistence.GetBuildingWithModelKeyAndNullView(
            BuildingPowerupUpgradeService.TECHNOLOGY_CENTER_KEY
        );

    private bool HasTechnologyCenterBuilding() =>
        GetTechnologyCenterBuilding() is { IsBlocked: false, IsLocked: false };

    private bool HasLaneUnlocked() => m_upgradeService.UnlockedLanes.Contains(m_currentLane);

    private bool HasBuilding(IBuildingModel model) =>
        BuildingPowerupUpgradeService.IsBuildWithLanes(model)
            ? HasLaneUnlocked()
            : m_buildingManager.GetBuildings(model.Key).Exists(building => !building.IsLocked)
                || m_buildingPersistence.GetBuildingWithModelKeyAndNullView(model.Key) is { IsLocked: false };

    private void OnLevelButtonClicked()
    {
        if (HasTechnologyCenterBuilding())
            m_technologyCenter.OpenAt(m_currentBuilding!, m_currentLane);
        else
            m_announcer.Refuse(BuildingPowerupUpgradeService.BUILDING_LEVEL_VIEW_LOCKED_FLOAT_TEXT);
    }
}
