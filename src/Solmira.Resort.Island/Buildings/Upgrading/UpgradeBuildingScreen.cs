using Solmira.Common.Core.Audio;
using Solmira.Common.UI.Feedback;
using Solmira.Resort.Buildings.Views.Construction;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Buildings.Upgrading;

/// <summary>Bruna's building site: what the next level of a building costs, and the buttons that start or hurry it.</summary>
internal sealed partial class UpgradeBuildingScreen : UIScreen<UpgradeBuildingScreenController>
{
    private static readonly AudioEvent s_upgradeSound = new("play_ui_build_start");

    internal required Button m_upgradeButton;
    internal required GemPriceButton m_speedUpButton;
    internal required CouponButton m_shedCouponButton;
    internal required CouponButton m_warehouseCouponButton;
    internal required HostFigure m_host;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly BuildingSpeedUp m_speedUp = null!;

    [Inject]
    private readonly FloatingText.PoolManager m_floatingTexts = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly BuyMissingItemScreenController.Factory m_missingItems = null!;

    private bool m_isCounting;

    public string BuildingKey => Controller?.BuildingKey ?? "";

    /// <summary>Whether it asks for the materials of a new building, which stands already.</summary>
    public bool OpensPurchase => Controller?.Building.IsBuying == true;

    public List<ItemRequirement> ItemRequirements => Controller.GetItemRequirements();

    public bool UpgradeButtonIsActive =>
        m_upgradeButton.Interactable && IsReadyForWork && !UnmetLevels.Any() && CanBuyMissing;

    private IBuilding Building => Controller.Building;

    /// <summary>One that is being bought still has its materials to be paid.</summary>
    private bool IsReadyForWork =>
        Building.HasUpgrade() && (Building.IsBuying || !(Building.IsUpgrading || Building.IsBlocked));

    private IEnumerable<Requirement> UnmetLevels =>
        Controller.BuildingRequirements.Where(requirement =>
            requirement is PlayerLevelRequirement or ResortLevelRequirement
            && !m_requirementService.CanConsume(requirement)
        );

    private IEnumerable<ItemRequirement> StoredItems =>
        ItemRequirements.Where(cost =>
            m_storageManager.TypeExistsInStorages(m_itemManager.GetItem(cost.ItemId).ItemType)
        );

    private bool CanBuyMissing =>
        StoredItems.All(cost =>
            m_requirementService.CanConsume(cost) || m_itemManager.GetItem(cost.ItemId).MissingCostHardCurrency > 0
        );

    protected override void OnInit()
    {
        m_upgradeButton.Clicked += OnUpgradeClicked;
        m_speedUpButton.Confirmed += SpeedUp;
        m_shedCouponButton.Button.Clicked += () => UseCoupon(ItemID.Shed_Upgrade_Coupom, "ShedUpgrade");
        m_warehouseCouponButton.Button.Clicked += () => UseCoupon(ItemID.Warehouse_Upgrade_Coupom, "WarehouseUpgrade");
    }

    protected override void OnBeforeShow() => OnRefresh();

    protected override void OnUpdate()
    {
        if (!m_isCounting)
            return;
        m_isCounting = Building.IsCountingDown;
        if (m_isCounting)
            ShowProgress();
        else
        {
            m_speedUpButton.Node.SetActive(false);
            Hide();
        }
    }

    private void OnUpgradeClicked()
    {
        if (!IsReadyForWork)
            return;
        if (UnmetLevels.Any())
            m_floatingTexts.Refuse(
                new(m_i18N.Get("floating_text.cant_level_requirement"))
                {
                    FontStyle = FontStyleType.Blue,
                    FontColor = new Color(0.89f, 0.89f, 0.89f, 1),
                }
            );
        else if (Controller.CanUpgrade)
            Upgrade();
        else if (!CanBuyMissing)
            m_announcer.Refuse("floating_text.buy_missing_item_not_available");
        else
            OfferMissing();
    }

    private void OfferMissing() =>
        m_missingItems.Offer(
            [.. StoredItems],
            Upgrade,
            Controller.IsUpgradeMode ? ActionType.UpgradeBuilding : ActionType.RestoreBuilding
        );

    private void Upgrade()
    {
        if (!Controller.CanUpgrade)
            return;
        m_host.Cheer();
        Hide();
        Controller.Upgrade();
        m_audioManager.PostEvent(s_upgradeSound, Node);
    }

    /// <summary>The coupon is exchanged for the whole cost, which is then paid as usual.</summary>
    private void UseCoupon(ItemID coupon, string detail)
    {
        if (!IsReadyForWork)
            return;
        foreach (var cost in ItemRequirements)
            m_storageManager.AddItem(
                cost.ItemId,
                cost.Quantity,
                ActionType.Upgrade,
                AnalyticsOrigin.Building,
                true,
                "Coupon"
            );
        m_storageManager.RemoveCoupon(
            (int)coupon,
            1,
            ActionType.Upgrade,
            AnalyticsOrigin.Building,
            BuildingKey,
            detail,
            buildingLevel: Building.Level
        );
        OnUpgradeClicked();
    }

    private void SpeedUp() =>
        m_speedUp.TryPay(
            Building,
            m_speedUp.Cost(Building),
            Controller.IsUpgradeMode ? "SpeedUpUpgrade" : "SpeedUpRestore",
            m_speedUpButton.Node
        );
}
