using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Buildings.Views.Construction;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Buildings.Upgrading;

// What the screen shows of its building.
internal sealed partial class UpgradeBuildingScreen
{
    internal required Label m_title;
    internal required Label m_stageText;
    internal required Node m_duration;
    internal required Label m_durationText;
    internal required Node m_closedNotice;
    internal required Label m_description;
    internal required Label m_buttonText;
    internal required Image m_currentBuildingImage;
    internal required Image m_nextBuildingImage;
    internal required Node m_arrow;
    internal required UpgradeLevelBar m_levelBar;
    internal required Countdown m_timer;
    internal required RequirementList m_itemRequirements;
    internal required CellList<RequirementTextBox> m_textRequirements;
    internal required Node m_producedItemsBox;
    internal required Label m_productionText;
    internal required CellList<ItemView> m_producedItems;
    internal required Node m_giftsBox;
    internal required CellList<ItemRewardView> m_gifts;
    internal required Label m_couponUse;

    [Inject]
    private readonly IWorkplaces m_workplaces = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    protected override void OnRefresh()
    {
        var mode = Controller.IsUpgradeMode ? "upgrade" : "restauration";
        m_isCounting = Building.IsCountingDown;
        m_title.Text = Building.Model.Name;
        m_description.Text = m_i18N.Get($"building.{Controller.BuildingType}.{BuildingKey}.{mode}.description");
        if (StorageKeys.Kinds.TryGetValue(BuildingKey, out var kinds))
            m_description.Text +=
                "\n" + m_i18N.Get("upgrade_screen.room", RoomAt(Building.Level), RoomAt(Building.Level + 1));
        (m_stageText.Text, m_buttonText.Text) = StageAndAction();
        ShowProducts();
        ShowGifts();
        ShowDuration();
        ShowRequirements();
        ShowButtons();
        ShowTimers();
        ShowPictures();

        int RoomAt(int level) => m_storageManager.GetStorageCapacityByLevel(kinds[0], level);
    }

    private (string Stage, string Action) StageAndAction()
    {
        var (model, level) = (Building.Model, Building.Level);
        if (Controller.IsUpgradeMode)
            return (m_i18N.Get("upgrade_screen.next_level", level + 1), m_i18N.Get("button.upgrade"));
        if (model.UpgradesCount() < 2)
            return (m_i18N.Get("word.unlock"), m_i18N.Get("word.unlock"));
        return (
            m_i18N.Get(
                "upgrade_screen.restauration_stage",
                model.ShownStage(level),
                model.ShownStage(model.FindLastUpgradeLevel())
            ),
            m_i18N.Get(Building.IsLocked ? "button.restore" : "button.upgrade")
        );
    }

    /// <summary>Before and after; or, where there is no change to show, the building alone.</summary>
    private void ShowPictures()
    {
        m_currentBuildingImage.Sprite = PictureOf(Building.Level);
        m_nextBuildingImage.Sprite = PictureOf(Building.Level + 1);
        var isPair =
            !Controller.IsUpgradeMode
            && Building.Model.UpgradesCount() > 1
            && m_currentBuildingImage.Sprite != m_nextBuildingImage.Sprite;
        m_currentBuildingImage.Node.SetActive(isPair);
        m_arrow.SetActive(isPair);
        m_duration.AnchoredPosition = isPair ? s_underArrow : s_besidePicture;
        m_nextBuildingImage.Node.Sized(
            m_levelBar.Node.IsActiveSelf || m_isCounting || isPair ? PICTURE_SIZE : LONE_PICTURE_SIZE
        );
        if (isPair)
            FitToOneScale(m_currentBuildingImage, m_nextBuildingImage);

        Sprite? PictureOf(int level) =>
            m_assetService.GetBuildingSpriteByLevel(BuildingKey, Building.Model.ShownLevel(level));
    }

    private static void FitToOneScale(params ReadOnlySpan<Image> pictures)
    {
        var largest = 0f;
        foreach (var picture in pictures)
            if (picture.Sprite is { } sprite)
                largest = MathF.Max(largest, MathF.Max(sprite.Size.X, sprite.Size.Y));
        foreach (var picture in pictures)
            if (picture.Sprite is { } sprite)
                picture.Node.Sized(sprite.Size.X / largest * PICTURE_SIZE, sprite.Size.Y / largest * PICTURE_SIZE);
    }

    /// <summary>What a producer makes takes the place of the description.</summary>
    private void ShowProducts()
    {
        var products = Products();
        m_producedItems.Show(
            products,
            (cell, product) =>
            {
                cell.Construct(m_itemManager.GetItem(product.ItemId));
                cell.ShowLock(!product.IsUnlocked);
            }
        );
        m_productionText.Text = m_i18N.Get(
            Building.IsLocked ? "upgrade_screen.products" : "upgrade_screen.same_products"
        );
        m_producedItemsBox.SetActive(products is not []);
        m_description.Node.SetActive(products is []);
    }

    private List<WorkProduct> Products() => Building.Model.IsProducer ? m_workplaces.ProductsOf(Building) : [];

    private void ShowGifts()
    {
        List<Reward> gains = [.. Controller.Gifts, .. FurtherGains()];
        m_gifts.Show(gains, ShowGain);
        m_giftsBox.SetActive(gains is not []);

        var coupon = Controller
            .Gifts.Select(gift => m_itemManager.GetItem(gift.ItemId))
            .FirstOrDefault(static item => item.ItemType == ItemType.COUPOM);
        m_couponUse.Node.SetActive(coupon is not null);
        if (coupon is not null)
            m_couponUse.Text = m_i18N.GetOrDefault($"upgrade_screen.use.{coupon.Key}", coupon.Description);
    }

    private void ShowGain(ItemRewardView cell, Reward gain)
    {
        if (gain is not AppealReward appeal)
        {
            cell.Construct(gain);
            return;
        }
        cell.ConstructForQuestScreen(Art.Get("resort/icons/appeal"), appeal.Quantity);
        cell.SetTooltipInfo(
            m_i18N.Get("upgrade_screen.appeal", appeal.Quantity),
            m_i18N.Get("tooltip.resort_level.description_default")
        );
    }

    /// <summary>What comes beside the gifts. A storage brings the experience of an opening with every level.</summary>
    private IEnumerable<Reward> FurtherGains()
    {
        var isOpening = Controller.IsUpgradeMode || Building.Level == 0;
        if (
            isOpening
            && m_shopItemManager.GetShopItemByBuildingId(Building.Model.Id)?.AppealReward is { Quantity: > 0 } appeal
        )
            yield return appeal;
        var experience = Controller.Experience + (isOpening ? (int)Building.Model.XpFromBuying : 0);
        if (experience > 0)
            yield return new ExperienceReward(experience);
    }

    /// <summary>How long the work will take, and that a building which is in use closes for it.</summary>
    private void ShowDuration()
    {
        var total = BuildingSpeedUp.Total(Building);
        var isAhead = !Building.IsUpgrading && total > TimeSpan.Zero;
        m_duration.SetActive(isAhead);
        m_durationText.Text = total.FormatLength();
        m_closedNotice.SetActive(isAhead && !Building.IsLocked && !Controller.IsUpgradeMode);
    }

    private void ShowRequirements()
    {
        m_textRequirements.Show(
            UnmetLevels,
            (box, level) =>
                box.Construct(
                    m_i18N.Get(RequirementTextBox.WordFor(level is ResortLevelRequirement)),
                    level is PlayerLevelRequirement player ? player.Level : ((ResortLevelRequirement)level).Level,
                    level is PlayerLevelRequirement,
                    level is ResortLevelRequirement
                )
        );
        m_itemRequirements.Show(
            UnmetLevels.Any() ? [] : ItemRequirements,
            (cell, cost) =>
            {
                if (Building is { IsUpgrading: true, IsBuying: false })
                    cell.ConstructPaid(cost);
                else
                    cell.ConstructForUpgradeBuildingScreen(m_itemManager.GetItem(cost.ItemId), cost.Quantity);
            }
        );
    }

    private void ShowButtons()
    {
        m_upgradeButton.Node.SetActive(!m_isCounting);
        m_upgradeButton.Dress(UpgradeButtonIsActive ? ButtonStyle.Primary : ButtonStyle.Stone);
        m_upgradeButton.ShowPriceOfMissing(UpgradeButtonIsActive ? [.. StoredItems] : []);

        // A coupon's button shows itself whenever it is switched on and the player has one, so its holder decides.
        var takesCoupon = Controller.IsUpgradeMode && IsReadyForWork && !UnmetLevels.Any();
        ShowCoupon(m_shedCouponButton, StorageKeys.SHED);
        ShowCoupon(m_warehouseCouponButton, StorageKeys.WAREHOUSE);

        void ShowCoupon(CouponButton coupon, string key)
        {
            coupon.CheckButtonState();
            coupon.Node.Parent!.SetActive(takesCoupon && BuildingKey == key && coupon.Node.IsActiveSelf);
        }
    }

    private void ShowTimers()
    {
        if (Controller.IsUpgradeMode)
            m_levelBar.Node.SetActive(false);
        else
            m_levelBar.Show(Building);
        m_timer.Node.SetActive(m_isCounting && !m_levelBar.Node.IsActiveSelf);
        m_speedUpButton.Node.SetActive(m_isCounting);
        if (!m_isCounting)
            return;
        m_timer.Run(Building.UpgradeTime, BuildingSpeedUp.Total(Building));
        ShowProgress();
    }

    private void ShowProgress()
    {
        m_levelBar.ShowProgress(m_speedUp.Progress(Building));
        m_speedUpButton.Price = m_speedUp.Cost(Building);
    }
}
