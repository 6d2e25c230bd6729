using Newtonsoft.Json;
using Solmira.Resort.Trade;

namespace Solmira.Resort.Activities.Party;

/// <summary>What one more full booth earns, whichever booth that is.</summary>
[StoredAs("PartyRoomGroup")]
internal sealed class PartyRoomGroup
{
    [JsonProperty("index")]
    public int Index { get; init; }

    [JsonProperty("rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Rewards { get; init; } = [];
}

/// <summary>One party: a preparation, and then a time in which the crates of its booths can be filled.</summary>
internal interface IPartyRoom
{
    event Action? OnFinishByTime;

    int Id { get; }

    /// <summary>The preparation, in seconds from <see cref="CreationDate"/>.</summary>
    float Cooldown { get; }

    /// <summary>In seconds from the moment at which the game saw the preparation end.</summary>
    float Duration { get; }

    DateTime CreationDate { get; }

    /// <summary>The crates of each booth.</summary>
    IReadOnlyList<IReadOnlyList<IDealRequirement>> Requirements { get; }

    IReadOnlyList<PartyRoomGroup> PartyRoomGroups { get; }
    int TotalLanes { get; }
    int TotalCrates { get; }
    int FilledLanes { get; }
    int FilledCrates { get; }

    /// <summary>The booths are open.</summary>
    bool Started { get; }

    /// <summary>The preparation is running, during which the tent looks festive.</summary>
    bool PartyStarted { get; }

    TimeSpan LeftTimeToStartPartyRoom { get; }
    TimeSpan LeftTimeToEndPartyRoom { get; }

    /// <summary>Begins to watch the clock.</summary>
    void Init();

    void SkipCooldown();

    /// <summary>Ends it, and pays a group for each full booth.</summary>
    void Complete();

    bool IsGroupCompleted(int index);

    int RequirementsCompletedByIndex(int index);

    /// <summary>Each crate for itself, though several may ask for the same goods. Nothing calls this yet.</summary>
    int RequirementsCompletableByLane(int laneIndex);
}

/// <inheritdoc cref="IPartyRoom"/>
[StoredAs("PartyRoom")]
[JsonObject(MemberSerialization.OptIn)]
internal sealed class PartyRoom : IPartyRoom
{
    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [JsonProperty("requirements")]
    private List<List<IDealRequirement>> m_requirements = [];

    [JsonProperty("party_room_groups")]
    private List<PartyRoomGroup> m_partyRoomGroups = [];

    private Routine? m_wait;

    public event Action? OnFinishByTime;

    [JsonProperty("id")]
    public int Id { get; private set; }

    [JsonProperty("cooldown")]
    public float Cooldown { get; private set; }

    [JsonProperty("duration")]
    public float Duration { get; private set; }

    [JsonProperty("creation_date")]
    public DateTime CreationDate { get; private set; }

    /// <summary>The least date until the booths open.</summary>
    [JsonProperty("start_date")]
    public DateTime StartDate { get; private set; } = DateTime.SpecifyKind(DateTime.MinValue, DateTimeKind.Utc);

    public IReadOnlyList<IReadOnlyList<IDealRequirement>> Requirements => m_requirements;
    public IReadOnlyList<PartyRoomGroup> PartyRoomGroups => m_partyRoomGroups;
    public int TotalLanes => m_requirements.Count;
    public int TotalCrates => m_requirements.Sum(lane => lane.Count);
    public int FilledLanes => Enumerable.Range(0, TotalLanes).Count(IsGroupCompleted);
    public int FilledCrates => Enumerable.Range(0, TotalLanes).Sum(RequirementsCompletedByIndex);
    public bool Started => LeftTimeToStartPartyRoom <= TimeSpan.Zero;
    public bool PartyStarted => !Started;
    public TimeSpan LeftTimeToStartPartyRoom => CreationDate - m_timeManager.UtcNow + TimeSpan.FromSeconds(Cooldown);
    public TimeSpan LeftTimeToEndPartyRoom => StartDate - m_timeManager.UtcNow + TimeSpan.FromSeconds(Duration);

    public void Init() => CalculateState();

    public void SkipCooldown()
    {
        StopWaiting();

        // The clock may have been set back since.
        var now = m_timeManager.UtcNow;
        CreationDate = CreationDate < now ? CreationDate : now;

        // Whole seconds, which single precision cannot round into the future.
        Cooldown = (float)Math.Floor((now - CreationDate).TotalSeconds);
        CalculateState();
    }

    public void Complete()
    {
        StopWaiting();
        var info = new RewardClaimerInfo(Vector2.Zero, ActionType.PartyRoom, AnalyticsOrigin.PartyRoom);
        foreach (var group in m_partyRoomGroups.Take(FilledLanes))
            m_rewardService.ForceClaim(group.Rewards, info);
    }

    public bool IsGroupCompleted(int index) => m_requirements[index].TrueForAll(crate => crate.IsDone);

    public int RequirementsCompletedByIndex(int index) => m_requirements[index].Count(crate => crate.IsDone);

    public int RequirementsCompletableByLane(int laneIndex) =>
        m_requirements[laneIndex].Count(crate => !crate.IsDone && crate.CanDeliver);

    /// <summary>Leaves out the crates and prizes whose item has left the catalogue since the save.</summary>
    /// <returns>Whether there were any.</returns>
    public bool DropUnknownItems(IItemManager items) =>
        m_requirements.Sum(lane => lane.RemoveAll(crate => items.FindItem(crate.ItemId) is null))
            + m_partyRoomGroups.Sum(group =>
                group.Rewards.RemoveAll(reward => reward is ItemReward prize && items.FindItem(prize.ItemId) is null)
            )
        > 0;

    private void CalculateState()
    {
        if (m_wait is null)
            m_wait = Coroutiner.DoCoroutine(Run());
        else
            Log.Error("[PartyRoom][CalculateState] Party room has already been calculated");
    }

    // Both waits ask the clock, so time spent in the background or asleep counts too.
    private IEnumerator<Wait> Run()
    {
        if (!Started)
            yield return Wait.Until(() => Started);
        if (StartDate == DateTime.MinValue)
        {
            StartDate = m_timeManager.UtcNow;
            m_signalBus.Fire<OnStartPartyRoomSignal>();
        }
        yield return Wait.Frame;
        yield return Wait.Until(() => LeftTimeToEndPartyRoom <= TimeSpan.Zero);
        OnFinishByTime?.Invoke();
    }

    private void StopWaiting()
    {
        m_wait?.Stop();
        m_wait = null;
    }

    internal sealed class Factory : FactoryBase
    {
        /// <summary>Its preparation begins now.</summary>
        public PartyRoom Create(
            int id,
            float cooldown,
            float duration,
            List<List<IDealRequirement>> lanes,
            IEnumerable<PartyRoomGroup> groups
        )
        {
            var party = Container.Create<PartyRoom>();
            (party.Id, party.CreationDate) = (id, party.m_timeManager.UtcNow);
            (party.Cooldown, party.Duration) = (cooldown, duration);
            (party.m_requirements, party.m_partyRoomGroups) = (lanes, [.. groups]);
            return party;
        }
    }
}
