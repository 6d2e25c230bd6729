using Corvane.Server.Content;
using Corvane.Server.Storage;

namespace Corvane.Server.Api;

/// <summary>A player's mail box. The operators' letters are put into it when it is read.</summary>
internal static class MessagesApi
{
    /// <summary>A balloon that is still afloat can be popped for this long after its like has expired.</summary>
    private static readonly TimeSpan s_grace = TimeSpan.FromDays(7);

    public static void Map(ApiRoutes api, ContentFolder content)
    {
        api.Map<GetActivePlayerMessages.Request>((caller, _) => List(caller, content));
        api.Map<CollectPlayerMessages.Request>(Collect);
    }

    private static GetActivePlayerMessages.Response List(Caller caller, ContentFolder content)
    {
        var messages = caller.Tables.Messages;
        var level = caller.Tables.Attributes.Find(caller.PlayerId, "current_level", caller.Now)?.Value ?? 1;
        foreach (var letter in content.ReadList<Letter>("config/mail.json"))
            if (level >= letter.MinLevel && (letter.From ?? caller.Now) <= caller.Now)
                messages.Deliver(caller.PlayerId, MessageTable.LetterSource(letter.Key), letter.ToMessage(caller.Now));
        messages.ForgetLikes(caller.PlayerId, expiredBefore: caller.Now - s_grace);
        return new(messages.Active(caller.PlayerId, caller.Now));
    }

    private static CollectPlayerMessages.Response Collect(Caller caller, CollectPlayerMessages.Request request) =>
        request.MessagesId.TrueForAll(id => caller.Tables.Messages.Collect(caller.PlayerId, id))
            ? new()
            : throw Refusal.NotFound("This account has no such message.");

    /// <summary>An entry of the operators' file, which reaches each player once.</summary>
    /// <param name="From">When it is sent. Without a date, each account gets it as soon as it can.</param>
    /// <param name="Days">Its lifetime from then.</param>
    private sealed record Letter(
        string Key,
        string Title,
        string Text,
        DateTime? From,
        double Days,
        int MinLevel,
        string? Link,
        string? Picture,
        OrderedDictionary<string, int>? Gifts
    )
    {
        public Message ToMessage(DateTime now) =>
            new()
            {
                Title = Title,
                Msg = Text,
                CreationDate = From ?? now,
                Expiration = TimeSpan.FromDays(Days),
                ExternalLink = Link,
                ImageURL = Picture,
                AutomaticDisplay = true,
                Gifts = [.. (Gifts ?? []).Select(gift => new Gift(LikesApi.ITEM_GIFT, gift.Key, gift.Value))],
            };
    }
}
