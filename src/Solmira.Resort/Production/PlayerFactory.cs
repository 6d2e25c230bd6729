namespace Solmira.Resort.Production;

/// <summary>One producing building, as screens and services see it. There is one for each, refreshed whenever it is asked for.</summary>
internal interface IPlayerFactory
{
    /// <summary>The id of the building.</summary>
    Guid Guid { get; }
    int FactoryModelId { get; }
    string FactoryKey { get; }
    int Level { get; }

    /// <summary>In the order of the player levels that unlock them.</summary>
    List<Job> Jobs { get; }

    /// <summary>Always null: the building keeps the time of its upgrade.</summary>
    DateTime? UpgradeStartTime { get; }

    /// <summary>The saved queue itself, front first.</summary>
    List<JobItem> JobsInTheQueue { get; }
}

internal sealed class PlayerFactory(Guid guid, int factoryModelId, string factoryKey, List<JobItem> jobsInTheQueue)
    : IPlayerFactory
{
    public Guid Guid => guid;
    public int FactoryModelId => factoryModelId;
    public string FactoryKey => factoryKey;
    public int Level { get; private set; }
    public List<Job> Jobs { get; private set; } = [];
    public DateTime? UpgradeStartTime => null;
    public List<JobItem> JobsInTheQueue => jobsInTheQueue;

    public void UpdatePlayerFactory(int level, List<Job> jobs) => (Level, Jobs) = (level, jobs);
}
