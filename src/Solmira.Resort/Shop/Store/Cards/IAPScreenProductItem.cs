using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.UI;

namespace Solmira.Resort.Shop.Store.Cards;

/// <summary>The card of a row of "iapstores": its ware, and its price in money or in an item.</summary>
internal abstract class IAPScreenProductItem : IAPScreenItemBase<IAPStoreProduct>
{
    [Inject]
    protected readonly CurrencyService m_currencyService = null!;

    [Inject]
    protected readonly Announcer m_announcer = null!;

    [Inject]
    protected readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    protected IItem PriceItem => m_itemManager.GetItem(Product.RequirementKey);

    private bool HasPriceInItems => !Product.IsRealMoney && !Product.IsFree;

    private bool IsTooDear =>
        HasPriceInItems && m_storageManager.GetItemAmount(PriceItem.Id) < Product.RequirementQuantity;

    protected override void OnStart()
    {
        Listen<OnProductPurchaseSuccessSignal>(SetData);
        Listen<OnStorageAddItemSignal>(OnStockChanged);
        Listen<OnStorageRemoveItemSignal>(OnStockChanged);
    }

    protected override void SetData()
    {
        var hasBonus = Product.IsRealMoney && m_iapService.HasBonusOffer(Product.OfferKey);
        Parts.Bonus.SetActive(hasBonus);
        var reward = m_iapService.RewardOf(Product, hasBonus ? IAPService.BONUS_MULTIPLIER : 1);
        var isMoney = reward is ItemReward { ItemId: (int)ItemID.Soft_Currency or (int)ItemID.Hard_Currency };
        Parts.Ware.Construct(reward, hasX: !isMoney);
        Parts.Ware.Icon.Sprite = m_assetService.FindPackSprite(Product.ItemResource) ?? Parts.Ware.Icon.Sprite;
        var packName = $"screen.iap.pack.{Product.ItemResource}";
        Parts.Name.Text = m_i18N.Has(packName) ? m_i18N.Get(packName) : Parts.Ware.RewardTitle;
        ShowPrice();
    }

    protected virtual void ShowPrice()
    {
        if (Product.IAPData is { } data)
            Parts.Price.Show(m_iapManager.FetchPrice(data));
        else if (Product.IsFree)
            Parts.Price.Show(m_i18N.Get("word.free"));
        else
            Parts.Price.Show(
                m_currencyService.GetMultipliedHardCurrencyValueAsText(Product.RequirementQuantity, PriceItem.Id),
                m_assetService.GetItemSprite(PriceItem)
            );

        // Grey, it still answers, with what is missing.
        Parts.Price.Dress(
            IsTooDear ? ButtonStyle.Stone
            : HasPriceInItems ? ButtonStyle.Reward
            : ButtonStyle.Primary
        );
        Parts.Price.Text.TextColor = IsTooDear ? Theme.Danger.Light : Color.White;
    }

    /// <summary>Names the item of which the player has too few.</summary>
    protected bool CheckPrice()
    {
        if (!IsTooDear)
            return true;
        m_announcer.Refuse("screen.shopping.not_enough_diamonds", PriceItem.NameFor(0));
        return false;
    }

    protected void PayAndGrant(AnalyticsOrigin spentOn, AnalyticsOrigin grantedBy)
    {
        if (!Product.IsFree)
            m_storageManager.RemoveItem(
                PriceItem.Id,
                Product.RequirementQuantity,
                ActionType.IAP,
                spentOn,
                $"key: {Product.ItemRewardID}"
            );
        m_iapService.OnFinishBuy(BurstOrigin, Product, grantedBy, doExplosion: true);
    }

    private void OnStockChanged()
    {
        if (IsActiveAndEnabled)
            ShowPrice();
    }
}
