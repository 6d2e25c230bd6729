/*
 * Sends the same request types as AttributesController, but with the player flag set to true where
 * the request has one. New code belongs in that class, as the attributes on this one tell its
 * callers.
 */
using Corvane.Models.Requests;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Corvane.Runtime.Controllers;

/// <summary>The older way to the player's timed attributes.</summary>
[Obsolete("Use AttributesController.")]
public sealed class PlayerAttributeController
{
    [Obsolete("Use AttributesController; API version 18 no longer has this operation.")]
    public void HasPlayerAttribute(
        string attributeKey,
        Action<HasTimedAttribute.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new HasTimedAttribute.Request(IsPlayerAtttr: true, attributeKey), onSuccess, onFailure);

    /// <summary>
    /// The caller gives no number, so the value is sent as 0; the key and its time to live are what
    /// matter. AttributesController.SaveAttribute sends the same request with a real value.
    /// </summary>
    [Obsolete("Use AttributesController; API version 18 no longer has this operation.")]
    public void SavePlayerAttribute(
        string attributeKey,
        long timeToLive,
        Action<AddAttribute.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new AddAttribute.Request(Value: 0, attributeKey, timeToLive), onSuccess, onFailure);

    /// <summary>
    /// Differs from AttributesController.DeleteAttribute only in the flag.
    /// </summary>
    [Obsolete("Use AttributesController; API version 18 no longer has this operation.")]
    public void DeletePlayerAttribute(
        string attributeKey,
        Action<DeleteAttributeItem.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) => DoRequest(new DeleteAttributeItem.Request(IsPlayerAtttr: true, attributeKey), onSuccess, onFailure);
}
