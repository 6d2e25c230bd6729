using Corvane.Models.Requests;

namespace Corvane.Models.DTO;

/// <summary>A message on its way to one player, to several or to all.</summary>
public sealed class MessageDTO
{
    public MessageDTO() { }

    public MessageDTO(Message msg)
    {
        MsgId = msg.Id;
        Expiration = msg.Expiration.Ticks;
        AvailableDate = msg.AvailableDate;
        Message = msg.Msg;
        Gifts = msg.Gifts;
        AutomaticDisplay = msg.AutomaticDisplay;
        ExternalLink = msg.ExternalLink;
        ImageURL = msg.ImageURL;
        Title = msg.Title;
        Collected = msg.Collected;
        CreationDate = msg.CreationDate;
    }

    public MessageDTO(CreatePlayerMessage.Request req)
    {
        ArgumentNullException.ThrowIfNull(req.Gifts);
        PlayerId = req.PlayerId;
        Expiration = req.Expiration;
        AvailableDate = req.AvailableDate;
        Message = req.Message;
        Gifts = [.. req.Gifts.Select(gift => new Gift(gift.Type, gift.GiftableId, gift.Amount))];
        AutomaticDisplay = req.AutomaticDisplay;
        ExternalLink = req.ExternalLink;
        ImageURL = req.ImageUrl;
        Title = req.Title;
    }

    public string? MsgId { get; set; }
    public string? PlayerId { get; set; }
    public List<string>? PlayerIds { get; set; }
    public DateTime AvailableDate { get; set; }
    public string? Message { get; set; }

    /// <summary>Hours in a message to be created, ticks in one that describes a stored message.</summary>
    public long Expiration { get; set; }
    public List<Gift>? Gifts { get; set; }
    public bool AutomaticDisplay { get; set; }
    public string? ExternalLink { get; set; }
    public string? ImageURL { get; set; }
    public string? Title { get; set; }
    public bool? Collected { get; set; }
    public DateTime? CreationDate { get; set; }
    public TimeSpan? RealExpiration => AvailableDate - CreationDate + TimeSpan.FromTicks(Expiration);

    public bool IsPlayerMessage() => !string.IsNullOrWhiteSpace(PlayerId);

    public bool IsMultiPlayerMessage() => PlayerIds is { Count: > 0 };

    public bool IsGlobalMessage() => !IsPlayerMessage() && !IsMultiPlayerMessage();
}

/// <summary>A chat line written by an operator. Nothing calls this yet.</summary>
public class CreateMessageDTO
{
    public string? Content { get; set; }
    public string? From { get; set; }
}

/// <summary>An operator's chat line for several channels. Nothing calls this yet.</summary>
public sealed class CreateMessagesDTO : CreateMessageDTO
{
    public List<string>? Channels { get; set; }
}
