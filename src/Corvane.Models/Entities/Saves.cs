using System.Globalization;

namespace Corvane.Models.Entities;

/// <summary>The unit of saved state: one key and its JSON, carried as text.</summary>
public sealed record PersistenceItem(string Key, string? Value)
{
    public bool Deleted { get; set; }
}

/// <summary>Describes a stored copy of a save. Nothing calls this yet.</summary>
public sealed class Snapshot
{
    public int Key { get; set; }
    public string? PlayerId { get; set; }
    public string Description { get; set; } =
        "Created snapshot at " + DateTime.UtcNow.ToString("dd/MM/yyyy", CultureInfo.InvariantCulture);
    public DateTime CreationDate { get; set; } = DateTime.UtcNow;
    public DateTime? ExpirationDate { get; set; }
    public int LoadCount { get; set; }
    public SnapshotType? Type { get; set; }
}

/// <summary>A snapshot together with its items. Nothing calls this yet.</summary>
public sealed record SnapshotTuple(Snapshot Snapshot, Dictionary<string, PersistenceItem[]> Persistences);
