using System.Data;
using Dapper;

namespace Corvane.Server.Storage;

/// <summary>A stored account.</summary>
internal sealed record Account
{
    public required string Id { get; init; }
    public string Nickname { get; init; } = "";
    public string? SocialId { get; init; }
    public string? Language { get; init; }
    public long Created { get; init; }
    public long LastSave { get; init; }
    public string? LastSaveDevice { get; init; }
    public bool IsFtue { get; init; }
    public bool IsHacker { get; init; }

    /// <summary>What any player may know of this one: no device and no social id.</summary>
    public Player ToPublic() =>
        new()
        {
            PlayerId = Id,
            Nickname = Nickname,
            CreationDate = new DateTime(Created, DateTimeKind.Utc),
            LastSaveGame = LastSave == 0 ? default : new DateTime(LastSave, DateTimeKind.Utc),
            IsHacker = IsHacker,
        };

    /// <summary>The whole record, as one of the account's own devices sees it.</summary>
    public Player SeenBy(Device device) =>
        ToPublic() with
        {
            SocialId = SocialId,
            Language = Language,
            LastSaveDeviceId = LastSaveDevice,
            IsFTUE = IsFtue,
            IsLocalPersistenceOutdated = device.IsOutdated,
            DeviceCacheInvalid = device.CacheInvalid,
        };
}

/// <summary>The accounts, and the reports against their names.</summary>
internal sealed class PlayerTable(IDbConnection sql)
{
    /// <summary>When any player last saved.</summary>
    public DateTime LatestSave =>
        new(sql.ExecuteScalar<long>("SELECT COALESCE(MAX(LastSave), 0) FROM Players"), DateTimeKind.Utc);

    public Account? Find(string id) =>
        sql.QuerySingleOrDefault<Account>("SELECT * FROM Players WHERE Id = @id", new { id });

    /// <summary>
    /// The account of the one player whom this server is for: null once they have deleted it. As long as none has been
    /// noted, it is the one that was saved last.
    /// </summary>
    public Account? FindOwner() =>
        sql.ExecuteScalar<string>("SELECT PlayerId FROM Owner") is { } id
            ? Find(id)
            : sql.QueryFirstOrDefault<Account>("SELECT * FROM Players WHERE LastSave > 0 ORDER BY LastSave DESC");

    public void SetOwner(string id) => sql.Execute("DELETE FROM Owner; INSERT INTO Owner VALUES (@id)", new { id });

    public string Create(DateTime now)
    {
        var id = Guid.NewGuid().ToString();
        sql.Execute("INSERT INTO Players (Id, Created) VALUES (@id, @Ticks)", new { id, now.Ticks });
        return id;
    }

    /// <summary>Makes an account that has no device, or renames it.</summary>
    public void Settle(string id, string nickname, DateTime now) =>
        sql.Execute(
            """
            INSERT INTO Players (Id, Nickname, Created, IsFtue) VALUES (@id, @nickname, @Ticks, 0)
            ON CONFLICT DO UPDATE SET Nickname = @nickname
            """,
            new
            {
                id,
                nickname,
                now.Ticks,
            }
        );

    public void Update(Account account) =>
        sql.Execute(
            """
            UPDATE Players SET Nickname = @Nickname, SocialId = @SocialId, Language = @Language,
              LastSave = @LastSave, LastSaveDevice = @LastSaveDevice, IsFtue = @IsFtue
            WHERE Id = @Id
            """,
            account
        );

    /// <summary>Takes with it every row that belongs to the player.</summary>
    public void Delete(string id) => sql.Execute("DELETE FROM Players WHERE Id = @id", new { id });

    /// <summary>Answers how many different players have reported the account's present name.</summary>
    public long ReportName(Account reported, string reporterId) =>
        sql.ExecuteScalar<long>(
            """
            INSERT OR IGNORE INTO NameReports VALUES (@Id, @Nickname, @reporterId);
            SELECT COUNT(*) FROM NameReports WHERE PlayerId = @Id AND Nickname = @Nickname
            """,
            new
            {
                reported.Id,
                reported.Nickname,
                reporterId,
            }
        );
}
