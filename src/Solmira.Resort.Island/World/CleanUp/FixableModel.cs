using Newtonsoft.Json;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.World.CleanUp;

/// <summary>The names are parts of asset addresses, and the values are what an item generator's row names.</summary>
internal enum FixableType
{
    Generic = 1,
    Tree,
    Bench,
    Strain_4_fixable,
    Strain_5_fixable,
    Dope_market_capsule_fixable,
    Dope_market_star_fixable,
    Dope_market_car_fixable,
}

/// <summary>What clearing one kind of fixable costs and gives.</summary>
[StoredAs("FixableModel")]
internal sealed class FixableModel
{
    [JsonProperty("id")]
    public int ID { get; init; }

    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("type")]
    public FixableType FixableType { get; init; }

    [JsonProperty("requirements", NullValueHandling = NullValueHandling.Ignore)]
    public List<Requirement> Requirements { get; init; } = [];

    [JsonProperty("rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Rewards { get; init; } = [];
}

/// <summary>Reads its table when first asked, which is while the map is being laid.</summary>
internal sealed class FixableDatasource(ICacheManager cacheManager)
{
    public const string TABLE = "fixable";

    private List<FixableModel>? m_models;

    /// <summary>Null without the table.</summary>
    public IReadOnlyList<FixableModel>? Models
    {
        get
        {
            if (m_models is null)
                cacheManager.TryGetLatestGameData(TABLE, ref m_models);
            return m_models;
        }
    }
}

internal sealed record OnFixedFixableSignal;
