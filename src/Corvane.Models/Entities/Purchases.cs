namespace Corvane.Models.Entities;

/// <summary>A completed store purchase.</summary>
public sealed record Purchase
{
    public int Id { get; set; }
    public string? Hash { get; set; }
    public DateTime Date { get; set; }
    public string? PlayerId { get; set; }

    [JsonIgnore]
    public Player? Player { get; set; }

    /// <summary>The price paid, in <see cref="Currency"/>.</summary>
    public double Value { get; set; }
    public bool Valid { get; set; }
    public string? Platform { get; set; }
    public string? SKU { get; set; }

    /// <summary>The store's receipt.</summary>
    public string? Payload { get; set; }
    public string? ItemId { get; set; }

    /// <summary>The quantity bought.</summary>
    public double Amount { get; set; }
    public string? OrderId { get; set; }
    public string? Currency { get; set; }
    public PurchaseType Type { get; set; }
}

/// <summary>An offer that the backend runs for a while.</summary>
public sealed record SpecialOffer(
    int Id,
    string? RewardId,
    string? GoogleSKU,
    string? AppleSKU,
    string? ContentId,
    string? ActionName,
    DateTime Start,
    DateTime End,
    bool Deleted
)
{
    [JsonIgnore]
    public ICollection<PlayerSpecialOffer>? PlayersSpecialOffers { get; set; }
}

/// <summary>An offer given to one player.</summary>
public sealed record PlayerSpecialOffer(int SpecialOfferId, string PlayerId, bool Consumed)
{
    [JsonIgnore]
    public Player? Player { get; set; }

    [JsonIgnore]
    public SpecialOffer? SpecialOffer { get; set; }
}
