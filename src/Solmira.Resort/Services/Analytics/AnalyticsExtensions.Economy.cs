using Corvane.SDK;
using Solmira.Common.Platform.Analytics;
using Solmira.Common.Platform.Billing;
using Solmira.Common.Services.Analytics;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Shop.Purchases;
using static Solmira.Common.Services.Analytics.AnalyticsExtensions;

namespace Solmira.Resort.Services.Analytics;

// Goods and money, purchases and offers.
internal static partial class AnalyticsExtensions
{
    private static readonly string[] s_currencyEvents =
    [
        "hardCurrencyIn",
        "hardCurrencyOut",
        "softCurrencyIn",
        "softCurrencyOut",
        "genericItemIn",
        "genericItemOut",
        "eventCurrencyIn",
        "xpPointIn",
        "appealIn",
    ];

    internal enum CurrencyEventType
    {
        EVENT_HARD_CURRENCY_IN,
        EVENT_HARD_CURRENCY_OUT,
        EVENT_SOFT_CURRENCY_IN,
        EVENT_SOFT_CURRENCY_OUT,
        EVENT_GENERIC_ITEM_IN,
        EVENT_GENERIC_ITEM_OUT,
        EVENT_EVENT_CURRENCY_IN,
        EVENT_XP_POINT_IN,
        EVENT_APPEAL_IN,
    }

    /// <summary>Tells the advertisers' service of a purchase.</summary>
    public static void SendPurchaseFacebookEvent(
        this IFacebookAnalytics service,
        int level,
        string packageId,
        string storeGroup,
        string rewardID,
        float price,
        string currency
    )
    {
        Parameter[] parameters =
        [
            .. DefaultParameters(),
            Level(level),
            new("packageId", packageId),
            new("storeGroup", storeGroup),
            new("rewardKey", rewardID),
            new("revenue", price),
            new("currency", currency),
        ];
        service.LogPurchase(price, currency, parameters.ToDictionary(each => each.Name, each => each.Value));
    }

    extension(IAnalyticsManager manager)
    {
        public void SendCurrencyEvent(
            CurrencyEventType eventType,
            int level,
            string currencyKey,
            string currencyType,
            int currencyAmount,
            int currencyBalance,
            string actionType,
            string currencyOrigin,
            string? currencyDetailedOrigin
        ) =>
            manager.Send(
                s_currencyEvents.ElementAtOrDefault((int)eventType) ?? "",
                [
                    Level(level),
                    new("currencyKey", currencyKey),
                    new("currencyType", currencyType),
                    new("currencyAmount", currencyAmount),
                    .. When(
                        eventType
                            is CurrencyEventType.EVENT_HARD_CURRENCY_OUT
                                or CurrencyEventType.EVENT_SOFT_CURRENCY_OUT
                                or CurrencyEventType.EVENT_GENERIC_ITEM_OUT,
                        new Parameter("currencyUsage", actionType)
                    ),
                    new("currencyOrigin", currencyOrigin),
                    new("currencyDetailedOrigin", currencyDetailedOrigin ?? ""),
                    new("currencyBalance", currencyBalance),
                ]
            );

        public void SendPurchaseEvent(
            int level,
            string packageId,
            string storeGroup,
            string rewardID,
            float price,
            string currency,
            string productID,
            int rewardQuantity,
            bool isDoubleReward
        ) =>
            manager.Send(
                "purchase",
                [
                    Level(level),
                    new("packageId", packageId),
                    new("storeGroup", storeGroup),
                    new("rewardKey", rewardID),
                    new("revenue", price),
                    new("currency", currency),
                    new("productID", productID),
                    new("rewardQuantity", rewardQuantity),
                    .. When(isDoubleReward, new Parameter("isDoubleReward", true)),
                ]
            );

        public void SendTotalRevenueEvent(string currency, double revenue, bool isAdvertise) =>
            manager.Send(
                "totalRevenue",
                new("revenue", revenue),
                new("currency", currency),
                new("isAdvertise", isAdvertise)
            );

        /// <summary>The platform's own parts of a receipt are left out: a desktop has no store that writes them.</summary>
        public void SendPurchaseDeltaDNAEvent(
            BillingProduct product,
            string storeGroup,
            IEnumerable<Reward> rewards,
            int playerLevel,
            string rewardGroup,
            string purchaseType,
            bool isDoubleReward
        )
        {
            var orderId = IAPService.GetOrderIDFromReceipt(product.Receipt);
            var analyticsEvent = UseDeltaDNAEvent("transaction");
            analyticsEvent.AddDefaultParameters();
            analyticsEvent.Parameters.AddRange([
                new("playerID", CorvaneSDK.Player.Player?.PlayerId),
                new("transactionName", product.LocalizedTitle),
                .. WhenGiven("transactionID", orderId == "" ? product.TransactionId : orderId),
                new("productID", product.StoreId),
                new("transactionType", "PURCHASE"),
                new(
                    "productsReceived",
                    new DeltaDNAProduct { Items = [.. rewards.Select(Describe).OfType<DeltaDNAProduct.Item>()] }
                ),
                new(
                    "productsSpent",
                    new DeltaDNAProduct
                    {
                        RealCurrency = new(
                            product.IsoCurrencyCode,
                            DeltaDNAProduct.ConvertCurrency(product.LocalizedPrice)
                        ),
                    }
                ),
                Level(playerLevel),
                new("rewardGroup", rewardGroup),
                new("purchaseType", purchaseType),
                .. When(isDoubleReward, new Parameter("isDoubleReward", true)),
            ]);
            manager.SendEvent(analyticsEvent);
        }

        public void SendCollectIAPFreeItemEvent(
            int level,
            int id,
            string storeGroup,
            string rewardKey,
            int rewardQuantity
        ) =>
            manager.Send(
                "freeItemReward",
                Level(level),
                new("iapId", id),
                new("storeGroup", storeGroup),
                new("rewardKey", rewardKey),
                new("rewardQuantity", rewardQuantity)
            );

        public void SendSpecialOfferEvent(
            int level,
            string offerKey,
            int cocurrentOffers,
            string requirementID,
            string storeID,
            bool serverSide,
            int discount,
            int duration,
            string rewardGroup,
            int timeLeft,
            string actionName,
            string? googleOrAppleID
        ) =>
            manager.Send(
                "specialOffer",
                Level(level),
                new("specialOfferKey", offerKey),
                new("specialOfferCocurrent", cocurrentOffers),
                new("specialOfferRequirementID", requirementID),
                new("storeID", storeID),
                new("isServerSide", serverSide),
                new("specialOfferDiscount", discount),
                new("totalDuration", duration),
                new("specialOfferRewardGroup", rewardGroup),
                new("remainingDuration", timeLeft),
                new("actionName", actionName),
                new("storePrice", googleOrAppleID)
            );

        public void SendChainOfferEvent(
            int userLevel,
            string specialOfferKey,
            AnalyticsChainOfferActionType actionName,
            int remainingDuration,
            int stepQuantity,
            int totalDuration,
            string requirementId = "",
            int stepId = 0,
            string stepType = "",
            string storePrice = "",
            string storeId = "",
            string currencyKey = "",
            string currencyType = "",
            int currencyAmount = 0,
            int currencyBalance = 0
        ) =>
            manager.Send(
                "chainOffer",
                [
                    Level(userLevel),
                    new("specialOfferKey", specialOfferKey),
                    new("actionName", actionName.ToString()),
                    .. When(stepId != 0, new Parameter("stepId", stepId)),
                    .. When(
                        actionName == AnalyticsChainOfferActionType.Progress,
                        new("currencyKey", currencyKey),
                        new("currencyType", currencyType),
                        new("currencyAmount", currencyAmount),
                        new("currencyBalance", currencyBalance),
                        new("stepType", stepType),
                        new("specialOfferRequirementID", requirementId)
                    ),
                    .. When(!string.IsNullOrEmpty(storePrice), new("storePrice", storePrice), new("storeID", storeId)),
                    new("stepQuantity", stepQuantity),
                    new("remainingDuration", remainingDuration),
                    new("totalDuration", totalDuration),
                ]
            );

        public void SendPiggyEvent(
            int level,
            string actionName,
            int milestonesCompleted,
            int milestoneTotal,
            int currencyAmount,
            string? currencyOrigin,
            string piggyBankUniqueKey,
            int totalDuration,
            int remainingDuration,
            int lastMilestoneValue,
            int currentCurrencyValue,
            string storeID,
            string? googleOrAppleID
        ) =>
            manager.Send(
                "piggyBankInfo",
                [
                    Level(level),
                    new("actionName", actionName),
                    new("milestonesCompleted", milestonesCompleted),
                    new("milestonesTotal", milestoneTotal),
                    new("currencyKey", "hard_currency"),
                    new("currencyType", "HARD_CURRENCY"),
                    new("currencyAmount", currencyAmount),
                    .. WhenGiven("currencyOrigin", currencyOrigin),
                    new("piggyBankID", piggyBankUniqueKey),
                    new("totalDuration", totalDuration),
                    new("remainingDuration", remainingDuration),
                    new("totalCapacity", lastMilestoneValue),
                    new("filledCapacity", currentCurrencyValue),
                    new("storeID", storeID),
                    new("storePrice", googleOrAppleID),
                ]
            );

        public void SendDailyRewardCollectedEvent(
            int level,
            int day,
            string rewardKey,
            string rewardType,
            int rewardAmount
        ) =>
            manager.Send(
                "dailyReward",
                Level(level),
                new("dailyRewardDay", day),
                new("currencyKey", rewardKey),
                new("currencyType", rewardType),
                new("currencyAmount", rewardAmount)
            );

        public void SendOnAdFinishedInfoEvent(string placement, string actionName, int level) =>
            manager.Send("adInfo", new("adPlacement", placement), new("actionName", actionName), Level(level));

        public void SendRateMeRewardEvent(string action, string? detailedOrigin) =>
            manager.Send("rateInfo", [new("actionName", action), .. WhenGiven("interactionOrigin", detailedOrigin)]);

        /// <summary>A negative number is not known, and left out; for the level, one below -998.</summary>
        public void SendOnRemoveCoupon(
            string couponID,
            string buildingID,
            int cargoShipLaneID,
            int remainingDuration,
            string? productID,
            int productQuantity,
            int buildingLevel,
            int buildingSlots
        ) =>
            manager.Send(
                "couponInfo",
                [
                    new("couponID", couponID),
                    new("buildingID", buildingID),
                    .. WhenKnown("laneID", cargoShipLaneID),
                    .. WhenKnown("remainingDurationMinutes", remainingDuration),
                    .. WhenGiven("productID", productID),
                    .. WhenKnown("productQuantity", productQuantity),
                    .. WhenKnown("currentBuildingStage", buildingLevel, least: -998),
                    .. WhenKnown("slotsAmount", buildingSlots),
                ]
            );

        public void SendStorageFullEvent(
            int level,
            string actionName,
            string buildingKey,
            int buildingStage,
            int capacity,
            int usedCapacity,
            float percetageUsedCapacity
        )
        {
            var kind = buildingKey == StorageKeys.WAREHOUSE ? "buds" : "products";
            manager.Send(
                "storageFull",
                Level(level),
                new("actionName", actionName),
                new("buildingKey", buildingKey),
                new("currentBuildingStage", buildingStage),
                new("filledCapacity", usedCapacity),
                new($"{kind}Capacity", percetageUsedCapacity),
                new($"{kind}StorageCapacity", capacity)
            );
        }
    }

    private static DeltaDNAProduct.Item? Describe(Reward reward) =>
        reward switch
        {
            ItemReward item => new($"{item.ItemId}", "item", item.Quantity),
            ShopItemReward item => new($"{item.ShopItemId}", "shopItem", item.Quantity),
            ShopItemAndAddLimitReward item => new($"{item.ShopItemId}", "shopItemAndAddLimit", item.Quantity),
            _ => null,
        };
}
