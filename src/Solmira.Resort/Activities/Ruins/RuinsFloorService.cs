namespace Solmira.Resort.Activities.Ruins;

/// <summary>
/// Chooses the floor that comes next. Groups are played in order, and the last for ever; within one, a floor is drawn
/// from a pool, and then waits out its interval or is used up.
/// </summary>
internal sealed class RuinsFloorService(RuinsManager manager, RuinsPersistence persistence)
{
    private const int FIRST_GROUP = 1;
    private const int LONGEST_INTERVAL = 10000;

    public bool ShouldShowFloorLogs { get; set; }

    /// <summary>A floor that is forced on the next selection.</summary>
    public string NextFloorKey { get; private set; } = "";

    public void Initialize()
    {
        if (persistence.HasInitializedFloorService)
            return;
        ValidateFirstTime();
        ValidateFloorPersistence();
        persistence.HasInitializedFloorService = true;
    }

    /// <summary>Empty pools alone do not make a new dig: a group may just have been used up.</summary>
    public void ValidateFirstTime()
    {
        if (persistence is { CurrentFloorGroup: 0, FloorsOnPool.Count: 0, FloorsOnCooldown.Count: 0 })
            EnterGroup(FIRST_GROUP);
    }

    public void ValidateFloorPersistence()
    {
        foreach (var key in persistence.FloorsOnPool.Keys.Concat(persistence.FloorsOnCooldown.Keys).ToList())
            if (!manager.HasRuinsFloorData(key))
                RemoveFloor(key);
    }

    /// <summary>The manager must hold a floor.</summary>
    public RuinsFloorData GetNextFloorData()
    {
        var forced = NextFloorKey == "" ? null : manager.GetRuinsFloorData(NextFloorKey);
        if (forced is not null)
            persistence.SetCurrentFloorGroup(forced.Group);
        var floor = forced ?? manager.GetRuinsFloorData(TryGetKeyFromCurrentGroup() ?? GetFloorFromNextGroup())!;

        persistence.SetLastFloorKey(floor.Key);
        SetBlockOnCooldown(floor);
        ReduceIntervalCooldown();
        TryShowFloorsLog(isDebugFloor: NextFloorKey != "");
        NextFloorKey = "";
        return floor;
    }

    public string GetFloorFromNextGroup()
    {
        var groups = manager.RuinsFloorDatas.Select(floor => floor.Group).ToList();
        EnterGroup(groups.FirstOrDefault(group => group > persistence.CurrentFloorGroup, groups.Max()));
        return GetRandomFloorKeyFromPool()!;
    }

    public void TrySetNextFloor(string nextFloorKey)
    {
        if (manager.GetRuinsFloorData(nextFloorKey) is not { } floor)
        {
            Log.Error($"FloorKey -> {nextFloorKey} doesn't exists");
            return;
        }

        NextFloorKey = nextFloorKey;
        if (floor.Group != persistence.CurrentFloorGroup)
            EnterGroup(floor.Group);
        else if (FindInfo(nextFloorKey) is not { } info)
            persistence.AddFloorOnPool(nextFloorKey, new RuinsFloorInfo(floor));
        else if (info.RepetitionCount < 1)
            (info.IntervalCount, info.RepetitionCount, persistence.IsDirty) = (floor.FloorsInterval, 1, true);
    }

    public void TryShowFloorsLog(bool isDebugFloor)
    {
        if (ShouldShowFloorLogs)
            ShowFloorsLog(isDebugFloor);
    }

    private string? TryGetKeyFromCurrentGroup() => GetRandomFloorKeyFromPool() ?? GetFloorKeyFromIntervals();

    private string? GetRandomFloorKeyFromPool() =>
        persistence.FloorsOnPool.Count == 0 ? null : Rng.Pick([.. persistence.FloorsOnPool.Keys]);

    /// <summary>The waiting floor that is closest to its return, but never the same one twice running.</summary>
    private string? GetFloorKeyFromIntervals() =>
        persistence
            .FloorsOnCooldown.Where(floor =>
                floor.Key != persistence.LastFloorKey && floor.Value.IntervalCount < LONGEST_INTERVAL
            )
            .OrderBy(floor => floor.Value.IntervalCount)
            .Select(floor => floor.Key)
            .FirstOrDefault();

    private void EnterGroup(int group)
    {
        persistence.SetCurrentFloorGroup(group);
        PopulateCurrentFloorGroupPool();
    }

    private void PopulateCurrentFloorGroupPool()
    {
        persistence.ClearCurrentGroup();
        foreach (var floor in manager.RuinsFloorDatas.Where(floor => floor.Group == persistence.CurrentFloorGroup))
            persistence.AddFloorOnPool(floor.Key, new RuinsFloorInfo(floor));
    }

    private void SetBlockOnCooldown(RuinsFloorData floor)
    {
        var info = FindInfo(floor.Key) ?? new RuinsFloorInfo(floor);
        RemoveFloor(floor.Key);
        if (--info.RepetitionCount <= 0)
            return;
        info.IntervalCount = floor.FloorsInterval;
        persistence.AddFloorOnCooldown(floor.Key, info);
    }

    private void ReduceIntervalCooldown()
    {
        foreach (var (key, info) in persistence.FloorsOnCooldown.ToList())
        {
            if (key == persistence.LastFloorKey || --info.IntervalCount > 0)
                continue;
            persistence.RemoveFloorOnCooldown(key);
            if (info.RepetitionCount > 0)
                persistence.AddFloorOnPool(key, info);
        }
    }

    private RuinsFloorInfo? FindInfo(string key) =>
        persistence.FloorsOnCooldown.GetValueOrDefault(key) ?? persistence.FloorsOnPool.GetValueOrDefault(key);

    private void RemoveFloor(string key)
    {
        persistence.RemoveFloorFromPool(key);
        persistence.RemoveFloorOnCooldown(key);
    }

    private void ShowFloorsLog(bool isDebugFloor)
    {
        string[] lines =
        [
            $"Called new Floor -> {persistence.LastFloorKey}. Is debug -> {isDebugFloor}",
            "Floors ready to use:",
            .. persistence.FloorsOnPool.Values.Select(Describe),
            "Floors on interval:",
            .. persistence.FloorsOnCooldown.Values.Select(Describe),
        ];
        Log.Error(string.Join('\n', lines));

        static string Describe(RuinsFloorInfo info) =>
            $"Floor: {info.FloorKey}, interval: {info.IntervalCount}, repetitionCount: {info.RepetitionCount}";
    }
}
