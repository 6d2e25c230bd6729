using System.Data;
using System.Security.Cryptography;
using Dapper;

namespace Corvane.Server.Storage;

/// <summary>Logs that players have sent in. Only a player's newest are kept.</summary>
internal sealed class UploadTable(IDbConnection sql)
{
    private const int UPLOADS_KEPT = 20;

    /// <summary>Answers an id that cannot be guessed, since whoever holds it may read the text.</summary>
    public string Add(string playerId, string app, string data)
    {
        var id = RandomNumberGenerator.GetHexString(32, lowercase: true);
        sql.Execute(
            """
            INSERT INTO Uploads VALUES (@id, @playerId, @app, @data);
            DELETE FROM Uploads WHERE Id IN
              (SELECT Id FROM Uploads WHERE PlayerId = @playerId ORDER BY rowid DESC LIMIT -1 OFFSET @kept)
            """,
            new
            {
                id,
                playerId,
                app,
                data,
                kept = UPLOADS_KEPT,
            }
        );
        return id;
    }

    public string? Find(string id) => sql.ExecuteScalar<string>("SELECT Data FROM Uploads WHERE Id = @id", new { id });
}
