using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Production;
using Solmira.Resort.Trade.Dealer;
using Solmira.Resort.Trade.Post.Screens;
using Solmira.Resort.Trade.Ships.Screen;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Spends coupons where they save the longest wait, and a Merchant's Pass on what takes the longest to make.</summary>
internal sealed class SpendCoupons(GameDriver game, Plan plan) : IChore
{
    private const int LONG_SECONDS = 900;

    public bool TryDo() => TryServe() || TryLoad() || TryHurryShip() || TryHurryJob() || TrySendZuzu();

    private bool TryServe()
    {
        if (
            !Holds(ItemID.Trading_Post_Deal_Coupom)
            || Longest(game.OpenDeals, deal => plan.Orders.Effort(deal.Requirements.SummedItems())) is not { } deal
        )
            return false;
        if (game.FrontScreen is not TradingPostScreen)
            game.OpenTradingPost();
        game.ChooseDeal(game.Post.AllDeals.ToList().IndexOf(deal));
        game.Tap("TradingPostScreen/Coupon");
        game.Wait(DealCelebration.SECONDS + 0.1);
        return true;
    }

    private bool TryLoad()
    {
        var boxes =
            from ship in game.Ships
            where ship.IsUnlocked
            from crate in game.BoxesOf(ship.LaneIndex).Index()
            where crate.Item is { IsDone: false, CanDeliver: false }
            select new
            {
                ship.LaneIndex,
                crate.Index,
                Asked = crate.Item.ItemRequirement,
            };
        if (
            !Holds(ItemID.Cargoship_Fill_Box_Coupom)
            || Longest(boxes, one => plan.Orders.Effort([one.Asked])) is not { } box
        )
            return false;
        OpenHarbour();
        game.PressBox(box.LaneIndex, box.Index);
        game.Tap("CargoShipPopUpScreen/Coupon");
        game.Wait(0.4);
        return true;
    }

    private bool TryHurryShip()
    {
        if (
            !Holds(ItemID.Cargoship_SpeedUp_Coupom)
            || Longest(game.Ships.Where(ship => ship.IsUnderWay), ship => SecondsTo(ship.GetCooldown())) is not { } ship
        )
            return false;
        OpenHarbour();
        game.Tap($"Lane{ship.LaneIndex + 1}/Coupon");
        game.Wait(0.4);
        return true;
    }

    private bool TryHurryJob()
    {
        var running = game.Producers.Where(one =>
            !game.HasMachines(one) && one.JobsInTheQueue is [{ StartTime: not null }, ..]
        );
        if (
            !Holds(ItemID.Speed_Up_Product_Coupom)
            || Longest(running, one => SecondsTo(one.JobsInTheQueue[0].GetDateToComplete())) is not { } producer
        )
            return false;
        game.Enter(producer);
        game.Tap("SpeedUpCoupon");
        return true;
    }

    private bool TrySendZuzu()
    {
        if (
            !(Holds(ItemID.Drug_Dealer_Contract_Coupom) || game.Wagon.SingleContractActiveState)
            || !game.IsOpen(DrugDealerService.DRUG_DEALER_KEY)
            || game.Wagon.HiringBreakTime > game.Now
            || Longest(plan.Orders.Jobs.Where(IsFetched), job => job.BaseTime) is not { } job
        )
            return false;
        game.TapBuilding(game.BuildingOf(DrugDealerService.DRUG_DEALER_KEY));
        game.AskZuzu();
        if (!game.Wagon.SingleContractActiveState)
            game.HireZuzuByCoupon();
        var key = game.Item(job.Product!.ItemId).Key;
        game.ScrollTo($"Drawers/{key}", "Drawers");
        game.SendZuzuFor(key);
        game.BuyOffer(1);
        return true;
    }

    private bool IsFetched(Job job) =>
        game.Resolve<DrugDealerHiringManager>().GetHiringItems().Exists(item => item.Id == job.Product!.ItemId);

    private bool Holds(ItemID coupon) => game.Storage.GetItemAmount((int)coupon) > 0;

    private void OpenHarbour()
    {
        if (game.FrontScreen is not CargoShipScreen)
            game.OpenHarbour();
        game.Wait(1.5);
    }

    private double SecondsTo(DateTime? end) => end is { } time ? (time - game.Now).TotalSeconds : 0;

    /// <summary>The one that takes the longest, if that is long.</summary>
    private static T? Longest<T>(IEnumerable<T> choices, Func<T, double> seconds)
        where T : class => choices.Where(one => seconds(one) >= LONG_SECONDS).MaxBy(seconds);
}
