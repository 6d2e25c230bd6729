namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>The careless way to spend: every gem on hurrying, every coin on trinkets, and now and then a sale of anything.</summary>
internal sealed class Squander(GameDriver game, Plan plan, Random random) : IChore
{
    private static readonly TimeSpan s_betweenSales = TimeSpan.FromMinutes(4);

    private DateTime m_nextSale;

    public bool TryDo() => TrySell() || TryHurry() || TryBuy();

    private bool TrySell()
    {
        if (game.Now < m_nextSale)
            return false;
        m_nextSale = game.Now + s_betweenSales;
        var held = game.Held(ItemType.FACTORY_PRODUCT).Concat(game.Held(ItemType.BUD));
        if (Any(held.Where(item => item.ItemType != ItemType.COUPOM)) is not { } item)
            return false;
        game.SellHalfOf(item);
        return true;
    }

    private bool TryHurry()
    {
        var running = game.Producers.Where(one =>
            !game.HasMachines(one)
            && one.JobsInTheQueue is [{ StartTime: not null } first, ..]
            && first.GetDateToComplete() > game.Now.AddSeconds(15)
            && game.CanPay([game.Production.GetSpeedUpCost(one, first)])
        );
        if (Any(running) is not { } producer)
            return false;
        game.Enter(producer);
        game.SpeedUpFactory();
        return true;
    }

    private bool TryBuy()
    {
        var trinkets = game.Catalogue.Where(item =>
            item.AppealReward is not null || item.ShopItemLimits[0].TotalAmount < 50
        );
        if (
            Any(trinkets.Where(item => plan.Savings.Allow(item.Requirements, matters: true))) is not { } item
            || game.PlotFor(item) is null
        )
            return false;
        game.BuyFromShop(item);
        return true;
    }

    private T? Any<T>(IEnumerable<T> choices)
        where T : class => choices.ToList() is [_, ..] all ? all[random.Next(all.Count)] : null;
}
