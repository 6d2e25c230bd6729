using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Production;

internal static class SpeedUpCoupons
{
    /// <summary>Trades a coupon for the gems that finishing a job takes, which the speed-up then consumes.</summary>
    /// <param name="left">Of the job, for analytics.</param>
    public static void RedeemSpeedUpCoupon(
        this StorageManager storage,
        ItemRequirement cost,
        string factoryKey,
        TimeSpan left,
        AnalyticsOrigin origin
    )
    {
        storage.AddItem(cost.ItemId, cost.Quantity, ActionType.SpeedUp, origin, detailedOrigin: "Coupon");
        storage.RemoveCoupon(
            (int)ItemID.Speed_Up_Product_Coupom,
            1,
            ActionType.SpeedUp,
            origin,
            factoryKey,
            "FactoryProductSpeedUpCoupon",
            remaingDurationMinutes: (int)left.TotalMinutes,
            productID: $"{cost.ItemId}",
            productQuantity: cost.Quantity
        );
    }
}
