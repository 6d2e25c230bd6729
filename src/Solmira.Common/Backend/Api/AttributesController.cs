/*
 * Turns each call into one request object and hands it to DoRequest with the caller's callbacks;
 * nothing is kept here. Two methods do more. GetAttributesBySocialMedias first asks
 * CorvaneSDK.SocialMediasController for the players, then goes on to GetManyAttributes, which
 * fetches through GetManyAttributesByPlayers and lets ScoreOf sort the items back to their
 * accounts. A failure at either step goes to the same onFailure.
 */
using Corvane.Models.DTO;
using Corvane.Models.Entities;
using Corvane.Models.Requests;
using Corvane.SDK;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Corvane.Runtime.Controllers;

/// <summary>The named numbers that the backend keeps beside each save.</summary>
public sealed class AttributesController
{
    public void GetAttributesConfigurations(
        Action<GetConfiguration.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetConfiguration.Request(), onSuccess, onFailure);

    /// <summary>
    /// The flag is what sets this apart from PlayerAttributeController.HasPlayerAttribute, which
    /// sends the same request with true.
    /// </summary>
    public void HasTimedAttribute(
        string attributeKey,
        Action<HasTimedAttribute.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new HasTimedAttribute.Request(IsPlayerAtttr: false, attributeKey), onSuccess, onFailure);

    /// <summary>
    /// The request takes the value before the key, the other way round from this method. The time
    /// to live is passed on without conversion.
    /// </summary>
    public void SaveAttribute(
        string attributeKey,
        double value,
        long timeToLive,
        Action<AddAttribute.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new AddAttribute.Request(value, attributeKey, timeToLive), onSuccess, onFailure);

    public void SaveAttributes(
        AttributeItem[] attributes,
        Action<PutAttributeItems.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new PutAttributeItems.Request(attributes), onSuccess, onFailure);

    /// <summary>
    /// Maps each attribute's name to the amount for it, so one request can cover several
    /// attributes.
    /// </summary>
    public void IncrementAttributes(
        Dictionary<string, double> toIncrement,
        bool createIfNotExist,
        Action<IncrementAttributeItems.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new IncrementAttributeItems.Request(toIncrement, createIfNotExist), onSuccess, onFailure);

    /// <summary>
    /// Wraps the pair in a dictionary of one entry and sends the same request as
    /// IncrementAttributes.
    /// </summary>
    public void IncrementOneAttribute(
        string attributeName,
        double amount,
        bool createIfNotExist,
        Action<IncrementAttributeItems.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) =>
        DoRequest(
            new IncrementAttributeItems.Request(new() { [attributeName] = amount }, createIfNotExist),
            onSuccess,
            onFailure
        );

    /// <summary>
    /// The enum's number is the index into AllowedAttrs, so value 0 sends the first name there.
    /// Enum and list must keep the same order, and a value beyond the list throws before anything
    /// is sent. The list is reached through Models.Requests because the bare name would mean this
    /// method.
    /// </summary>
    public void IncrementOtherPlayerAttribute(
        string playerId,
        IncrementOtherPlayerAttribute.ValidAttribute attributeName,
        double amount,
        bool createIfNotExist,
        Action<IncrementOtherPlayerAttribute.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) =>
        DoRequest(
            new IncrementOtherPlayerAttribute.Request(
                playerId,
                Models.Requests.IncrementOtherPlayerAttribute.AllowedAttrs[(int)attributeName],
                amount,
                createIfNotExist
            ),
            onSuccess,
            onFailure
        );

    /// <summary>
    /// Sends null for the filters, so the caller cannot narrow the answer here.
    /// </summary>
    public void GetPlayerAttributes(
        Action<GetAttributesByPlayer.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetAttributesByPlayer.Request(Filters: null), onSuccess, onFailure);

    /// <summary>
    /// The callbacks come before the lists here. Both sequences are copied in full before the
    /// request is sent, so later changes to them have no effect on it.
    /// </summary>
    public void GetManyAttributesByPlayers(
        Action<GetManyAttributesByPlayers.Response>? onSuccess,
        Action<CorvaneError>? onFailure,
        IEnumerable<string> playerIds,
        IEnumerable<string> attributeNames
    ) => DoRequest(new GetManyAttributesByPlayers.Request([.. playerIds], [.. attributeNames]), onSuccess, onFailure);

    /// <summary>
    /// Sends the flag as false, like HasTimedAttribute; PlayerAttributeController uses true.
    /// </summary>
    public void DeleteAttribute(
        string attrName,
        Action<DeleteAttributeItem.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new DeleteAttributeItem.Request(IsPlayerAtttr: false, attrName), onSuccess, onFailure);

    /// <summary>
    /// Takes no attribute name, unlike DeleteAttribute.
    /// </summary>
    public void DeletePlayerAttributes(
        Action<DeletePlayerAttributes.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new DeletePlayerAttributes.Request(), onSuccess, onFailure);

    /// <summary>Finds the players behind social accounts, and then reads their attributes.</summary>
    public void GetAttributesBySocialMedias(
        SocialMediaDTO[] medias,
        IEnumerable<string> attributesNames,
        Action<SocialMediaLeaderboardScoreDTO[]>? onSuccess,
        Action<CorvaneError>? onFailure
    ) =>
        CorvaneSDK.SocialMediasController.GetPlayerIdsBySocialMedias(
            medias,
            found => GetManyAttributes([.. found.Identifiers], attributesNames, onSuccess, onFailure),
            onFailure
        );

    /// <summary>Answers one score for each of <paramref name="medias"/>, in their order.</summary>
    public void GetManyAttributes(
        SocialMediaDTO[] medias,
        IEnumerable<string> attributesNames,
        Action<SocialMediaLeaderboardScoreDTO[]>? onSuccess,
        Action<CorvaneError>? onFailure
    ) =>
        GetManyAttributesByPlayers(
            response => onSuccess?.Invoke([.. medias.Select(media => ScoreOf(media, response.Attributes))]),
            onFailure,
            medias.Select(media => media.PlayerId).OfType<string>(),
            attributesNames
        );

    /// <summary>
    /// An account whose player has no items in the answer gets an empty list. Accounts without a
    /// player id are not asked for, yet still get a score: three accounts, one of them without an
    /// id, mean two ids sent and three scores returned.
    /// </summary>
    private static SocialMediaLeaderboardScoreDTO ScoreOf(SocialMediaDTO media, AttributeItem[] attributes) =>
        new(media.Id, media.Platform, [.. attributes.Where(item => item.PlayerId == media.PlayerId)]);
}
