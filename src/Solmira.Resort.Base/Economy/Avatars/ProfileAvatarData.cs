using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Avatars;

/// <summary>A row of the table "profileavatar".</summary>
[StoredAs("ProfileAvatarData")]
internal sealed record ProfileAvatarData
{
    /// <summary>What other players' games know it by.</summary>
    [JsonProperty("id")]
    public int ID { get; init; }

    [JsonProperty("key")]
    public string Key { get; init; } = "";

    /// <summary>The event during which it is sold, if any.</summary>
    [JsonProperty("event_id")]
    public string? EventID { get; init; }

    [JsonProperty("rarity")]
    public ItemRarity Rarity { get; init; }

    [JsonProperty("is_available_to_buy")]
    public bool IsAvailableToBuy { get; init; }

    /// <summary>Owned from the start.</summary>
    [JsonProperty("is_unlocked")]
    public bool IsUnlocked { get; init; }

    /// <summary>The item that pays for it; without one it is not for sale.</summary>
    [JsonProperty("item_requirement_key")]
    public string? ItemRequirementKey { get; init; }

    [JsonProperty("price")]
    public int Price { get; init; }
}

/// <summary>Nothing calls this yet.</summary>
internal sealed record OnProfileAvatarReceivedSignal(string AvatarKey);
