/*
 * Fetches the player's active messages, collects them and writes new ones to a player. The
 * messages that a fetch returned can be handed to CollectPlayerMessages, which needs only their
 * ids.
 */
using Corvane.Models.Entities;
using Corvane.Models.Requests;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Modules.CorvaneSDK.Controllers;

/// <summary>The player's mailbox, and letters to others.</summary>
public sealed class MessagesController
{
    public void GetActivePlayerMessages(
        Action<GetActivePlayerMessages.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new GetActivePlayerMessages.Request(), onSuccess, onFailure);

    /// <summary>
    /// The ids are gathered before the request is sent, so the sequence is read once, during the
    /// call.
    /// </summary>
    public void CollectPlayerMessages(
        IEnumerable<Message> messages,
        Action<CollectPlayerMessages.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) =>
        DoRequest(new CollectPlayerMessages.Request([.. messages.Select(message => message.Id)]), onSuccess, onFailure);

    /// <summary>
    /// A null player, title or message throws at the call itself and does not reach onFailure.
    /// Empty strings pass this check. The link, the image and the gifts may be null.
    /// </summary>
    public void CreatePlayerMessage(
        string playerId,
        string title,
        string message,
        long expiration,
        bool automaticDisplay,
        string? externalLink,
        string? imageUrl,
        List<CreatePlayerMessage.Request.GiftData>? gifts,
        DateTime availableDate,
        Action<CreatePlayerMessage.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) =>
        DoRequest(
            new CreatePlayerMessage.Request(
                playerId ?? throw new ArgumentNullException(nameof(playerId)),
                title ?? throw new ArgumentNullException(nameof(title)),
                message ?? throw new ArgumentNullException(nameof(message)),
                expiration,
                automaticDisplay,
                externalLink,
                imageUrl,
                gifts,
                availableDate
            ),
            onSuccess,
            onFailure
        );
}
