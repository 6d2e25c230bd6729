using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Production.Rooms;

/// <summary>The small things that the factories' and the workshops' screens do alike.</summary>
internal static class RoomKit
{
    /// <summary>The blue button that offers an advert, beside the time that it saves. It starts hidden.</summary>
    public static Node AdButton(out Button button, out Label text) =>
        Kit.Button(ButtonStyle.Secondary, out button, Kit.Icon("resort/icons/film", 48), Kit.Caption(out text))
            .Named("WatchAd")
            .Gap(4)
            .Padded(new Edges(14, 4, 18, 22))
            .AtLeast(140, 104)
            .Hidden();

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
