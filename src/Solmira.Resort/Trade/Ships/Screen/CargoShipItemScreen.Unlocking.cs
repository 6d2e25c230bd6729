using Solmira.Common.Core.Audio;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Trade.Ships.Screen;

// The locked lane.
internal sealed partial class CargoShipItemScreen
{
    private const string RANK_MISSING = "floating_text.cant_unlock";

    private static readonly AudioEvent s_unlockSound = new("play_cargo_ship_unlock");

    internal required Node m_unlockPanel;
    internal required Node m_levelContainer;
    internal required Label m_levelText;

    /// <summary>What the lane needs besides the level, and the button.</summary>
    internal required Node m_offer;
    internal required RequirementList m_unlockCosts;
    internal required Label m_unlockPriceText;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly BuyMissingItemScreenController.Factory m_buyMissingItemDataFactory = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    public required Button ButtonUnlock { get; init; }

    private List<Requirement> UnlockRequirements => CargoShip.CargoShipTradeLane.UnlockRequirements;

    /// <summary>What is missing of its items can be bought, but no rank.</summary>
    private bool HasRank =>
        UnlockRequirements.TrueForAll(cost => cost is ItemRequirement || m_requirementService.CanConsume(cost));

    public void UnlockRequirementPopulate()
    {
        var hasLevel = CargoShip.IsAboveLevelRequirement();
        var costs = UnlockRequirements.FindAll(cost => cost is ItemRequirement or ResortLevelRequirement);
        m_unlockPanel.SetActive(true);
        m_eventRewardTokenContainer.SetActive(false);
        m_levelContainer.SetActive(!hasLevel);
        m_levelText.Text = m_i18N.Get("button.level_requirement", CargoShip.GetPlayerLevelRequirement()?.Level);
        m_offer.SetActive(hasLevel);
        m_unlockCosts.Node.SetActive(costs is not []);
        m_unlockCosts.Show(costs);
        ButtonUnlock.AllowIf(HasRank, RANK_MISSING);
        ButtonUnlock.ShowPriceOfMissing(HasRank ? costs : []);
        m_unlockPriceText.Text = m_i18N.Get(
            costs.OfType<ItemRequirement>().Any() ? "screen.cargoship.repair" : "word.free"
        );
    }

    public void Unlock()
    {
        if (CargoShip.CanUnlock())
            OpenLane();
        else if (!HasRank)
            m_announcer.Refuse(RANK_MISSING);
        else
            m_buyMissingItemDataFactory.Offer(
                [.. UnlockRequirements.OfType<ItemRequirement>()],
                Unlock,
                ActionType.UnlockCargoshipLane
            );
    }

    private void UpdateIfLocked()
    {
        if (IsActiveAndEnabled && IsLocked)
            UnlockRequirementPopulate();
    }

    private void OpenLane()
    {
        m_cargoShipManager.CargoShipUnlock(m_guid, Index, isDebug: false);
        m_screenManager.GetScreen<CargoShipScreen>().Refresh();
        PlayShipMiniatureAnimation(ShipMiniatureStates.ShipArriving);
        m_signalBus.Fire(new OnCargoShipUnlockedSignal(CargoShip, m_guid));
        m_signalBus.Fire(new OnLaneUnlockedSignal());
        m_audioManager.PostEvent(s_unlockSound, Node);
    }
}
