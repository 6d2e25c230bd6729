using Solmira.Driving.Bots.Resort.Chores;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Production;
using Solmira.Resort.Production.Factories;
using Solmira.Resort.Production.Workshops;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Post;
using Solmira.Resort.Trade.Post.Screens;
using Solmira.Resort.Trade.Ships;
using Solmira.Resort.Trade.Ships.Screen;

namespace Solmira.Driving.Bots.Resort;

/// <summary>
/// How a newcomer gets what the open screen says they lack. They go by what the game has told them: a thing's tooltip names
/// the building that makes it, and the lessons say that visitors bring coins, ships bring materials, and a full storage is
/// emptied by selling.
/// </summary>
internal sealed class Legwork(GameDriver game)
{
    private readonly DismissScreens m_dismiss = new(game);

    public void Get(IEnumerable<Requirement> cost)
    {
        if (cost.SummedItems().FirstOrDefault(part => !game.CanPay([part])) is not { } missing)
            EarnExperience();
        else if (game.Item(missing.ItemId) is { IsMaterial: true })
            LoadShips();
        else if (missing.ItemId == Glances.COINS)
            Trade();
        else
            Fetch(missing);
    }

    /// <summary>As Cappy puts it, by making and trading.</summary>
    public void EarnExperience() => Trade();

    /// <summary>Takes what is ready in its maker's room, and starts as much as is asked for, or what that lacks.</summary>
    /// <returns>False if the player does not know how to come by it.</returns>
    public bool Make(IItem item, int amount)
    {
        if (MakerOf(item) is not { } maker || CardOf(maker, item) is not { } job)
            return false;
        if (!IsInRoomOf(maker))
        {
            m_dismiss.TryDo();
            game.Enter(maker);
        }
        if (game.CanCollectFrom(maker))
            game.CollectFrom(maker);
        else if (HasReady(maker))
        {
            Sell(item.ItemType);
            return true;
        }
        for (
            var coming = maker.JobsInTheQueue.Count(queued => queued.Job == job) * job.Product!.Quantity;
            coming < amount && game.Production.HasEmptySlot(maker) && game.CanPay(job.Requirements);
            coming += job.Product.Quantity
        )
            game.Queue(maker, job);
        if (job.Requirements.SummedItems().FirstOrDefault(input => !game.CanPay([input])) is { } missing)
            Fetch(missing);
        return true;
    }

    /// <summary>Serves every visitor who can be served, or else makes what one of them waits for.</summary>
    public void Trade()
    {
        if (!game.IsOpen(TradeDealService.TRADING_POST_KEY))
            return;
        if (game.FrontScreen is not TradingPostScreen)
        {
            m_dismiss.TryDo();
            game.OpenTradingPost();
        }
        if (game.Deals.Exists(game.Post.CanFinish))
            while (game.FrontScreen is TradingPostScreen && game.Deals.Find(game.Post.CanFinish) is { } ready)
                game.CompleteDeal(game.Post.AllDeals.ToList().IndexOf(ready));
        else if (game.Deals.Find(deal => Missing(deal).All(IsKnown)) is { } next)
            Fetch(Missing(next).First());
        else if (game.Deals.Count > 0)
            game.SkipDeal(game.Post.AllDeals.ToList().IndexOf(game.Deals[0]));
    }

    /// <summary>Mends the pier, unloads, and fills the crates, or makes what goes into one of them.</summary>
    public void LoadShips()
    {
        if (!game.IsOpen(CargoShipService.CargoShipKey))
        {
            Trade();
            return;
        }
        if (game.FrontScreen is not CargoShipScreen)
        {
            m_dismiss.TryDo();
            game.OpenHarbour();
        }
        game.Wait(1.5);
        foreach (var ship in game.Ships.Where(ship => ship.IsUnlocked || ship.CanUnlock()))
        {
            if (!ship.IsUnlocked)
                game.UnlockLane(ship.LaneIndex);
            else if (ship.CanCollectReward())
                game.UnloadShip(ship.LaneIndex);
            game.LoadShip(ship.LaneIndex);
        }
        var crates = game.Ships.Where(ship => ship.IsUnlocked).SelectMany(ship => game.BoxesOf(ship.LaneIndex));
        if (crates.FirstOrDefault(crate => !crate.IsDone && IsKnown(crate.ItemRequirement)) is { } empty)
            Fetch(empty.ItemRequirement);
        else
            Trade();
    }

    private IEnumerable<ItemRequirement> Missing(TradeDeal deal) =>
        deal.Requirements.SummedItems().Where(part => !game.CanPay([part]));

    private bool IsKnown(ItemRequirement part) =>
        game.Item(part.ItemId) is var item && MakerOf(item) is { } maker && CardOf(maker, item) is not null;

    private void Fetch(ItemRequirement part)
    {
        var item = game.Item(part.ItemId);
        Make(item, part.Quantity - game.Amount(item));
    }

    private IPlayerFactory? MakerOf(IItem item) =>
        game.Producers.Find(one =>
            item.Description.Contains(
                $"From the {game.Production.GetBuildingByFactoryGuid(one.Guid).Model.Name}",
                StringComparison.OrdinalIgnoreCase
            )
        );

    private Job? CardOf(IPlayerFactory maker, IItem item) =>
        game.JobsOf(maker).FirstOrDefault(job => job.Product!.ItemId == item.Id);

    private bool HasReady(IPlayerFactory maker) =>
        game.Production.GetListOccupiedShelves(maker).Count > 0
        || game.Production.GetWorkshopCompletedJobs(maker).Count > 0;

    private bool IsInRoomOf(IPlayerFactory maker) =>
        maker.Guid
        == game.FrontRoom switch
        {
            FactoryScreen factory => factory.Controller.PlayerFactory.Guid,
            WorkshopScreen hall => hall.CurrentFactory.Guid,
            _ => default,
        };

    /// <summary>Half of the largest pile that is no material.</summary>
    private void Sell(ItemType kind)
    {
        m_dismiss.TryDo();
        game.SellHalfOf(game.Held(kind).Where(item => !item.IsMaterial).MaxBy(game.Amount)!);
    }
}
