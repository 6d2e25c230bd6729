using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Buildings.Views;

/// <summary>
/// Builds the whole template of a tile to look into it. What is found belongs to no scene and no tile.
/// Nothing calls this yet.
/// </summary>
internal static class TileTemplates
{
    extension(IsoTile tile)
    {
        public BuildingView? GetBuildingViewHeavyCost() => tile.Template?.Invoke().Find<BuildingView>();

        public IMovableObject? GetMovableObjectHeavyCost() => tile.Template?.Invoke().Find<IMovableObject>();

        /// <summary>Empty unless the template has a building's view.</summary>
        public string GetModelKeyHeavyCost() => tile.GetBuildingViewHeavyCost() is null ? "" : tile.ModelKey;
    }
}
