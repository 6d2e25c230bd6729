/*
 * Serves reading, writing, incrementing and deleting of attributes through handlers that Map
 * registers. GetConfiguration is mapped as open and answers from the content folder, while the
 * other handlers receive a Caller whose device has already been matched to its player. Reads and
 * writes go to the transaction's Attributes table, with the call's Now passed along wherever time
 * matters. Both kinds of increment end in Increment, and names are checked by CheckName before
 * they are written.
 */
using Corvane.Server.Content;

namespace Corvane.Server.Api;

/// <summary>Attributes: any player may read them, but only their owner writes them, likes apart.</summary>
internal static class AttributesApi
{
    /// <summary>
    /// Ten years of 365 days, or 315,360,000 seconds. The bound keeps AddSeconds in Add well inside
    /// the range of DateTime.
    /// </summary>
    private const long MAX_LIFETIME_SECONDS = 10L * 365 * 24 * 3600;

    public static void Map(ApiRoutes api, ContentFolder content)
    {
        api.Open<GetConfiguration.Request>((_, _) => new GetConfiguration.Response(content.AttributeRules()));
        api.Map<GetAttributesByPlayer.Request>(ReadOwn);
        api.Map<GetManyAttributesByPlayers.Request>(ReadMany);
        api.Map<HasTimedAttribute.Request>(HasTimed);
        api.Map<AddAttribute.Request>(Add);
        api.Map<PutAttributeItems.Request>(Put);
        api.Map<IncrementAttributeItems.Request>(IncrementOwn);
        api.Map<IncrementOtherPlayerAttribute.Request>(Like);
        api.Map<DeleteAttributeItem.Request>(Delete);
        api.Map<DeletePlayerAttributes.Request>(DeleteAll);
    }

    /// <summary>
    /// Does not ask who is calling, so it reads any player's attributes; it only reads, and takes a
    /// plain Call for that reason.
    /// </summary>
    public static IEnumerable<AttributeItem> Named(Call call, string playerId, HashSet<string> names) =>
        call.Tables.Attributes.Read(playerId, call.Now).Where(item => names.Contains(item.Name));

    /// <summary>
    /// Stores items for the caller alone: an item may leave its PlayerId empty, but one that names
    /// another player is refused. Checks and writes alternate, so a refusal at the third item comes
    /// after two calls to Set.
    /// </summary>
    public static void Merge(Caller caller, AttributeItem[] items)
    {
        foreach (var item in items)
        {
            caller.RequireSelf(item.PlayerId);
            caller.Tables.Attributes.Set(caller.PlayerId, CheckName(item.Name), item.Value);
        }
    }

    /// <summary>
    /// A null or empty filter list gives all the caller's attributes. A filter is refused rather
    /// than ignored, since the full list would pass for a filtered one.
    /// </summary>
    private static GetAttributesByPlayer.Response ReadOwn(Caller caller, GetAttributesByPlayer.Request request) =>
        request.Filters is { Length: > 0 }
            ? throw Refusal.BadRequest("This server does not filter attributes.")
            : new(caller.Tables.Attributes.Read(caller.PlayerId, caller.Now));

    private static GetManyAttributesByPlayers.Response ReadMany(
        Caller caller,
        GetManyAttributesByPlayers.Request request
    )
    {
        var names = request.AttributeNames.ToHashSet();
        // Distinct keeps a repeated id from repeating its rows: ids A, A, B give A's items once,
        // then B's.
        return new([.. request.PlayerIds.Distinct().SelectMany(playerId => Named(caller, playerId, names))]);
    }

    private static HasTimedAttribute.Response HasTimed(Caller caller, HasTimedAttribute.Request request) =>
        new(caller.Tables.Attributes.HasTimed(caller.PlayerId, caller.FromPath("name", request.Name), caller.Now));

    private static AddAttribute.Response Add(Caller caller, AddAttribute.Request request)
    {
        // Zero and the maximum itself pass; a negative lifetime would otherwise give an expiry in
        // the past.
        if (request.TimedToLive is < 0 or > MAX_LIFETIME_SECONDS)
            throw Refusal.BadRequest("TimedToLive is out of range.");

        // A lifetime of 60 asked at 12:00:00 expires at 12:01:00. Zero passes the default value
        // instead of Now, which would be an expiry at this very moment.
        var expires = request.TimedToLive == 0 ? default : caller.Now.AddSeconds(request.TimedToLive);
        caller.Tables.Attributes.Set(caller.PlayerId, CheckName(request.AttributeKey), request.Value, expires);
        return new();
    }

    private static PutAttributeItems.Response Put(Caller caller, PutAttributeItems.Request request)
    {
        Merge(caller, request.Attributes);
        return new();
    }

    /// <summary>
    /// Increment gives null for an attribute that is missing and may not be created, and OfType
    /// drops it. With only "a" stored and creation off, increments of "a" and "b" answer with "a"
    /// alone.
    /// </summary>
    private static IncrementAttributeItems.Response IncrementOwn(
        Caller caller,
        IncrementAttributeItems.Request request
    ) =>
        new([
            .. request
                .ToIncrement.Select(pair =>
                    Increment(caller, caller.PlayerId, pair.Key, pair.Value, request.CreateIfNotExist)
                )
                .OfType<AttributeItem>(),
        ]);

    /// <summary>A like counts once a day for each giver, which also makes a resent one harmless.</summary>
    private static IncrementOtherPlayerAttribute.Response Like(
        Caller caller,
        IncrementOtherPlayerAttribute.Request request
    )
    {
        var name = caller.FromPath("attributeName", request.AttributeName);
        var playerId = caller.RequirePlayer(caller.FromPath("playerId", request.PlayerId)).Id;
        // This is the one handler here that writes to another player's attributes, so both the
        // name and the amount are pinned down: even 2 or -1 is refused.
        if (!IncrementOtherPlayerAttribute.AllowedAttrs.Contains(name) || request.Amount != 1)
            throw Refusal.Forbidden("Another player can only be given a single like.");

        // A like that is not recorded adds 0 instead of failing, so the giver still gets the
        // current value back.
        var amount = caller.Tables.Attributes.TryRecordLike(caller.PlayerId, playerId, caller.Now) ? 1 : 0;
        return new(Increment(caller, playerId, name, amount, request.CreateIfNotExist));
    }

    private static DeleteAttributeItem.Response Delete(Caller caller, DeleteAttributeItem.Request request)
    {
        caller.Tables.Attributes.Delete(caller.PlayerId, caller.FromPath("attributeName", request.AttrName));
        return new();
    }

    private static DeletePlayerAttributes.Response DeleteAll(Caller caller, DeletePlayerAttributes.Request request)
    {
        caller.Tables.Attributes.DeleteAll(caller.PlayerId);
        return new();
    }

    /// <summary>
    /// Adds to an existing attribute, or creates it holding just the amount if allowed. The result
    /// is null when it neither existed nor was created.
    /// </summary>
    private static AttributeItem? Increment(Call call, string playerId, string name, double amount, bool create)
    {
        var attributes = call.Tables.Attributes;
        // The name is checked here, ahead of both branches, so the Set below can use it unchecked.
        if (attributes.Find(playerId, CheckName(name), call.Now) is { } item)
        {
            // Two finite doubles can add up to infinity, so the sum is tested before Change stores
            // it.
            item.Value += amount;
            attributes.Change(
                double.IsFinite(item.Value) ? item : throw Refusal.BadRequest($"{name} is out of range.")
            );
        }
        else if (create)
            attributes.Set(playerId, name, amount);
        return attributes.Find(playerId, name, call.Now);
    }

    private static string CheckName(string name) => RequestBody.Name(name, "An attribute's name");
}
