using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Levels;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Shop.Construction.Screens;

internal sealed partial class ShopItemView
{
    private const string FREE_WORD_KEY = "word.free";

    internal required Label m_buyButtonText;
    internal required RequirementTextBox m_reqTextBox;
    internal required Label m_storedBuildingAmountText;
    internal required Image m_backgroundImage;
    internal required Label m_shopItemText;
    internal required Image m_shopItemImage;
    internal required Node m_shopItemLimitContainer;
    internal required Label m_shopItemLimitText;
    internal required Node m_plot;
    internal required Node m_padlockIcon;
    internal required Node m_notificationImage;
    internal required Label m_notificationText;
    internal required Label m_appealGivenText;
    internal required Node m_appealGivenContainer;
    internal required TooltipGenericShower m_tooltipShower;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly CellSubjects m_subjects = null!;

    private readonly Look m_blueprint = new()
    {
        Grey = 1,
        Black = Color.Hex(0x1B46B4),
        Tint = Color.Hex(0xD6ECFF),
    };

    /// <summary>No level will allow another copy.</summary>
    private bool IsSoldOut => Stored == 0 && !HasLimit && AwaitedRow() is null;

    private void SetShopItem()
    {
        Node.Name = ItemKey;
        m_shopItemText.Text = m_shopItemManager.GetBuildingModelByShopItem(Item).Name;
        if (m_assetService.GetBuildingSpriteByLevel(ItemKey, 1) is { } picture)
            ShowPicture(picture);
        else
            Log.Warning($"ShopItemView.SetShopItem: Null sprite image {ItemKey}");
        CheckItemState();
    }

    /// <summary>In a box of its own shape, so that its foot is on the pallet.</summary>
    private void ShowPicture(Sprite picture)
    {
        m_shopItemImage.Sprite = picture;
        var size = m_shopItemImage.NativeSize;
        size *= MathF.Min(1, PICTURE_SIZE / MathF.Max(size.X, size.Y));
        m_shopItemImage.Node.Sized(size.X, size.Y);
        m_tooltipShower.OverrideOffset = new Vector2(0, TOOLTIP_FOOT - PICTURE_FOOT - size.Y / 2);
    }

    private void CheckItemState()
    {
        m_limitAmount = m_shopItemManager.GetLimit(Item);
        var isPictured = IsUnlocked && !IsSoldOut;
        m_shopItemImage.Look = isPictured ? null : m_blueprint;
        m_plot.SetActive(isPictured && Item.Category == ShopItemCategory.Decorations);
        m_padlockIcon.SetActive(!IsUnlocked);
        m_backgroundImage.Sprite = IsUnlocked
            ? m_assetService.GetUnlockedShopItemBackground()
            : m_assetService.GetLockedShopItemBackground();
        UpdatePriceButtons();
        UpdateShopItemLimitText();
        UpdateAppealReward();
        CheckAndUpdateEventState();
    }

    /// <summary>The card offers one of: a stored copy, the price, the level that allows more, or nothing more.</summary>
    private void UpdatePriceButtons()
    {
        var (isStored, isOnSale) = (Stored > 0, IsUnlocked && HasLimit);
        var awaited = isStored || isOnSale ? null : AwaitedRow();
        var soldOut = m_limitAmount > 0 ? "screen.shopping.max_limit" : $"screen.shopping.zero_total_amount.{Item.Key}";
        PlaceButton.Node.SetActive(isStored);
        m_storedBuildingAmountText.Text = $"{Stored}";
        m_reqTextBox.Node.SetActive(awaited is not null);
        BuyButton.Node.SetActive(!isStored && awaited is null);
        BuyButton.AllowIf(isOnSale, soldOut);
        m_reqViewContainer.Node.SetActive(isOnSale && Price is not [] && !m_placement.IsTutorialBuilding(Item));
        m_buyButtonText.Node.SetActive(!m_reqViewContainer.Node.IsActiveSelf);
        ShowHoldings();
        ShowMaterials(!isStored && isOnSale ? m_shopItemManager.GetBuildingModelByShopItem(Item).MaterialsToOpen : []);

        if (awaited is not null)
            ShowRequirement(awaited);
        else if (isOnSale)
            ShowPrice();
        else if (!isStored)
            WriteOnButton(soldOut, FontStyleType.Red);
    }

    /// <summary>The first limit row that is still to be reached, unless the item is not sold at all.</summary>
    private ShopItemLimit? AwaitedRow() =>
        IsUnlocked && m_limitAmount < 1 ? null : Item.ShopItemLimits.Find(row => !m_shopItemService.IsReached(row));

    private void ShowRequirement(ShopItemLimit awaited)
    {
        // By the whole limit, since bonuses and the map's own copies are among those owned.
        var raising =
            Item.ShopItemLimits.Find(row =>
                Owned == 0 && row.TotalAmount == 0
                || m_shopItemManager.GetLimit(Item, row.PlayerLevel, row.ResortLevel, true) > Owned
            ) ?? Item.ShopItemLimits[^1];
        var isPlayerLevel = awaited.PlayerLevel > m_playerManager.CurrentLevel;
        m_reqTextBox.ConstructForShopScreen(
            isPlayerLevel ? raising.PlayerLevel : raising.ResortLevel,
            isPlayerLevel,
            !isPlayerLevel
        );
    }

    private void ShowPrice()
    {
        m_reqViewContainer.Show(
            Price,
            (view, cost) => view.ConstructForShopItemView(m_itemManager.GetItem(cost.ItemId), cost.Quantity)
        );
        WriteOnButton(FREE_WORD_KEY, FontStyleType.LightBlue);
        m_buyButtonText.TextColor = Color.White;
        DressBuyButton();
    }

    /// <summary>
    /// Copies in store, or tokens beside a price in an event's tokens. Of coins and gems, the screen's own counters tell.
    /// </summary>
    private void ShowHoldings()
    {
        var token = Price.Find(cost => cost.ItemId is not ((int)ItemID.Soft_Currency or (int)ItemID.Hard_Currency));
        var isPriced = BuyButton.Node.IsActiveSelf && m_reqViewContainer.Node.IsActiveSelf;
        m_holdings.Node.SetActive(Stored > 0 || (isPriced && token is not null));
        if (Stored > 0)
            m_holdings.Text = m_i18N.Get("screen.shopping.stored", $"{Stored:N0}");
        else if (token is not null)
            m_holdings.Text = m_i18N.Get("screen.shopping.held", $"{m_storageManager.GetItemAmount(token.ItemId):N0}");
    }

    // Grey, it still answers, with the offer of what is missing.
    private void DressBuyButton()
    {
        var costsGems = Price.Exists(cost => cost.ItemId == (int)ItemID.Hard_Currency);
        BuyButton.Dress(
            IsTooDear ? ButtonStyle.Stone
            : costsGems ? ButtonStyle.Reward
            : ButtonStyle.Primary
        );
    }

    /// <summary>What the building will want besides its price, once it stands.</summary>
    private void ShowMaterials(IEnumerable<ItemRequirement> materials)
    {
        m_materials.Show(
            materials,
            (view, need) => view.ConstructForShopItemView(m_itemManager.GetItem(need.ItemId), need.Quantity)
        );
        m_materialsLine.SetActive(m_materials.Shown.Any());
    }

    private void WriteOnButton(string key, FontStyleType style)
    {
        m_buyButtonText.Text = m_i18N.Get(key);
        m_assetService.ChangeFontByPreset(m_buyButtonText, style);
    }

    private void UpdateShopItemLimitText()
    {
        // Gifts and offers may bring more than the shop sells: "5/4" would look like a mistake.
        m_shopItemLimitContainer.SetActive(IsUnlocked && m_limitAmount > 0 && Owned <= m_limitAmount);
        m_shopItemLimitText.Text = $"{Owned}/{m_limitAmount}";
    }

    private void UpdateAppealReward()
    {
        m_appealGivenContainer.SetActive(Item.AppealReward is not null);
        m_appealGivenText.Text = $"+{Item.AppealReward?.Quantity:N0}";
    }
}
