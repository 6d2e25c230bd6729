namespace Corvane.Models.Entities;

/// <summary>Something to collect from a message; for an item, <paramref name="GiftableId"/> is its id.</summary>
public sealed record Gift(
    [property: JsonProperty("m_type")] int Type,
    [property: JsonProperty("m_giftableId")] string GiftableId,
    [property: JsonProperty("m_amount")] int Amount
);

/// <summary>A letter in a player's mailbox.</summary>
public sealed class Message
{
    public string Id { get; set; } = "";
    public string? Msg { get; set; }
    public List<Gift>? Gifts { get; set; }
    public DateTime CreationDate { get; set; }

    /// <summary>A message without a date of its own is available from its creation.</summary>
    public DateTime AvailableDate
    {
        get => field == default ? CreationDate : field;
        set;
    }

    /// <summary>The lifetime, counted from <see cref="AvailableDate"/>.</summary>
    public TimeSpan Expiration { get; set; }
    public string? ExternalLink { get; set; }
    public string? ImageURL { get; set; }
    public bool AutomaticDisplay { get; set; }
    public string? Title { get; set; }
    public bool Collected { get; set; }
    public bool IsAvailable => AvailableDate <= DateTime.UtcNow;

    /// <summary>The lifetime, counted from <see cref="CreationDate"/>.</summary>
    public TimeSpan RealExpiration => AvailableDate - CreationDate + Expiration;

    public static Message Make(
        string id,
        string? msg,
        List<Gift>? gifts,
        DateTime creationDate,
        TimeSpan expiration,
        bool automaticDisplay,
        string? externalLink,
        string? imageURL,
        string? title,
        DateTime availableDate
    ) =>
        new()
        {
            Id = id,
            Msg = msg,
            Gifts = gifts,
            CreationDate = creationDate,
            Expiration = expiration,
            AutomaticDisplay = automaticDisplay,
            ExternalLink = externalLink,
            ImageURL = imageURL,
            Title = title,
            AvailableDate = availableDate,
        };

    /// <summary>A message created now; the record's expiration is read as hours.</summary>
    public static Message FromDTO(string id, MessageDTO messageDto)
    {
        var now = DateTime.UtcNow;
        return Make(
            id,
            messageDto.Message,
            messageDto.Gifts,
            now,
            TimeSpan.FromHours(messageDto.Expiration),
            messageDto.AutomaticDisplay,
            messageDto.ExternalLink,
            messageDto.ImageURL,
            messageDto.Title,
            messageDto.AvailableDate == default ? now : messageDto.AvailableDate
        );
    }
}
