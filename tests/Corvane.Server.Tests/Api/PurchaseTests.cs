using Dapper;
using Microsoft.Data.Sqlite;

namespace Corvane.Server.Tests.Api;

public sealed class PurchaseTests : ServerTest
{
    private static readonly SavePurchase.Request s_gems = new(
        80,
        "receipt",
        "hard_currency",
        "gems",
        0.99,
        "order",
        "android",
        "USD",
        default
    );

    [Fact]
    public void AReceiptIsStoredOnceAndOnlyItsBuyerSeesIt()
    {
        var (buyer, other) = (NewPlayer(), NewPlayer());
        var stored = buyer.Call(s_gems).Purchase;
        Assert.Equal((80, "hard_currency", Clock.Now), (stored.Amount, stored.ItemId, stored.Date));
        Assert.Equal(stored, buyer.Call(s_gems with { Amount = 5 }).Purchase);
        buyer.Call(s_gems with { Payload = "another", Value = 4.99 });

        var refusal = other.Try(s_gems);
        Assert.Equal((409, "Payload duplicated"), (refusal.Status, refusal.Message));
        Assert.Empty(other.Call(new GetPlayerPurchases.Request()).Purchase);
        var own = buyer.Call(new GetPlayerPurchases.Request());
        Assert.Equal((2, 5.98m), (own.Purchase.Length, own.TotalSpent));
    }

    [Fact]
    public void OfADeletedBuyerOnlyTheDigestRemainsAndKeepsTheReceiptUsed()
    {
        var (buyer, other) = (NewPlayer(), NewPlayer());
        buyer.Call(s_gems);
        var kept = other.Call(s_gems with { Payload = "another" }).Purchase;
        buyer.Call(new DeletePlayer.Request());

        Assert.Equal(409, other.Try(s_gems).Status);
        Assert.Equal([kept], other.Call(new GetPlayerPurchases.Request()).Purchase);
        using var database = new SqliteConnection(
            $"Data Source={Directory.GetFiles(Options.DataDirectory, "*.db").Single()};Pooling=False"
        );
        IDictionary<string, object?> row = database.QuerySingle("SELECT * FROM Purchases WHERE PlayerId IS NULL");
        Assert.Equal(
            ["Id", "Hash"],
            row.Where(cell => $"{cell.Value}" is not ("" or "0" or "0001-01-01")).Select(cell => cell.Key)
        );
    }

    [Fact]
    public void AnImpossiblePurchaseIsRefused()
    {
        var buyer = NewPlayer();
        SavePurchase.Request[] faulty =
        [
            s_gems with
            {
                Payload = "",
            },
            s_gems with
            {
                Amount = 0,
            },
            s_gems with
            {
                Value = -1,
            },
            s_gems with
            {
                Value = 1e300,
            },
        ];
        Assert.All(faulty, request => Assert.Equal(400, buyer.Try(request).Status));
        Assert.Empty(buyer.Call(new GetPlayerPurchases.Request()).Purchase);
    }
}
