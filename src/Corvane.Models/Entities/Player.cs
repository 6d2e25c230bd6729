namespace Corvane.Models.Entities;

/// <summary>The backend's record of an account.</summary>
public record Player
{
    public string PlayerId { get; set; } = "";
    public string? Nickname { get; set; }
    public string? SocialId { get; set; }
    public DateTime CreationDate { get; set; }

    /// <summary>The default date while the backend holds no save.</summary>
    public DateTime LastSaveGame { get; set; }
    public string? LastSaveDeviceId { get; set; }
    public int? LastEventId { get; set; }
    public string? Language { get; set; }
    public bool IsHacker { get; set; }

    /// <summary>This device must clear its content cache.</summary>
    public bool DeviceCacheInvalid { get; set; }

    /// <summary>The save changed on the backend, so the device's copy must be replaced at the next load.</summary>
    public bool IsLocalPersistenceOutdated { get; set; }

    /// <summary>True for a new or reset account, until its first save.</summary>
    public bool IsFTUE { get; set; }

    [JsonIgnore]
    public ICollection<PlayerDevice>? Devices { get; set; }

    [JsonIgnore]
    public Event? Event { get; set; }

    [JsonIgnore]
    public ICollection<PlayerAction>? Actions { get; set; }

    [JsonIgnore]
    public ICollection<PlayerSpecialOffer>? PlayersSpecialOffers { get; set; }

    [JsonIgnore]
    public ICollection<GroupPlayer>? Groups { get; set; }

    [JsonIgnore]
    public ICollection<EventPlayer>? EventPlayers { get; set; }

    [JsonIgnore]
    public ICollection<Purchase>? Purchases { get; set; }

    [JsonIgnore]
    public ICollection<SocialMediaIdentifier>? SocialMedias { get; set; }

    [JsonIgnore]
    public Guild? OwnedGuild { get; set; }

    public void SetLastEventId(int eventId) => LastEventId = eventId;

    public void ClearLastEventId() => LastEventId = null;
}

/// <summary>A device from which an account is played.</summary>
public sealed record PlayerDevice(string PlayerId, string DeviceId, string? Model)
{
    [JsonIgnore]
    public Player? Player { get; set; }
}

/// <summary>A nickname that other players have reported. Nothing calls this yet.</summary>
public sealed record BadName(string PlayerId, string Name)
{
    public int? Votes { get; set; }
}

/// <summary>A player's wish to have the account deleted. Nothing calls this yet.</summary>
public sealed record PlayerDeleteRequest(int Id, string PlayerId, DateTime PlayerCreationDate, DateTime CreationDate);

/// <summary>Something a player did, kept with a text and a number.</summary>
public sealed record PlayerAction(int Id, string Name, string? StringValue, double NumberValue, string PlayerId)
{
    [JsonIgnore]
    public Player? Player { get; set; }
}
