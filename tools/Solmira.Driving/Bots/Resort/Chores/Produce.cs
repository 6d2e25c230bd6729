using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Production;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>
/// Collects, and queues what is ordered. A producer that nobody needs makes a little stock, and all get their long jobs
/// when the visit is nearly over.
/// </summary>
internal sealed class Produce(GameDriver game, Plan plan) : IChore
{
    private const double PACKING_SECONDS = 150;
    private const int QUICK_SECONDS = 300;
    private const int ROOM_TO_KEEP = 12;
    private const int HERBS_IN_STOCK = 10;
    private const int PRODUCTS_IN_STOCK = 6;

    private bool IsPacking => plan.SecondsLeft < PACKING_SECONDS;

    public bool TryDo()
    {
        var waiting = game.Producers.Where(one => game.CanCollectFrom(one) || NextJob(one) is not null);
        if (waiting.MinBy(one => game.Production.GetUncompletedJobs(one).Count) is not { } producer)
            return false;
        game.Enter(producer);
        WorkIn(producer);
        return true;
    }

    private void WorkIn(IPlayerFactory producer)
    {
        if (game.CanCollectFrom(producer))
            game.CollectFrom(producer);
        for (plan.Forget(); NextJob(producer) is { } job; plan.Forget())
            game.Queue(producer, job);
    }

    private Job? NextJob(IPlayerFactory producer)
    {
        if (!game.Production.HasEmptySlot(producer))
            return null;
        var possible = game.JobsOf(producer).Where(job => game.CanPay(job.Requirements)).ToList();
        var ordered = plan.Orders.Jobs.Where(possible.Contains).ToList();
        var isIdle = producer.JobsInTheQueue.Count == 0 || game.HasMachines(producer);
        if (IsPacking)
            return ordered.Find(plan.Orders.ForTheStory.Contains)
                ?? ordered.MaxBy(job => job.BaseTime)
                ?? ForStock(possible);
        return ordered.Find(job => job.BaseTime < plan.SecondsLeft && job.BaseTime <= QUICK_SECONDS)
            ?? (
                isIdle
                    ? ordered.FirstOrDefault() ?? ForStock(possible.Where(job => job.BaseTime <= QUICK_SECONDS))
                    : null
            );
    }

    private Job? ForStock(IEnumerable<Job> jobs) =>
        jobs.Where(job =>
                game.Storage.HasCapacity(job.Product!.ItemId, ROOM_TO_KEEP)
                && Stocked(job) < 1
                && job.Requirements.SummedItems().All(input => plan.Orders.Spare(input.ItemId) >= input.Quantity)
            )
            .OrderBy(Stocked)
            .ThenByDescending(job => IsPacking ? job.BaseTime : -job.BaseTime)
            .FirstOrDefault();

    /// <summary>The share of a full stock that is there. A larger storage holds a larger one.</summary>
    private double Stocked(Job job)
    {
        var item = game.Item(job.Product!.ItemId);
        var full =
            item.ItemType == ItemType.BUD
                ? Math.Max(HERBS_IN_STOCK, game.Storage.GetStorageCapacity(ItemType.BUD) / 8)
                : PRODUCTS_IN_STOCK;
        return (double)plan.Orders.Spare(item.Id) / full;
    }
}
