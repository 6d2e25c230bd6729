/*
 * Takes a like from one player to another and delivers it to the receiver's mail box or, if the
 * receiver is a resident, lets the resident like back. Send has ReadLike check the message,
 * compares the gifts with the rows that GiftRows reads from the content folder, and builds the
 * mail with Compose. LikeBack uses the same rows and the same Compose for the answer, and raises
 * the caller's count of likes only if that answer is delivered.
 */
using Corvane.Server.Content;
using Corvane.Server.Island;
using Corvane.Server.Storage;
using Newtonsoft.Json;

namespace Corvane.Server.Api;

/// <summary>The one kind of message that a player may send: a like, once a day for each other player.</summary>
internal sealed class LikesApi(ContentFolder content, Residents residents)
{
    /// <summary>
    /// MessagesApi uses this for the gifts in letters as well, so a change reaches both kinds of
    /// mail.
    /// </summary>
    public const int ITEM_GIFT = 1;

    private const string LIKE_TYPE = "Like";
    private const string LIKES_AMOUNT = "likes_amount";
    private const int MAX_TEXT_LENGTH = 128;
    /// <summary>
    /// Longer lifetimes are cut to these 168 hours, and those below one hour are raised to one.
    /// </summary>
    private const int MAX_HOURS = 7 * 24;

    public void Map(ApiRoutes api) => api.Map<CreatePlayerMessage.Request>(Send);

    private static Like ReadLike(Caller caller, CreatePlayerMessage.Request request)
    {
        Like? like;
        try
        {
            like = Wire.Read<Like>(request.Message);
        }
        catch (JsonException)
        {
            // Unreadable JSON becomes null and so meets the same refusal as a message of another
            // type.
            like = null;
        }

        // Only the part before the first comma counts, so "Like, Some.Assembly" passes as "Like".
        // A null like fails the first comparison, which is why the second can use it without a
        // check.
        if (like?.Type?.Split(',')[0] != LIKE_TYPE || like.SenderId != caller.PlayerId)
            throw Refusal.Forbidden("A player can only send a like of their own.");
        if (!string.IsNullOrEmpty(request.ExternalLink) || !string.IsNullOrEmpty(request.ImageUrl))
            throw Refusal.Forbidden("A like has neither link nor picture.");
        if (like.SenderAvatar is { Length: > MAX_TEXT_LENGTH })
            throw Refusal.BadRequest("The avatar's key is too long.");
        return like;
    }

    // The text is written anew, so that nothing but a like can travel in it.
    private static Message Compose(Like like, CreatePlayerMessage.Request request, List<Gift> gifts, DateTime date) =>
        new()
        {
            Title = RequestBody.Name(request.Title, "The title", MAX_TEXT_LENGTH),
            Msg = Wire.Write(like with { Type = LIKE_TYPE }),
            Gifts = gifts,
            CreationDate = date,
            Expiration = TimeSpan.FromHours(Math.Clamp(request.Expiration, 1, MAX_HOURS)),
            AutomaticDisplay = request.AutomaticDisplay,
        };

    private CreatePlayerMessage.Response Send(Caller caller, CreatePlayerMessage.Request request)
    {
        var like = ReadLike(caller, request);
        var receiverId = caller.RequirePlayer(request.PlayerId).Id;
        if (receiverId == caller.PlayerId)
            throw Refusal.Forbidden("A like is for another player.");
        List<Gift> gifts = [.. (request.Gifts ?? []).Select(gift => new Gift(gift.Type, gift.GiftableId, gift.Amount))];
        // A like without gifts passes. Otherwise the list must equal one whole row in order and
        // amounts; part of a row, or two rows mixed, is refused.
        if (gifts is not [] && !GiftRows().Exists(gifts.SequenceEqual))
            throw Refusal.Forbidden("Those are not the gifts of a like.");

        var message = Compose(like, request, gifts, caller.Now);
        if (residents.Find(receiverId) is { } resident)
            LikeBack(caller, resident, request);
        else
            caller.Tables.Messages.Deliver(receiverId, MessageTable.LikeSource(caller.PlayerId, caller.Now), message);
        return new();
    }

    /// <summary>A resident reads no mail, but answers within three to seven minutes.</summary>
    private void LikeBack(Caller caller, Resident resident, CreatePlayerMessage.Request request)
    {
        // Grows by one each day within a year, so a resident's gifts and delay rotate. Number 4 on
        // day 33 gives 37: with five rows that picks index 2, and the delay is 3 + 2 = 5 minutes.
        var turn = resident.Number + caller.Now.DayOfYear;
        // Without any rows the answer carries no gifts, which also keeps the remainder from
        // dividing by zero.
        var gifts = GiftRows() is [_, ..] rows ? rows[turn % rows.Count] : [];
        var like = new Like(LIKE_TYPE, resident.Id, residents.AvatarKeyOf(resident));
        var answer = Compose(like, request, gifts, caller.Now.AddMinutes(3 + turn % 5));
        // The count below must rise once per delivered answer, so it stays as it is when nothing
        // was delivered.
        if (!caller.Tables.Messages.Deliver(caller.PlayerId, MessageTable.LikeSource(resident.Id, caller.Now), answer))
            return;
        var attributes = caller.Tables.Attributes;
        // A missing attribute counts as zero, so the first answer sets it to 1.
        attributes.Set(
            caller.PlayerId,
            LIKES_AMOUNT,
            (attributes.Find(caller.PlayerId, LIKES_AMOUNT, caller.Now)?.Value ?? 0) + 1
        );
    }

    /// <summary>What may come with a like: the items of any one row for receivers.</summary>
    private List<List<Gift>> GiftRows() =>
        [
            .. content
                .ReadList<RewardRow>("data/friend like rewards.json")
                .Where(row => !row.IsLikeSent)
                .Select(row =>
                    (row.Rewards ?? [])
                        .Where(reward => reward.Type == "ItemReward")
                        .Select(reward => new Gift(ITEM_GIFT, reward.P1, reward.Quantity))
                        .ToList()
                ),
        ];

    private sealed record Like([property: JsonProperty("$type")] string? Type, string? SenderId, string? SenderAvatar);

    private sealed record RewardRow([property: JsonProperty("is_like_sent")] bool IsLikeSent, Reward[]? Rewards);

    /// <summary>
    /// For an "ItemReward", GiftRows takes P1 as the gift's item and Quantity as its amount;
    /// rewards of other types are left out.
    /// </summary>
    private sealed record Reward([property: JsonProperty("$type")] string? Type, string P1, int Quantity);
}
