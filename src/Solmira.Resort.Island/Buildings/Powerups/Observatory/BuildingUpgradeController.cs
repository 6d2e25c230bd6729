/*
 * Takes the player from a picked building to a bought step of one of its power-ups. Setup stores
 * the pick in Current, draws the desk and clears the choice; OnSelectPowerup sets the choice, and
 * either button runs TryUpgradeBuilding. A refusal is tested first there, then a coupon takes the
 * step at once, while a paid step goes through PayForStep, directly or after an offer of the
 * missing items. Model, Lane and the gate tests read Current, so they need Setup to have run and
 * the desk not to have been disabled since.
 */
using Solmira.Common.Core.Audio;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Buildings.Powerups.Observatory;

/// <summary>The observatory's desk, at which the player chooses a power-up for the picked building and buys its next step.</summary>
internal sealed partial class BuildingUpgradeController : Component
{
    private const string CANT_UPGRADE_BUILD_FLOAT_TEXT_KEY = "floating_text.can_not_upgrade_building";
    private const string POWERUP_ON_MAX_LEVEL_KEY = "floating_text.building_powerup_type_on_max_level";
    private const string SELECT_UPGRADE_TYPE_FALLBACK = "screen.technology_center.selected_none_upgrade";

    private static readonly AudioEvent s_upgradeScreenSound = new("play_ui_powerup");

    internal required Button m_upgradeButton;
    internal required CouponButton m_couponButton;
    internal required Button m_inspectorButton;
    internal required ParticleEmitter m_upgradeParticle;
    internal required HostFigure m_host;

    [Inject]
    private readonly BuildingPowerupManager m_powerupManager = null!;

    [Inject]
    private readonly BuildingPowerupUpgradeService m_upgradeService = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly BuyMissingItemScreenController.Factory m_missingItems = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private TechnologyCenterScreen m_technologyCenterScreen = null!;
    /// <summary>
    /// None stands for no choice, which Refusal turns down. Setup goes back to it on each redraw,
    /// so a choice does not carry over to another building.
    /// </summary>
    private PowerupType m_currentSelectedPowerupType = PowerupType.None;

    /// <summary>A purchase waits for its missing items, so the choice must stay.</summary>
    private bool m_isUpgrading;

    /// <summary>Null while the desk is not shown.</summary>
    public TechnologyCenterUpgradeBuildViewInfo? Current { get; private set; }

    private IBuildingModel Model => Current!.BuildingModel;
    private int Lane => Current!.Lane;

    /// <summary>The key of the reason why the choice cannot be had at any price; null if it can.</summary>
    private string? Refusal =>
        m_currentSelectedPowerupType == PowerupType.None ? SELECT_UPGRADE_TYPE_FALLBACK
        : m_upgradeService.IsPowerupOnMaxLevel(Model, m_currentSelectedPowerupType, Lane) ? POWERUP_ON_MAX_LEVEL_KEY
        : !HasPowerupToUpgrade(m_currentSelectedPowerupType) ? CANT_UPGRADE_BUILD_FLOAT_TEXT_KEY
        : null;

    /// <summary>
    /// Price plays no part: a step that is open but too dear counts as ready, and a press then
    /// offers the missing items.
    /// </summary>
    private bool IsPowerupButtonReadyToActive => Refusal is null;

    /// <param name="select">The player has picked it; picking the same again keeps the choice.</param>
    public void Setup(
        TechnologyCenterUpgradeBuildViewInfo info,
        Sprite? sprite,
        TechnologyCenterScreen screen,
        bool select
    )
    {
        // The signal goes out even when the same building is picked again; only the redraw is
        // skipped. Without select the desk is redrawn for the same info too, and the choice is
        // cleared.
        if (select)
        {
            m_signalBus.Fire(new OnTechnologyCenterUpgradeSelectedSignal());
            if (info == Current)
                return;
        }
        (Current, m_technologyCenterScreen) = (info, screen);
        ShowBuilding(info, sprite);
        Select(PowerupType.None);
    }

    public void OnSelectPowerup(PowerupType type)
    {
        // PayForStep reads the choice only when it runs, so a change during the wait would buy a
        // step of another type.
        if (!m_isUpgrading)
            Select(type);
    }

    protected override void OnCreate()
    {
        m_upgradeButton.Clicked += () => TryUpgradeBuilding(coupon: false);
        m_couponButton.Button.Clicked += () => TryUpgradeBuilding(coupon: true);
        m_inspectorButton.Clicked += OnInspectorButtonClicked;
        // Hiding the screen of missing items ends the wait, whether or not anything was bought.
        // Hiding another screen leaves the flag as it was.
        Listen<OnScreenBeforeHideSignal>(signal => m_isUpgrading &= signal.Screen is not BuyMissingItemScreen);
    }

    /// <summary>
    /// Clearing Current makes a late PayForStep do nothing, and lets Setup draw the desk again for
    /// the building that was shown last.
    /// </summary>
    protected override void OnDisable() => (Current, m_isUpgrading) = (null, false);

    private void OnInspectorButtonClicked() => m_technologyCenterScreen.Controller.InspectBuilding(Model);

    /// <summary>
    /// The gates are held against the overall level of the model or lane, so a step of one type can
    /// open the next step of another.
    /// </summary>
    private bool HasPowerupToUpgrade(PowerupType type) =>
        m_powerupManager.IsPowerupTypeAvailableToUpgrade(
            Model,
            m_powerupManager.GetOverallLevel(Model, Lane),
            type,
            Lane
        );

    /// <summary>
    /// CanUpgrade builds its key from Model and Lane. The key in Current has to be the same one, or
    /// the cost shown would differ from the cost tested.
    /// </summary>
    private List<Requirement> GetCurrentUpgradeRequirements() =>
        m_upgradeService.GetCurrentRequirements(Current!.Key) ?? [];

    private void TryUpgradeBuilding(bool coupon)
    {
        // Comes before the coupon branch, so that no coupon is spent on a step that is at its
        // maximum or behind a gate.
        if (Refusal is { } refusal)
            m_announcer.Refuse(refusal, 0);
        else if (coupon)
            UseCoupon();
        else if (!m_upgradeService.CanUpgrade(Model, Lane) && GetCurrentUpgradeRequirements() is [_, ..] cost)
        {
            // Set before the offer opens, so the choice is already held when the player can next
            // act. If the step cannot be paid but has no cost listed, there is nothing to offer,
            // and PayForStep refuses it.
            m_isUpgrading = true;
            m_missingItems.Offer(cost, PayForStep, ActionType.TradingPostDeal);
        }
        else
            PayForStep();
    }

    private void UseCoupon()
    {
        m_storageManager.RemoveCoupon(
            (int)ItemID.Upgrade_Building_Coupom,
            1,
            ActionType.UpgradeBuildingLevel,
            AnalyticsOrigin.TechnologyCenter,
            Model.Key
        );
        // Forced, because the coupon takes the place of the cost: neither CanUpgrade nor the
        // payment is run for it.
        UpgradeBuilding(forced: true);
    }

    // Tests everything anew: bought items arrive after a while, and do not make up for a level that the cost names.
    private void PayForStep()
    {
        if (Current is null)
            return;
        if (IsPowerupButtonReadyToActive && m_upgradeService.CanUpgrade(Model, Lane))
            UpgradeBuilding(forced: false);
        else
        {
            // Shows the cost again, since items bought in the meantime may have changed what the
            // player still lacks.
            m_requirements.Show(GetCurrentUpgradeRequirements());
            m_announcer.Refuse(CANT_UPGRADE_BUILD_FLOAT_TEXT_KEY);
        }
    }

    private void UpgradeBuilding(bool forced)
    {
        m_technologyCenterScreen.UpgradeBuilding(Current!, m_currentSelectedPowerupType, forced);
        // Written after the step is taken, since a Setup during that call would put the text for
        // no choice here.
        m_powerupText.Text = m_i18N.Get("screen.technology_center.upgraded");
        m_upgradeParticle.Play();
        m_host.Cheer();
        m_audioManager.PostEvent(s_upgradeScreenSound, Node);
    }
}
