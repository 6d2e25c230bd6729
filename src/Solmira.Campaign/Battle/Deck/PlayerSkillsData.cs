using Newtonsoft.Json;
using Solmira.Campaign.Battle.Effects;

namespace Solmira.Campaign.Battle.Deck;

/// <summary>A spell: a row of the table "battleplayerskills". Its effects are the skill of the same key.</summary>
[StoredAs("PlayerSkillsData")]
internal sealed class PlayerSkillsData
{
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    /// <summary>Seconds into a fight until it can first be cast.</summary>
    [JsonProperty("initial_delay")]
    public float InitialDelay { get; init; }

    [JsonProperty("cooldown")]
    public float Cooldown { get; init; }

    /// <summary>What is lit while the player aims.</summary>
    [JsonProperty("affect_area_type")]
    public AffectAreaType AffectedAreaType { get; init; }

    /// <summary>Aiming and casting ignore it, and always use 1.</summary>
    [JsonProperty("affect_area_parameter")]
    public int AffectedAreaParameter { get; init; }

    /// <summary>An HTML colour.</summary>
    [JsonProperty("highlight_grid_color")]
    public string HighlightGridColor { get; init; } = "";
}
