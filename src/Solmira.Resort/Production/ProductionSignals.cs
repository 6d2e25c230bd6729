namespace Solmira.Resort.Production;

/// <summary>Something that has happened in one producer.</summary>
internal interface IProducerSignal
{
    IPlayerFactory PlayerFactory { get; }
}

/// <summary>The table has been read.</summary>
internal sealed record OnFactoriesLoadedSignal;

/// <summary>A producer's saved queue has come to life.</summary>
internal sealed record OnJobsLoadedSignal(IPlayerFactory PlayerFactory) : IProducerSignal;

/// <param name="JobViewIndex">The machine that it was dropped on, or -1 in a factory.</param>
internal sealed record OnAddFactoryJobSignal(Job Job, IPlayerFactory PlayerFactory, int JobViewIndex) : IProducerSignal;

/// <summary>The last free machine has been given a job.</summary>
internal sealed record OnFullProductionInWorkshopSignal(IPlayerFactory PlayerFactory) : IProducerSignal;

/// <summary>A job's time has run out, without a speed-up.</summary>
internal sealed record OnJobDoneAutomaticallySignal(IPlayerFactory PlayerFactory) : IProducerSignal;

/// <summary>A factory's product has moved from the queue to a shelf.</summary>
/// <param name="Job">The next one in the queue, if any.</param>
internal sealed record OnCollectFactoryJobSignal(Job? Job, IPlayerFactory PlayerFactory, bool IsRefresh)
    : IProducerSignal;

/// <summary>A machine has handed over its product and is empty again.</summary>
internal sealed record OnCollectWorkshopJobSignal(IPlayerFactory PlayerFactory) : IProducerSignal;

/// <summary>A machine's product is being taken; its job is still in the queue.</summary>
internal sealed record OnCollectParallelFactoryProductSignal(
    IPlayerFactory PlayerFactory,
    int ItemId,
    int JobId,
    Vector2 ExplosionPosition
) : IProducerSignal;

/// <summary>A shelf has been emptied, by the player or by the end of an event.</summary>
/// <param name="JobId"><see cref="NO_JOB"/> if no current job makes the product.</param>
internal sealed record OnRemoveFactoryProductSignal(
    int ItemId,
    IPlayerFactory PlayerFactory,
    int JobId,
    Vector2 ExplosionPosition
) : IProducerSignal
{
    public const int NO_JOB = -1;
}

internal sealed record OnAllProducedItemsWereCollectedSignal(IPlayerFactory PlayerFactory) : IProducerSignal;

/// <summary>A job has been finished for gems or a coupon.</summary>
internal sealed record OnSpeedUpProductSignal(IPlayerFactory PlayerFactory) : IProducerSignal;

internal sealed record OnFactoryProductStartDrag;

internal sealed record OnBlueprintProducedSignal(string ItemName, bool IsSpeedUpTask);
