using Corvane.Models.Entities;
using Newtonsoft.Json;

namespace Solmira.Resort.Friends.Messages;

/// <summary>A message of the backend as the game keeps it. One that comes from the save has lost its gifts.</summary>
[StoredAs("CustomMessage")]
internal sealed class CustomMessage
{
    public CustomMessage(Message message)
    {
        (Id, Msg, Title, Gifts) = (message.Id, message.Msg ?? "", message.Title, message.Gifts ?? []);
        (CreationDate, Expiration) = (message.CreationDate, message.Expiration);
        (ExternalLink, ImageURL) = (message.ExternalLink, message.ImageURL);
        (AutomaticDisplay, Collected, OriginalMessage) = (message.AutomaticDisplay, message.Collected, message);
    }

    [JsonConstructor]
    private CustomMessage() { }

    [JsonProperty("id")]
    public string Id { get; private init; } = "";

    [JsonProperty("msg", NullValueHandling = NullValueHandling.Ignore)]
    public string Msg { get; private init; } = "";

    [JsonProperty("creation_date")]
    public DateTime CreationDate { get; private init; }

    /// <summary>The lifetime, counted from <see cref="CreationDate"/>.</summary>
    [JsonProperty("expiration")]
    public TimeSpan Expiration { get; private init; }

    [JsonProperty("external_link")]
    public string? ExternalLink { get; private init; }

    [JsonProperty("image_url")]
    public string? ImageURL { get; private init; }

    [JsonProperty("automatic_display")]
    public bool AutomaticDisplay { get; private init; }

    [JsonProperty("title")]
    public string? Title { get; private init; }

    [JsonProperty("collected")]
    public bool Collected { get; set; }

    public List<Gift> Gifts { get; } = [];
    public Message? OriginalMessage { get; }
    public MessageContent? Content => field ??= MessageContent.Read(Msg);
    public DateTime ExpiryDate => CreationDate + Expiration;

    /// <summary>Those of its gifts that are items of the catalogue.</summary>
    public List<Reward> GiftRewards(IItemManager items) =>
        [
            .. Gifts
                .Select(gift =>
                    (Item: int.TryParse(gift.GiftableId, out var id) ? items.FindItem(id) : null, gift.Amount)
                )
                .Where(gift => gift is { Item: not null, Amount: > 0 })
                .Select(gift => new ItemReward(gift.Item!.Id, gift.Amount)),
        ];
}
