using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.World.Effects;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.CleanUp;

/// <summary>The tiles of the fixables, and what flies up when one is cleared.</summary>
internal static class FixableAssets
{
    public const string FALLEN_TREE = "trees2.tile.2x2";

    private static readonly Dictionary<FixableType, (float Cells, string[] Debris)> s_effects = new()
    {
        [FixableType.Generic] = (1, ["effects/leaf", "effects/petal"]),
        [FixableType.Tree] = (2, ["effects/leaf", "effects/snowflake", "resort/goods/planks"]),
        [FixableType.Bench] = (1.5f, ["effects/pebble", "resort/goods/planks"]),
    };

    /// <summary>The map calls each by the name of its picture.</summary>
    public static IsoTile[] Tiles() =>
        [
            Tile("fallen_tree", FixableType.Tree, FALLEN_TREE),
            Tile("fallen_palm", FixableType.Tree),
            Tile("broken_bench", FixableType.Bench),
            Tile("toppled_cart", FixableType.Bench),
            Tile("dead_bush", FixableType.Generic),
            Tile("leaf_heap", FixableType.Generic),
            Tile("driftwood", FixableType.Generic),
            Tile("litter", FixableType.Generic),
        ];

    public static void Register(AssetCatalogue catalogue)
    {
        foreach (var (type, (cells, debris)) in s_effects)
            catalogue.AddTemplate(
                AssetService.ROOT + EffectPath(type),
                () => BuildingEffects.Clearing(cells, [.. debris.Select(Art.Get)])
            );
    }

    public static string EffectPath(FixableType type) => $"Particles/Prefabs/Fixable{type}ActionParticle.prefab";

    private static IsoTile Tile(string name, FixableType type, string? guid = null)
    {
        var picture = Art.Get($"resort/fixables/{name}");
        return new IsoTile
        {
            Name = name,
            Guid = guid ?? $"{name}.tile",
            Size = picture.Footprint(),
            Template = () => FixableView.Template(name, type, picture),
        };
    }

    extension(AssetService assets)
    {
        public Func<Node>? GetFixableActionParticle(FixableType fixableType) =>
            assets.GetTemplate(EffectPath(fixableType));
    }
}
