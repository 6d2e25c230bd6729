using Solmira.Resort.Economy.Events;
using Solmira.Resort.Production.Factories;

namespace Solmira.Resort.Production;

// The products of an event go with it, and nothing is paid back for them.
internal sealed partial class GameFactoryManager
{
    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    /// <summary>Whether it belongs to no event, or to one that is running.</summary>
    public bool IsInSeason(ItemReward product) => IsInSeason(ItemOf(product));

    public void CheckEventItemInShelves(IPlayerFactory playerFactory)
    {
        foreach (var (index, product) in RecordOf(playerFactory).GetItemsProducedOrdenBy().Index())
        {
            if (product is null || IsInSeason(product))
                continue;
            if (
                m_screenManager.ScreensStack.OfType<FactoryScreen>().FirstOrDefault() is { } screen
                && screen.FactoryId == playerFactory.Guid
            )
                screen.Hide();
            EmptyShelf(index, new(product.ItemId, playerFactory, OnRemoveFactoryProductSignal.NO_JOB, Vector2.Zero));
        }
    }

    /// <summary>Queues a factory's jobs anew as the table has them now, each with the start that it had.</summary>
    public void CheckEventItemInQueue(IPlayerFactory playerFactory)
    {
        if (playerFactory.JobsInTheQueue is [])
            return;
        JobItem?[] queued = [.. playerFactory.JobsInTheQueue];
        m_persistence.CleanJobsInTheQueue(playerFactory);
        foreach (var jobItem in queued)
            if (jobItem is null)
                Log.Warning("[GameFactoryManager][CheckEventItemInQueue] JobItem is null");
            else if (playerFactory.Jobs.Find(job => job.Id == jobItem.JobId) is { } job && CanStayQueued(job))
                m_persistence.AddFactoryProductInQueue(playerFactory, job, jobItem.StartTime);

        // What held it up may have gone with the event.
        if (playerFactory.JobsInTheQueue is [{ StartTime: null }, ..])
            m_persistence.StartNextJob(playerFactory, this, null);
    }

    private static bool IsOfNoEvent(IItem item) => string.IsNullOrEmpty(item.EventId);

    private bool IsInSeason(IItem item) => IsOfNoEvent(item) || m_eventManager.IsCurrentEvent(item.EventId);

    private bool CanStayQueued(Job job)
    {
        if (job.Product is { } product)
            return IsInSeason(product);
        Log.Error($"Job removed because the itemReward is invalid JobID: {job.Id}");
        return false;
    }
}
