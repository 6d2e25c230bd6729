using System.IO.Compression;
using Corvane.Server.Content;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Corvane.Server.Island;

/// <summary>
/// The resorts that come with the content: those of the residents, and the published snapshots. They are read when they are
/// visited and never enter the database.
/// </summary>
internal sealed class Showplaces(ContentFolder content, Residents residents)
{
    /// <summary>Null unless that snapshot is published.</summary>
    public PersistenceItem[]? Published(int key, string? environment) =>
        Array.Find(
            content.ReadList<Publication>("config/snapshots.json"),
            one => one.Key == key && one.Environment == environment
        )
            is { } publication
            ? WithCounters(Read(publication.Resort))
            : null;

    /// <summary>Null for any other player. Residents share resorts, but each shows their own levels and face.</summary>
    public PersistenceItem[]? OfResident(string playerId) =>
        residents.Find(playerId) is { Resort: { } resort } resident
            ? Array.ConvertAll(Read(resort), item => Personal(item, resident))
            : null;

    /// <summary>Whoever lives there has no account, so what their profile counts comes with the save.</summary>
    private static PersistenceItem[] WithCounters(PersistenceItem[] save)
    {
        var player = Wire.Read<JObject>(Array.Find(save, item => item.Key == "PlayerPersistence")!.Value!)!;
        var counters = Residents
            .Counters((int)player["m_playerDataPersisted"]!["m_currentLevel"]!, more: 0)
            .ToDictionary(counter => counter.Name.ToUpperInvariant(), counter => counter.Amount);
        return
        [
            .. save,
            new("StatisticsPersistence", JsonConvert.SerializeObject(new { m_statisticsData = counters })),
        ];
    }

    private static PersistenceItem Merge(PersistenceItem item, object members)
    {
        var record = Wire.Read<JObject>(item.Value!)!;
        record.Merge(JObject.FromObject(members));
        return item with { Value = record.ToString(Formatting.None) };
    }

    private PersistenceItem Personal(PersistenceItem item, Resident resident) =>
        item.Key switch
        {
            "PlayerPersistence" => Merge(item, new { m_playerDataPersisted = new { m_currentLevel = resident.Level } }),
            "ResortLevelPersistence" => Merge(item, new { m_currentResortLevel = resident.ResortLevel }),
            "ProfileAvatarPersistence" => Merge(
                item,
                new { player_avatar = residents.AvatarKeyOf(resident), m_playerAvatarID = resident.AvatarId }
            ),
            _ => item,
        };

    private PersistenceItem[] Read(string resort)
    {
        using var file = new MemoryStream(
            content.ReadBytes($"config/resorts/{resort}.json.gz")
                ?? throw new FileNotFoundException($"There is no resort '{resort}'.")
        );
        using var text = new StreamReader(new GZipStream(file, CompressionMode.Decompress));
        return Wire.Read<PersistenceItem[]>(text.ReadToEnd())!;
    }

    private sealed record Publication(int Key, string Environment, string Resort);
}
