using Newtonsoft.Json;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.World.Neighborhoods;

internal interface INeighborhoodModel
{
    /// <summary>What the neighborhood's tiles carry.</summary>
    int Id { get; }
    string Key { get; }

    /// <summary>Whether it is open from the start.</summary>
    bool IsUnlocked { get; }
    List<Requirement> Requirements { get; }

    /// <summary>Those that must all be unlocked first.</summary>
    List<int> RequiredNeighborhoodsIds { get; }
    List<Reward> Rewards { get; }
}

/// <summary>A row of the table "neighborhood".</summary>
[StoredAs("NeighborhoodModel")]
internal sealed class NeighborhoodModel : INeighborhoodModel
{
    [JsonProperty("id")]
    public int Id { get; init; }

    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("is_unlocked")]
    public bool IsUnlocked { get; init; }

    [JsonProperty("requirements", NullValueHandling = NullValueHandling.Ignore)]
    public List<Requirement> Requirements { get; init; } = [];

    [JsonProperty("required_neighborhoods", NullValueHandling = NullValueHandling.Ignore)]
    public List<int> RequiredNeighborhoodsIds { get; init; } = [];

    [JsonProperty("rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Rewards { get; init; } = [];

    public override string ToString() =>
        $"Id {Id} | Key {Key} | IsUnlocked {IsUnlocked} | RCount {Requirements.Count} | RNCount {RequiredNeighborhoodsIds.Count}";
}

internal interface INeighborhoodDatasource
{
    IReadOnlyList<INeighborhoodModel> Models { get; }

    void Init(IEnumerable<INeighborhoodModel> models);
}

internal sealed class NeighborhoodDatasource : INeighborhoodDatasource
{
    public IReadOnlyList<INeighborhoodModel> Models { get; private set; } = [];

    public void Init(IEnumerable<INeighborhoodModel> models) => Models = [.. models];
}
