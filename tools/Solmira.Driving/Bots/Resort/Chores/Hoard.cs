using Solmira.Resort.Production;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>The careless way to produce: anything at all, until the storage is full.</summary>
internal sealed class Hoard(GameDriver game, Random random) : IChore
{
    public bool TryDo()
    {
        if (game.Producers.FindAll(one => game.CanCollectFrom(one) || Possible(one) is not []) is not [_, ..] waiting)
            return false;
        var producer = waiting[random.Next(waiting.Count)];
        game.Enter(producer);
        game.CollectFrom(producer);
        while (Possible(producer) is [_, ..] jobs)
            game.Queue(producer, jobs[random.Next(jobs.Count)]);
        return true;
    }

    private List<Job> Possible(IPlayerFactory producer) =>
        game.Production.HasEmptySlot(producer)
            ? [.. game.JobsOf(producer).Where(job => game.CanPay(job.Requirements))]
            : [];
}
