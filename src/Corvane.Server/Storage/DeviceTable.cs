using System.Data;
using System.Security.Cryptography;
using System.Text;
using Dapper;

namespace Corvane.Server.Storage;

/// <summary>
/// A stored device. Its id is the player's only credential, so the server keeps and shows just a digest.
/// </summary>
internal sealed record Device
{
    public required string Digest { get; init; }
    public required string PlayerId { get; init; }
    public string? Model { get; init; }

    /// <summary>The save has changed since this device last stored or wrote it.</summary>
    public bool IsOutdated { get; init; }
    public bool CacheInvalid { get; init; }

    /// <summary>Ids are 128 random bits, which a fast hash without salt protects well enough.</summary>
    public static string DigestOf(string deviceId) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(deviceId)));

    public PlayerDevice ToWire() => new(PlayerId, Digest, Model);
}

/// <summary>Which device plays which account.</summary>
internal sealed class DeviceTable(IDbConnection sql)
{
    public Device? Find(string digest) =>
        sql.QuerySingleOrDefault<Device>("SELECT * FROM Devices WHERE Digest = @digest", new { digest });

    public IEnumerable<Device> OfPlayer(string playerId) =>
        sql.Query<Device>("SELECT * FROM Devices WHERE PlayerId = @playerId", new { playerId });

    public void Put(Device device) =>
        sql.Execute("REPLACE INTO Devices VALUES (@Digest, @PlayerId, @Model, @IsOutdated, @CacheInvalid)", device);

    public void Delete(Device device) => sql.Execute("DELETE FROM Devices WHERE Digest = @Digest", device);

    public void MarkOutdated(string playerId, Device? except = null) =>
        sql.Execute(
            "UPDATE Devices SET IsOutdated = 1 WHERE PlayerId = @playerId AND Digest IS NOT @Digest",
            new { playerId, except?.Digest }
        );

    public void InvalidateCaches(string playerId) =>
        sql.Execute("UPDATE Devices SET CacheInvalid = 1 WHERE PlayerId = @playerId", new { playerId });
}
