using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Island;

/// <summary>The island as content/maps/island.txt designs it, and the tiles that may stand on it.</summary>
internal static class IslandMap
{
    private static readonly string[] s_fixed = ["shed", "warehouse"];

    public static TilemapInstaller Installer() => new([.. s_fixed.Select(BuildingTile)], Design);

    private static TilemapSceneData Design(IReadOnlyList<IsoTile> tiles) =>
        MapFile.Load("island").ToSceneData(name => GroundTile(name) ?? tiles.FirstOrDefault(tile => tile.Name == name));

    private static TileBase? GroundTile(string name) =>
        name.Split(':') switch
        {
            ["water"] => new WaterTile(),
            ["blocked"] => new SlotTile(),
            ["walkway"] => new SlotTile { IsValid = true },
            ["neighborhood", var id] => new NeighborhoodTile(int.Parse(id)),
            _ => null,
        };

    private static IsoTile BuildingTile(string key)
    {
        var picture = Art.Get($"resort/buildings/{key}");
        var sides = Array.ConvertAll(picture.Data["footprint"].Split('x'), int.Parse);
        return new IsoTile
        {
            Name = key,
            Guid = $"{key}.tile",
            ModelKey = key,
            Size = new Int2(sides[0], sides[1]),
            ShouldPlaceNext = false,
            Template = () => new Node(key).With(new SpriteRenderer { Sprite = picture }, new PicturedBuilding()),
        };
    }

    private sealed class PicturedBuilding : Component, ITileInstanceIdProvider
    {
        public Guid TileInstanceId => Node.FindInParents<TileInjector>()!.Guid;
    }
}
