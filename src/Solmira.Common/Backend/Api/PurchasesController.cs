using Corvane.Models.Enums;
using Corvane.Models.Requests;
using static Corvane.SDK.Internal.CorvaneHttp;

namespace Corvane.Runtime.Controllers;

/// <summary>The player's completed store purchases.</summary>
public sealed class PurchasesController
{
    public void Save(
        double amount,
        string payload,
        string itemId,
        string sku,
        double value,
        string orderId,
        string platform,
        string currency,
        PurchaseType type,
        Action<SavePurchase.Response>? onSuccess,
        Action<CorvaneError>? onFailure
    ) =>
        DoRequest(
            new SavePurchase.Request(amount, payload, itemId, sku, value, orderId, platform, currency, type),
            onSuccess,
            onFailure
        );

    public void GetPurchaseByPlayer(Action<GetPlayerPurchases.Response>? onSuccess, Action<CorvaneError>? onFailure) =>
        DoRequest(new GetPlayerPurchases.Request(), onSuccess, onFailure);
}
