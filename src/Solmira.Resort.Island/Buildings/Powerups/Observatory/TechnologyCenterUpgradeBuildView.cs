using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Buildings.Powerups.Observatory;

/// <summary>A building or a lane, as the observatory lists it.</summary>
/// <param name="IsUnbought">The player does not have it yet: it is greyed, and cannot be picked.</param>
internal sealed record TechnologyCenterUpgradeBuildViewInfo(IBuildingModel BuildingModel, int Lane, bool IsUnbought)
{
    public string Key => BuildingPowerupManager.GetPowerupBuildingKey(BuildingModel.Key, Lane);
}

/// <summary>A drawer of the cabinet: a building, its level, and what its power-ups are worth now.</summary>
internal sealed partial class TechnologyCenterUpgradeBuildView : Component
{
    private const float UNBOUGHT_ALPHA = 0.8f;

    internal required Image m_buildingImage;
    internal required Label m_buildingNameText;
    internal required Label m_nonUpgradeText;
    internal required CellList<BuildingUpgradeView> m_upgradeViews;
    internal required BuildingLevelView m_buildingLevelView;
    internal required Node m_pointer;
    internal required Button m_selectButton;
    internal required CanvasGroup m_canvasGroup;
    internal required ParticleEmitter m_upgradeParticles;

    [Inject]
    private readonly BuildingPowerupManager m_powerupManager = null!;

    [Inject]
    private readonly BuildingPowerupUpgradeService m_upgradeService = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private TechnologyCenterScreen m_technologyCenterScreen = null!;

    public TechnologyCenterUpgradeBuildViewInfo Info { get; private set; } = null!;
    public Sprite? CurrentBuildingSprite => m_buildingImage.Sprite;

    public void Setup(TechnologyCenterUpgradeBuildViewInfo info, TechnologyCenterScreen screen)
    {
        (Info, m_technologyCenterScreen) = (info, screen);
        var (model, lane, isUnbought) = info;
        var bought = m_upgradeService
            .GetPowerUpTypes(model)
            .FindAll(type => m_powerupManager.GetSteps(model, type, lane) > 0);
        Node.Named(info.Key);
        m_buildingImage.Sprite ??= m_assetService.GetBuildingSpriteByLevel(model.Key, 1);
        m_buildingNameText.Text = screen.GetBuildingName(info);
        m_canvasGroup.Alpha = isUnbought ? UNBOUGHT_ALPHA : 1;
        m_buildingLevelView.SetupView(model, lane);
        m_upgradeViews.Show(
            bought,
            (view, type) => view.Setup(type.Icon, screen.GetUpgradeText(info, type, current: true))
        );
        m_upgradeViews.Node.SetActive(bought is not []);
        m_nonUpgradeText.Node.SetActive(bought is []);
        m_nonUpgradeText.Text = Description();
    }

    public void SelectView(bool isSelected) => m_pointer.SetActive(isSelected);

    public void PlayParticleEffect() => m_upgradeParticles.Play();

    protected override void OnCreate() => m_selectButton.Clicked += OnSelectButtonClicked;

    private string Description()
    {
        const string START = "screen.thc.building_view";
        var ending = Info.IsUnbought ? "locked.description" : "description";
        return m_i18N.GetOrDefault($"{START}.{Info.BuildingModel.Key}.{ending}", m_i18N.Get($"{START}.{ending}"));
    }

    private void OnSelectButtonClicked()
    {
        if (Info.IsUnbought)
            m_announcer.Refuse("floating_text.unbought_building_feedback");
        else
            m_technologyCenterScreen.SelectBuildingToUpgrade(this);
    }
}
