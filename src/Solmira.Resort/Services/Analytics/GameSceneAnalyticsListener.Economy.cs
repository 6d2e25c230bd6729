using Solmira.Common.Platform.Analytics;
using Solmira.Common.Services.Analytics;
using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Hud;
using Solmira.Resort.Levels;
using Solmira.Resort.Shop.Ads;
using Solmira.Resort.Shop.Chains;
using Solmira.Resort.Shop.DailyRewards;
using Solmira.Resort.Shop.PiggyBank;
using Solmira.Resort.Shop.Purchases;
using static Solmira.Resort.Services.Analytics.AnalyticsExtensions;

namespace Solmira.Resort.Services.Analytics;

// Goods and money, purchases and offers.
internal sealed partial class GameSceneAnalyticsListener
{
    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly LevelUpManager m_levelUpManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly HUDElementsController m_hud = null!;

    [Inject]
    private readonly IFacebookAnalytics m_facebook = null!;

    public void OnStorageAddItem(OnStorageAddItemSignal signal)
    {
        var item = signal.Item;
        var events = item.ItemType == ItemType.CURRENCY && HasEvent(item) ? m_eventManager.GetCurrentEvents() : [];
        SendItemEvent(
            item,
            isAddEvent: true,
            signal.Amount,
            signal.TotalAmount,
            signal.AnalyticsItemType,
            signal.AnalyticsItemId,
            Array.Find(events, running => running.Data.Id.Contains(item.EventId!))?.InstanceId
                ?? signal.DetailedOriginInfo
        );
    }

    public void OnStorageRemoveItem(OnStorageRemoveItemSignal signal) =>
        SendItemEvent(
            signal.Item,
            isAddEvent: false,
            signal.Amount,
            signal.TotalAmount,
            signal.AnalyticsItemType,
            signal.AnalyticsItemId,
            signal.DetailedOriginInfo
        );

    public void OnPlayerGainXpAnalytics(OnPlayerGainXpAnalyticsSignal signal) =>
        m_analyticsManager.SendCurrencyEvent(
            CurrencyEventType.EVENT_XP_POINT_IN,
            Level,
            "experience_points",
            "experience_points",
            signal.EarnedXp,
            signal.TotalXp,
            "",
            signal.Origin.ToString(),
            signal.DetailedOrigin
        );

    public void OnPlayerGainAppealAnalytics(OnAppealClaimedSignal signal) =>
        m_analyticsManager.SendCurrencyEvent(
            CurrencyEventType.EVENT_APPEAL_IN,
            Level,
            "appeal",
            "APPEAL",
            signal.AppealAmount,
            m_levelUpManager.GetPastLevelsTotalXp(m_resortLevelManager.CurrentLevel, LevelType.ResortLevel)
                + m_resortLevelManager.CurrentAppealXp
                + signal.AppealAmount,
            "",
            signal.BuildingType,
            signal.BuildingKey
        );

    public void OnStorageFull(OnStorageFullSignal signal)
    {
        var storage = m_storageManager.GetStorage(signal.ItemType)!;
        var (capacity, total) = (storage.GetStorageCapacity(), storage.GetTotalAmount());
        m_analyticsManager.SendStorageFullEvent(
            Level,
            signal.Action.ToString(),
            storage.Key,
            storage.Level,
            capacity,
            total,
            capacity == 0 ? 0 : (int)(total * 100L / capacity)
        );
    }

    public void OnStorageRemoveCoupon(OnStorageRemoveCouponSignal signal) =>
        m_analyticsManager.SendOnRemoveCoupon(
            signal.CouponID,
            signal.BuildingID,
            signal.CargoShipLaneID,
            signal.RemainingDuration,
            signal.ProductID,
            signal.ProductQuantity,
            signal.BuildingLevel,
            signal.BuildingSlots
        );

    public void OnStorageAddItemsByScenePersistence(OnStorageAddItemsByScenePersistenceSignal signal) =>
        m_analyticsManager.SendErrorBuildingsInventoryEvent(
            Level,
            signal.BuildingsInStorage,
            signal.BuildingsTotal,
            signal.BuildingsMoved,
            signal.BuildingsInMap
        );

    public void OnProductPurchaseSuccessSignal(OnProductPurchaseSuccessSignal signal) =>
        Log.Guard(() =>
        {
            var (id, currency) = (signal.Product.StoreId, signal.Product.IsoCurrencyCode);
            var price = (float)signal.Product.LocalizedPrice;
            m_analyticsManager.SendPurchaseEvent(
                Level,
                signal.IsHardCurrency ? id : signal.RewardGroup,
                signal.StoreGroup,
                signal.RewardKey,
                price,
                currency,
                id,
                signal.RewardQuantity,
                signal.WasDouble
            );
            m_analyticsManager.SendTotalRevenueEvent(currency, signal.IapDataAnalyticsCost, isAdvertise: false);
            m_analyticsManager.SendPurchaseDeltaDNAEvent(
                signal.Product,
                signal.StoreGroup,
                signal.Rewards,
                Level,
                signal.RewardGroup,
                signal.PurchaseType,
                signal.WasDouble
            );
            m_facebook.SendPurchaseFacebookEvent(Level, id, signal.StoreGroup, signal.RewardKey, price, currency);
        });

    public void OnFreeProductCollectedSignal(OnFreeProductCollectedSignal signal) =>
        m_analyticsManager.SendCollectIAPFreeItemEvent(
            Level,
            signal.ID,
            signal.StoreGroup,
            m_itemManager.GetItem(signal.RewardId).Key,
            signal.RewardQuantity
        );

    public void OnSpecialOfferAppeared(OnSpecialOfferStartedSignal signal) => SendSpecialOfferEvent(signal);

    public void OnSpecialOfferPurchased(OnSpecialOfferPurchasedSignal signal) => SendSpecialOfferEvent(signal);

    public void OnPiggyBankAppeared(OnPiggyBankAppearedSignal signal) => SendPiggyEvent(signal);

    public void OnPiggyBankBought(OnPiggyBankBoughtSignal signal) => SendPiggyEvent(signal);

    public void OnPiggyBankMilestoneUpdated(OnPiggyBankMilestoneUpdatedSignal signal) => SendPiggyEvent(signal);

    public void OnDailyRewardCollected(OnDailyRewardCollectedSignal signal) =>
        m_analyticsManager.SendDailyRewardCollectedEvent(
            Level,
            signal.Day,
            signal.RewardKey,
            signal.RewardType,
            signal.RewardAmount
        );

    public void OnAdFinished(OnAdFinishedSignal signal) =>
        m_analyticsManager.SendOnAdFinishedInfoEvent(signal.PlacementKey, Lower(signal.RewardedAdAction), Level);

    public void OnRateMeReward(OnRateMeRewardSignal signal) =>
        m_analyticsManager.SendRateMeRewardEvent(Lower(signal.Action), signal.DetailedOrigin);

    public void OnChainOfferStartedEvent(OnChainOfferStartedSignal signal) =>
        SendChainOfferEvent(
            signal.ChainOffer,
            AnalyticsChainOfferActionType.Start,
            SecondsUntil(signal.ChainOffer.EndDate),
            StepsOf(signal.ChainOfferData)
        );

    /// <summary>Says nothing of an offer whose last step was bought, since that step has said so.</summary>
    public void OnChainOfferFinishEvent(OnChainOfferFinishedSignal signal)
    {
        var steps = StepsOf(signal.ChainOfferData);
        if (signal.Progress != steps + 1)
            SendChainOfferEvent(
                signal.ChainOffer,
                AnalyticsChainOfferActionType.Finish,
                Math.Max(0, SecondsUntil(signal.ChainOffer.EndDate)),
                steps,
                signal.Progress - 1
            );
    }

    public void OnChainOfferStepBoughtEvent(OnChainOfferStepBoughtSignal signal)
    {
        var (offer, steps) = (signal.ChainOffer, StepsOf(signal.ChainOfferData));
        var step = signal.ChainOfferData.ChainOfferStepDatas[signal.StepIndex - 1];
        var (reward, requirement) = (step.Rewards[0], step.Requirements[0]);
        var secondsLeft = SecondsUntil(offer.EndDate);
        m_analyticsManager.SendChainOfferEvent(
            Level,
            offer.Key,
            AnalyticsChainOfferActionType.Progress,
            secondsLeft,
            steps,
            offer.Duration,
            step.RequirementKey,
            signal.StepIndex,
            GetChainOfferStepRequirementType(requirement),
            (requirement as IAPRequirement)?.ProductId ?? "",
            signal.ChainOfferData.Store,
            GetChainOfferStepRewardKey(reward),
            GetChainOfferStepRewardType(reward),
            GetChainOfferStepRewardQuantity(reward),
            GetChainOfferStepRewardTotalAmount(reward)
        );
        if (signal.StepIndex == steps)
            SendChainOfferEvent(offer, AnalyticsChainOfferActionType.Finish, secondsLeft, steps, signal.StepIndex);
    }

    private static string Lower<T>(T action)
        where T : Enum => action.ToString().ToLowerInvariant();

    private static bool HasEvent(IItem item) => !string.IsNullOrEmpty(item.EventId);

    private static int StepsOf(ChainOfferData? data) => data?.ChainOfferStepDatas.Count ?? 0;

    private static string GetChainOfferStepRequirementType(Requirement requirement) =>
        requirement switch
        {
            ItemRequirement => "Free",
            AdvertiseRequirement => "WatchAD",
            IAPRequirement => "Purchase",
            _ => "",
        };

    private static int GetChainOfferStepRewardQuantity(Reward reward) =>
        reward switch
        {
            ItemReward item => item.Quantity,
            ShopItemAndAddLimitReward item => item.Quantity,
            _ => 1,
        };

    private string GetChainOfferStepRewardKey(Reward reward) =>
        reward switch
        {
            ItemReward item => m_itemManager.GetItem(item.ItemId).Key,
            ProfileAvatarReward avatar => avatar.Key,
            ShopItemAndAddLimitReward item => m_shopItemManager.GetShopItemById(item.ShopItemId)?.Key ?? "",
            _ => "",
        };

    private string GetChainOfferStepRewardType(Reward reward) =>
        reward switch
        {
            ItemReward item => m_itemManager.GetItem(item.ItemId).ItemType.ToString(),
            ProfileAvatarReward or ShopItemAndAddLimitReward => reward.RewardType,
            _ => "",
        };

    private int GetChainOfferStepRewardTotalAmount(Reward reward) =>
        reward switch
        {
            ItemReward item => m_storageManager.GetItemAmount(item.ItemId),
            ShopItemAndAddLimitReward item when m_shopItemManager.GetShopItemById(item.ShopItemId) is { } shopItem =>
                m_buildingManager.GetBuildingsCountOnUnlockedNeighborhoods(shopItem.BuildingId),
            _ => 1,
        };

    private CurrencyEventType GetEventType(IItem item, bool isAddEvent) =>
        (ItemID)item.Id switch
        {
            ItemID.Soft_Currency when isAddEvent => CurrencyEventType.EVENT_SOFT_CURRENCY_IN,
            ItemID.Soft_Currency => CurrencyEventType.EVENT_SOFT_CURRENCY_OUT,
            ItemID.Hard_Currency when isAddEvent => CurrencyEventType.EVENT_HARD_CURRENCY_IN,
            ItemID.Hard_Currency => CurrencyEventType.EVENT_HARD_CURRENCY_OUT,
            _ when !isAddEvent => CurrencyEventType.EVENT_GENERIC_ITEM_OUT,
            _ when HasEvent(item) && m_hud.m_hudEvents.HUDEventPool.Any(icon => icon.Event?.Data.Id == item.EventId) =>
                CurrencyEventType.EVENT_EVENT_CURRENCY_IN,
            _ => CurrencyEventType.EVENT_GENERIC_ITEM_IN,
        };

    private void SendItemEvent(
        IItem item,
        bool isAddEvent,
        int amount,
        int total,
        ActionType action,
        AnalyticsOrigin origin,
        string detailedOrigin
    ) =>
        m_analyticsManager.SendCurrencyEvent(
            GetEventType(item, isAddEvent),
            Level,
            item.Key,
            item.ItemType.ToString(),
            amount,
            total,
            action.ToString(),
            origin.ToString(),
            detailedOrigin
        );

    private void SendSpecialOfferEvent(SpecialOfferSignal signal) =>
        m_analyticsManager.SendSpecialOfferEvent(
            Level,
            signal.SpecialOfferKey,
            signal.CocurrentOffers,
            signal.RequirementID,
            signal.StoreID,
            signal.ServerSide,
            signal.Discount,
            signal.Duration,
            signal.RewardGroup,
            signal.TimeLeft,
            signal.ActionName,
            signal.GoogleOrAppleID
        );

    private void SendPiggyEvent(PiggyBankSignal signal) =>
        m_analyticsManager.SendPiggyEvent(
            Level,
            Lower(signal.PiggyMilestoneActionType),
            signal.ReachedMilestoneIndex,
            signal.TotalOfMilestones,
            signal.AmountAdded,
            signal.CurrencyOrigin,
            signal.UniqueKey,
            signal.TotalDuration,
            signal.TimeLeft,
            signal.LastMilestoneValue,
            signal.CurrentCurrencyValue,
            signal.StoreID,
            signal.GoogleOrAppleID
        );

    private void SendChainOfferEvent(
        ChainOffer offer,
        AnalyticsChainOfferActionType action,
        int secondsLeft,
        int steps,
        int step = 0
    ) =>
        m_analyticsManager.SendChainOfferEvent(
            Level,
            offer.Key,
            action,
            secondsLeft,
            steps,
            offer.Duration,
            stepId: step
        );
}
