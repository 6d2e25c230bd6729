/*
 * Draws the picked building, its choices and the cost of its next step, and redraws the advice and
 * buttons when the choice changes. Setup stores Current before it calls ShowBuilding, because
 * Model and Lane read it, and calls Select afterwards, because Select goes through the cells that
 * ShowBuilding has laid out.
 */
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Buildings.Powerups.Observatory;

// What the desk shows of its building and of the choice.
internal sealed partial class BuildingUpgradeController
{
    internal required Image m_selectedBuildingImage;
    internal required Label m_buildingName;
    internal required BuildingLevelView m_buildingLevelView;
    internal required CellList<SelectedBuildingUpgradeView> m_upgradeViewList;
    internal required RequirementList m_requirements;
    internal required Label m_powerupText;
    internal required Node m_maxLevelText;

    /// <summary>The choices, the cost and the buttons, which go once every step is bought.</summary>
    internal required Node m_offer;

    [Inject]
    private readonly I18N m_i18N = null!;

    private void ShowBuilding(TechnologyCenterUpgradeBuildViewInfo info, Sprite? sprite)
    {
        m_selectedBuildingImage.Sprite = sprite;
        m_buildingName.Text = m_technologyCenterScreen.GetBuildingName(info);
        m_buildingLevelView.SetupView(Model, Lane);

        var types = m_upgradeService.GetPowerUpTypes(Model);
        // An empty list of types also counts as being at the maximum, since TrueForAll holds for
        // it.
        var isAtMaximum = m_upgradeService.IsBuildingOnMaxLevel(Model, types, Lane);
        m_maxLevelText.SetActive(isAtMaximum);
        m_offer.SetActive(!isAtMaximum);
        m_upgradeViewList.Show(types, ShowChoice);
        m_requirements.Show(GetCurrentUpgradeRequirements());
        m_couponButton.CheckButtonState();
    }

    private void ShowChoice(SelectedBuildingUpgradeView choice, PowerupType type)
    {
        // With gates 1, 3 and 5, one step bought and an overall level of 2, the next gate is 3 and
        // the choice shows it as locked until then. At level 3 the step is open and null is
        // passed. Results of 0 and -1 name no level to wait for, so they give null too.
        var gate = m_powerupManager.GetNextAvailableLevel(Model, type, lane: Lane);
        choice.SetupSelectedBuildUpgrade(
            type,
            m_technologyCenterScreen.GetUpgradeText(Current!, type, current: false),
            gate >= 1 && !HasPowerupToUpgrade(type) ? gate : null,
            this
        );
    }

    private void Select(PowerupType type)
    {
        // Set before the text and the buttons, because Refusal reads this field and not the
        // argument.
        m_currentSelectedPowerupType = type;
        foreach (var choice in m_upgradeViewList.Shown)
            choice.SelectUpgrade(type);
        SetPowerupText(type);
        SetUpgradeButtonView(IsPowerupButtonReadyToActive);
    }

    /// <summary>
    /// Only a type at its maximum loses its own text. One behind a gate still tells what a single
    /// step is worth.
    /// </summary>
    private void SetPowerupText(PowerupType type) =>
        m_powerupText.Text = m_i18N.Get(
            Refusal == POWERUP_ON_MAX_LEVEL_KEY
                ? POWERUP_ON_MAX_LEVEL_KEY
                : $"screen.technology_center.selected_{type.Key}_upgrade",
            m_upgradeService.GetPowerupMultiplier(Model, type, Lane, current: false)
        );

    /// <summary>
    /// The style is all that changes here: a press on a stone button still reaches
    /// TryUpgradeBuilding, which announces the reason.
    /// </summary>
    private void SetUpgradeButtonView(bool canUpgrade)
    {
        m_upgradeButton.Dress(canUpgrade ? ButtonStyle.Primary : ButtonStyle.Stone);
        m_couponButton.Button.Dress(canUpgrade ? ButtonStyle.Magic : ButtonStyle.Stone);
    }
}
