/*
 * Declares the mailbox calls as pairs of records. Each Request names its Response as the type
 * argument of CorvaneRequest and overrides Route with a verb and its END_POINT, while its
 * positional values hold what the caller sends. Reading and creating share the path "messages" and
 * are told apart by GET and PUT; collecting has a path of its own.
 */
namespace Corvane.Models.Requests;

/// <summary>Reads the player's mailbox.</summary>
public static class GetActivePlayerMessages
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "messages";
        protected override Route Route => Route.Get(END_POINT);
    }

    public sealed record Response([property: JsonProperty("m_messages")] List<Message> Messages) : CorvaneResponse;
}

/// <summary>Marks messages as collected.</summary>
public static class CollectPlayerMessages
{
    /// <summary>
    /// Takes a list, so several messages can be collected in one call; no player id goes with them.
    /// </summary>
    public sealed record Request([property: JsonProperty("m_messagesId")] List<string> MessagesId)
        : CorvaneRequest<Response>
    {
        public const string END_POINT = "messages/collect";
        protected override Route Route => Route.Post(END_POINT);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Posts a message to another player; its expiration is in hours.</summary>
public static class CreatePlayerMessage
{
    public sealed record Request(
        string PlayerId,
        string Title,
        string Message,
        long Expiration,
        bool AutomaticDisplay,
        string? ExternalLink,
        string? ImageUrl,
        List<Request.GiftData>? Gifts,
        DateTime AvailableDate
    ) : CorvaneRequest<Response>
    {
        public const string END_POINT = "messages";
        protected override Route Route => Route.Put(END_POINT);

        public sealed record GiftData(int Type, string GiftableId, int Amount);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Names one message of one player. Nothing calls this yet.</summary>
public sealed record CollectMessageRequest(
    [property: JsonProperty("m_playerId")] string PlayerId,
    [property: JsonProperty("m_messageId")] string MessageId
);
