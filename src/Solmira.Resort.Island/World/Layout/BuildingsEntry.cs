using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Layout;

/// <summary>The copies of one building model on the map.</summary>
internal sealed class BuildingsEntry(IsoTile tile)
{
    public IsoTile Tile => tile;
    public List<BuildingInfo> Buildings { get; } = [];

    public void AddBuildingInfo(BuildingInfo info) => Buildings.Add(info);

    public void RemoveBuildingInfo(BuildingInfo info) => Buildings.Remove(info);

    public sealed record BuildingInfo(Int2 CellPosition, bool IsDesigned)
    {
        public Guid Id { get; set; }
    }
}

/// <summary>A map's buildings by model key, in the order in which they were met.</summary>
internal sealed class BuildingLayout : OrderedDictionary<string, BuildingsEntry>
{
    /// <summary>The entries of the buildings that cannot be moved.</summary>
    public IEnumerable<BuildingsEntry> Fixed => Values.Where(entry => !entry.Tile.IsMovable);

    /// <summary>Scenery, which has no model key, is left out.</summary>
    public void Insert(IsoTile tile, BuildingsEntry.BuildingInfo info)
    {
        if (tile.ModelKey == "")
            return;
        TryAdd(tile.ModelKey, new BuildingsEntry(tile));
        this[tile.ModelKey].AddBuildingInfo(info);
    }
}
