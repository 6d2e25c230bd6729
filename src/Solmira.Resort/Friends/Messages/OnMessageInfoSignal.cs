namespace Solmira.Resort.Friends.Messages;

internal enum MessageInfoActionType
{
    MailReceived,
    MailOpened,
    MailRewardClaimed,
    MailExternalLinkClicked,
    LikeReceived,
    LikeSent,
    LikeCollected,
}

/// <summary>Tells the analytics what was done with a mail or a like.</summary>
internal sealed record OnMessageInfoSignal(
    MessageInfoActionType Action,
    string MessageId,
    string MessageTitle,
    bool AutomaticDisplay,
    bool HasExternalLink,
    bool HasImage,
    bool HasGift
)
{
    public OnMessageInfoSignal(MessageInfoActionType action, CustomMessage message)
        : this(
            action,
            message.Id,
            message.Title ?? "",
            message.AutomaticDisplay,
            HasExternalLink: !string.IsNullOrEmpty(message.ExternalLink),
            HasImage: !string.IsNullOrEmpty(message.ImageURL),
            HasGift: message.Gifts.Count > 0
        ) { }

    /// <summary>Such as "mail_reward_claimed".</summary>
    public string ActionType => System.Text.Json.JsonNamingPolicy.SnakeCaseLower.ConvertName(Action.ToString());
}
