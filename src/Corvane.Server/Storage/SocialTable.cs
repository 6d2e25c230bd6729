using System.Data;
using Dapper;

namespace Corvane.Server.Storage;

/// <summary>Which player each linked social account belongs to.</summary>
internal sealed class SocialTable(IDbConnection sql)
{
    public string? OwnerOf(string id, SocialMediaPlatform platform) =>
        sql.ExecuteScalar<string>(
            "SELECT PlayerId FROM SocialLinks WHERE Id = @id AND Platform = @platform",
            new { id, platform }
        );

    public List<SocialMediaDTO> OfPlayer(string playerId) =>
        [.. sql.Query<SocialMediaDTO>("SELECT * FROM SocialLinks WHERE PlayerId = @playerId", new { playerId })];

    public void Link(string id, SocialMediaPlatform platform, string playerId) =>
        sql.Execute(
            "REPLACE INTO SocialLinks VALUES (@id, @platform, @playerId)",
            new
            {
                id,
                platform,
                playerId,
            }
        );

    public void Unlink(string id, SocialMediaPlatform platform, string playerId) =>
        sql.Execute(
            "DELETE FROM SocialLinks WHERE Id = @id AND Platform = @platform AND PlayerId = @playerId",
            new
            {
                id,
                platform,
                playerId,
            }
        );
}
