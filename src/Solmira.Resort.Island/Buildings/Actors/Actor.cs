using Newtonsoft.Json;

namespace Solmira.Resort.Buildings.Actors;

internal enum ProductPreference
{
    Indicas,
    Sativas,
    Hybrids,
    OldStrains,
    NewStrains,
    OldEdibles,
    NewEdibles,
}

/// <summary>One of the resort's residents.</summary>
internal interface IActor
{
    int Id { get; }
    string Key { get; }
    string Name { get; }
    int PointOfInterestId { get; }

    /// <summary>From the start; otherwise the save decides.</summary>
    bool IsUnlocked { get; }
    List<ProductPreference>? ProductPreferences { get; }
    Dictionary<int, List<Reward>>? LevelUpRewards { get; }
}

/// <summary>A row of the table "actor".</summary>
[StoredAs("Actor")]
internal sealed class Actor : IActor
{
    [Inject]
    private readonly I18N m_i18N = null!;

    [JsonProperty("id")]
    public int Id { get; init; }

    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("point_of_interest_id")]
    public int PointOfInterestId { get; init; }

    [JsonProperty("is_unlocked")]
    public bool IsUnlocked { get; init; }

    [JsonProperty("product_preferences")]
    public List<ProductPreference>? ProductPreferences { get; init; }

    [JsonProperty("levels")]
    public Dictionary<int, List<Reward>>? LevelUpRewards { get; init; }

    public string Name => m_i18N.Get($"actor.name.{Key}");
}
