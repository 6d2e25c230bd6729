using System.Data;
using Dapper;

namespace Corvane.Server.Storage;

/// <summary>Purchases, each under the digest of its receipt.</summary>
internal sealed class PurchaseTable(IDbConnection sql)
{
    public Purchase? Find(string hash) => Where("Hash = @key", hash).SingleOrDefault();

    public Purchase[] OfPlayer(string playerId) => Where("PlayerId = @key", playerId);

    public Purchase Add(string hash, string playerId, SavePurchase.Request request, DateTime date)
    {
        var values = new DynamicParameters(request);
        values.AddDynamicParams(
            new
            {
                hash,
                playerId,
                date,
            }
        );
        sql.Execute(
            """
            INSERT INTO Purchases VALUES
              (NULL, @hash, @playerId, @date, @Value, @Currency, @Platform, @SKU, @Payload, @OrderId, @ItemId, @Amount, @Type)
            """,
            values
        );
        return Find(hash)!;
    }

    /// <summary>Leaves only the digests, so that the receipts stay used.</summary>
    public void Forget(string playerId) =>
        sql.Execute(
            """
            UPDATE Purchases SET PlayerId = NULL, Date = '0001-01-01', Value = 0, Currency = '', Platform = '',
              SKU = '', Payload = '', OrderId = '', ItemId = '', Amount = 0, Type = 0
            WHERE PlayerId = @playerId
            """,
            new { playerId }
        );

    private Purchase[] Where(string condition, string key) =>
        [
            .. sql.Query<Purchase>($"SELECT * FROM Purchases WHERE {condition} ORDER BY Id", new { key })
                .Select(purchase => purchase with { Date = DateTime.SpecifyKind(purchase.Date, DateTimeKind.Utc) }),
        ];
}
