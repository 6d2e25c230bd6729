using Solmira.Common.Core.Audio;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Shop.Ads;
using Solmira.Resort.Shop.PiggyBank;

namespace Solmira.Resort.Shop.Purchases;

// What the player gets, however it was paid. A position is a point of the world, from which the rewards burst.
internal sealed partial class IAPService
{
    public const int BONUS_MULTIPLIER = 2;

    private const string DETAILED_ORIGIN = "IAPScreen";
    private const string HARD_CURRENCY_SOUND = "play_diamonds_earn";
    private const string SOFT_CURRENCY_SOUND = "play_gold_earn";
    private const string ITEMS_SOUND = "play_feedbacks_iapitems";
    private const string ARRIVAL = "screen.generic_collect_pending_purchase.arrival";

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly IBuildingModels m_buildingModels = null!;

    [Inject]
    private readonly StorageBuilding m_storageBuilding = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly RewardedAdsService m_rewardedAds = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    /// <summary>Granted since the last burst.</summary>
    private readonly List<Reward> m_rewardsToBurst = [];

    public bool HasBonusOffer(string offerKey) =>
        BonusOfferType switch
        {
            FirstPurchaseBonusType.FIRST_PACKAGE => m_persistence.PurchasedOffersWithBonus.Count == 0,
            FirstPurchaseBonusType.ALL_PACKAGES => !m_persistence.PurchasedOffersWithBonus.Contains(offerKey),
            _ => false,
        };

    public Reward RewardOf(IAPStoreProduct product, int multiplier = 1) =>
        m_shopItemManager.GetShopItemByKey(product.ItemRewardID) is { } building
            ? new ShopItemReward(building.Id, multiplier * product.ItemRewardQuantity, "")
            : new ItemReward(m_itemManager.GetItem(product.ItemRewardID).Id, multiplier * product.ItemRewardQuantity);

    /// <summary>What a card or the piggy bank would pay out now, such as "440 Gems"; empty for anything else.</summary>
    public string NameAmountIn(IProduct product) =>
        NameAmountIn(
            product switch
            {
                IAPStoreProduct pack => RewardOf(pack, HasBonusOffer(pack.OfferKey) ? BONUS_MULTIPLIER : 1),
                PiggyBankData => new ItemReward((int)ItemID.Hard_Currency, m_persistence.PiggyBankHardCurrencyAmount),
                _ => null,
            }
        );

    public string NameAmountIn(Reward? reward) => reward is null ? "" : NameArrival(reward) ?? "";

    public void OnFinishBuy(Vector2 position, IAPStoreProduct product, AnalyticsOrigin origin, bool doExplosion)
    {
        product.SetDoubleReward(HasBonusOffer(product.OfferKey));
        var isDoubled = product is { IsDoubleReward: true, IsRealMoney: true };
        if (isDoubled)
            m_persistence.AddPurchasedOfferWithBonus(product.OfferKey);
        Grant([RewardOf(product, isDoubled ? BONUS_MULTIPLIER : 1)], ActionType.IAP, origin);
        if (doExplosion)
            DoExplosion(position, m_persistence.CurrentPurchaseType);
    }

    /// <summary>The placement's row says what an ad is worth, and not the card's.</summary>
    public void OnBuyingAdsFinish(Vector2 position, string placementKey, AnalyticsOrigin origin, bool doExplosion)
    {
        var reward = m_rewardedAds.AdsRewardsData.GetValueOrDefault(placementKey)?.Rewards is [ItemReward first, ..]
            ? new ItemReward(first.ItemId, first.Quantity)
            : m_rewardedAds.FallBack(placementKey);
        Grant([reward], ActionType.IAP, origin);
        if (doExplosion)
            DoExplosion(position, m_persistence.CurrentPurchaseType);
    }

    private void OnAfterCorvanePurchaseSave()
    {
        Log.Info("[IAPService][OnAfterCorvanePurchaseSave] The backend holds the purchase.");
        var (product, kind) = (CurrentProduct, m_persistence.CurrentPurchaseType);
        m_rewardsToBurst.Clear();
        switch (product)
        {
            case IAPStoreProduct card:
                OnFinishBuy(default, card, AnalyticsOrigin.Diamond, doExplosion: false);
                break;
            case IAPSpecialOfferData offer:
                OnFinishBuySpecialOffer(offer);
                break;
            case PiggyBankData bank:
                OnFinishBuyPiggyBank(bank);
                break;
            case IAPRequirement requirement:
                m_signalBus.Fire(new OnIAPRequirementBoughtSignal(requirement));
                break;
            default:
                Log.Error("NOT FOUND THE TYPE OF THE CURRENT PRODUCT");
                break;
        }
        OnPurchaseSaveSuccess();
        ShowOutcome(
            new(
                () => DoExplosion(Dialog.ConfirmButton.Node.CenterOnWorld(), kind),
                null,
                m_i18N.Get("screen.generic_collect_pending_purchase.title"),
                m_i18N.Get("screen.generic_collect_pending_purchase.description") + ListArrivals(),
                m_i18N.Get("button.confirm"),
                UseLocalizedText: false
            )
            {
                Picture = m_rewardsToBurst is [ItemReward only]
                    ? m_assetService.GetItemSprite(m_itemManager.GetItem(only.ItemId))
                    : null,
            }
        );
    }

    /// <summary>What has just been granted, each on a line of its own, as a paragraph of the notice.</summary>
    private string ListArrivals()
    {
        var lines = m_rewardsToBurst
            .SelectMany(reward => reward is ShopItemReward buildings ? NameBuildings(buildings) : [NameArrival(reward)])
            .OfType<string>()
            .ToList();
        return lines is [] ? "" : $"\n\n{string.Join('\n', lines)}";
    }

    private string? NameArrival(Reward reward) =>
        reward switch
        {
            ItemReward item => m_i18N.Get(
                ARRIVAL,
                item.Quantity,
                m_itemManager.GetItem(item.ItemId).NameFor(item.Quantity)
            ),
            ShopItemReward buildings when BuildingOf(buildings) is { } model => Count(
                ARRIVAL,
                buildings.Quantity,
                model
            ),
            _ => null,
        };

    /// <summary>The one that the player has placed, and those that wait in the yard.</summary>
    private IEnumerable<string?> NameBuildings(ShopItemReward reward)
    {
        if (BuildingOf(reward) is not { } model)
            yield break;
        var waiting = Math.Min(reward.Quantity, m_storageBuilding.GetStoredBuildingAmountById(model.Id));
        if (waiting < reward.Quantity)
            yield return Count(ARRIVAL, reward.Quantity - waiting, model);
        if (waiting > 0)
            yield return Count(ARRIVAL + "_in_yard", waiting, model);
    }

    private string Count(string key, int quantity, IBuildingModel model) =>
        m_i18N.Get(key, quantity, quantity == 1 ? model.Name : model.Plural);

    private IBuildingModel? BuildingOf(ShopItemReward reward) =>
        m_shopItemManager.GetShopItemById(reward.ShopItemId) is { } shopItem
            ? m_buildingModels.GetBuildingModel(shopItem.BuildingId)
            : null;

    // The grant, the emptied bank and the confirmation are saved in one frame, so the disk has all of them or none.
    private void OnPurchaseSaveSuccess()
    {
        m_manager.ConfirmPendingPurchase(m_paid);
        if (CurrentProduct is PiggyBankData)
            m_persistence.ResetPiggyBankCurrencyAmount();
        ForgetProduct();
        m_signalBus.Fire(
            new OnSavePlayerSignal(
                ShouldSaveOnServer: true,
                () => Log.Info("[IAPService][OnPurchaseSaveSuccess] Purchase saved on persistence!")
            )
        );
    }

    private void OnFinishBuySpecialOffer(IAPSpecialOfferData offer)
    {
        Grant(offer.Rewards, ActionType.SpecialOffer, AnalyticsOrigin.SpecialOffers);
        var running = m_persistence.GetSpecialOfferByID(offer.ID);
        if (running is null)
            Log.Warning($"[IAPService][OnFinishBuy] SpecialOffer {offer.ID} is null");
        m_signalBus.Fire(
            new OnSpecialOfferPurchasedSignal(
                offer,
                m_persistence.RunningSpecialOffers.Count,
                running?.IsServerSide ?? false,
                running is null ? -1 : SecondsUntil(running.EndDate)
            )
        );
    }

    private void OnFinishBuyPiggyBank(PiggyBankData bank)
    {
        var amount = m_persistence.PiggyBankHardCurrencyAmount;
        var timeLeft = m_persistence.RunningPiggyBank is { } running ? SecondsUntil(running.EndDate) : 0;
        var reached = bank.Milestones.TakeWhile(milestone => milestone <= amount).Count();
        m_signalBus.Fire(
            new OnPiggyBankBoughtSignal(bank, amount, timeLeft) { ReachedMilestoneIndex = Math.Max(0, reached - 1) }
        );
        Grant([new ItemReward((int)ItemID.Hard_Currency, amount)], ActionType.PiggyBank, AnalyticsOrigin.PiggyBank);
    }

    private void Grant(List<Reward> rewards, ActionType action, AnalyticsOrigin origin)
    {
        m_rewardsToBurst.AddRange(rewards);
        m_rewardService.ForceClaim(rewards, new RewardClaimerInfo(default, action, origin, DETAILED_ORIGIN));
    }

    /// <summary>It is being opened on a screen of its own.</summary>
    private bool IsChest(Reward reward) =>
        reward is ItemReward { ItemId: var id } && LootBoxService.IsLootbox(m_itemManager.GetItem(id).ItemType);

    private void DoExplosion(Vector2 position, CurrentPurchaseType kind)
    {
        m_explosionService.DoRewardExplosion([.. m_rewardsToBurst], position);
        if (!m_rewardsToBurst.Exists(IsChest))
            m_announcer.Say("screen.shopping.bought");
        var hasGems = m_rewardsToBurst.Exists(reward => reward is ItemReward { ItemId: (int)ItemID.Hard_Currency });
        var sound = kind switch
        {
            CurrentPurchaseType.None => null,
            CurrentPurchaseType.StoreProduct => hasGems ? HARD_CURRENCY_SOUND : SOFT_CURRENCY_SOUND,
            CurrentPurchaseType.PiggyBank => HARD_CURRENCY_SOUND,
            _ => ITEMS_SOUND,
        };
        if (sound is not null)
            m_audioManager.PostEvent(sound, m_audioManager.Node);
        m_rewardsToBurst.Clear();
    }
}
