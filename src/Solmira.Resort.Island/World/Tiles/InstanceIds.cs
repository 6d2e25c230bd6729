namespace Solmira.Resort.World.Tiles;

/// <summary>Names new buildings.</summary>
internal static class InstanceIds
{
    // Not from the game's seeded source: two runs with one seed would name two buildings alike.
    public static Guid New() => Guid.NewGuid();
}
