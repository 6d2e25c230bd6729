using System.Security.Cryptography;
using System.Text;

namespace Corvane.Server.Api;

/// <summary>What players have bought. A receipt counts once, and is taken on trust.</summary>
internal static class PurchasesApi
{
    public static void Map(ApiRoutes api)
    {
        api.Map<SavePurchase.Request>(Save);
        api.Map<GetPlayerPurchases.Request>(List);
    }

    // The buyer who sends it again has lost the answer, and gets it again.
    private static SavePurchase.Response Save(Caller caller, SavePurchase.Request request)
    {
        Check(request);
        SavesApi.RequireLatest(caller); // What it brings would be lost with the save.
        var hash = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(request.Payload)));
        var stored =
            caller.Tables.Purchases.Find(hash)
            ?? caller.Tables.Purchases.Add(hash, caller.PlayerId, request, caller.Now);
        return stored.PlayerId == caller.PlayerId ? new(stored) : throw Refusal.Conflict(SavePurchase.DUPLICATED);
    }

    private static GetPlayerPurchases.Response List(Caller caller, GetPlayerPurchases.Request request)
    {
        var purchases = caller.Tables.Purchases.OfPlayer(caller.PlayerId);
        return new(purchases, purchases.Sum(purchase => (decimal)purchase.Value));
    }

    private static void Check(SavePurchase.Request request)
    {
        try
        {
            request.Validation();
        }
        catch (ArgumentException fault)
        {
            throw Refusal.BadRequest(fault.Message);
        }

        // Anything beyond could not be added up.
        if (request is not { Value: <= int.MaxValue, Amount: <= int.MaxValue })
            throw Refusal.BadRequest("The value or the amount is out of range.");
    }
}
