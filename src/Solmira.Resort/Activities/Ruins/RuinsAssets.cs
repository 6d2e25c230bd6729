using Solmira.Resort.Activities.Ruins.Blocks;
using Solmira.Resort.Activities.Ruins.Tools;

namespace Solmira.Resort.Activities.Ruins;

/// <summary>The pictures and templates of the dig.</summary>
internal static class RuinsAssets
{
    private const string COLUMN = "Ruins/Prefabs/RuinsColumn.prefab";
    private const string GRID_VIEW = "Ruins/Prefabs/RuinsGridView.prefab";
    private const string TOOLS = "Ruins/Prefabs/RuinsTools.prefab";
    private const int LAST_PLAIN_ROCK = 35;

    private static readonly string[] s_earths = ["dirt", "dirt_2", "dirt", "dirt_3", "dirt"];

    public static void Register(AssetCatalogue catalogue)
    {
        const string ROOT = AssetService.ROOT;
        catalogue.Map(ROOT + TexturePath("{0}"), FindTexture);
        catalogue.AddTemplate(ROOT + COLUMN, RuinsColumn.Template);
        catalogue.AddTemplate(ROOT + GRID_VIEW, RuinsGridView.Template);
        catalogue.AddTemplate(ROOT + TOOLS, RuinsAnimationController.Template);
        foreach (var (name, template) in RuinsSfxParticle.Templates)
            catalogue.AddTemplate(ROOT + ParticlePath(name), template);
    }

    /// <summary>An explosive block passes for dirt until the dig has reached it.</summary>
    public static string BlockSpriteName(RuinsBlockData data, int health, int variation, bool isInteractable) =>
        data.Type switch
        {
            RuinsBlockType.ROCK when variation > LAST_PLAIN_ROCK => "rock_420",
            RuinsBlockType.TOOL_BLOCKS when isInteractable => data.Key,
            RuinsBlockType.TOOL_BLOCKS or RuinsBlockType.DIRT => s_earths[variation % s_earths.Length],
            _ => health < data.MaxHealth ? $"damaged_{data.Type}_{health}" : $"{data.Type}",
        };

    extension(AssetService assets)
    {
        public Sprite? GetRuinsBlockAsset(string key) => assets.GetSprite(TexturePath("ruins." + key));

        public Sprite? GetRuinsRewardBlockAsset(string resource) => assets.GetSprite(TexturePath(resource));

        /// <summary>A block whose damage is not drawn looks whole.</summary>
        public Sprite? GetBlockSprite(
            RuinsBlockData blockData,
            RuinsBlockPersistence blockPersistence,
            bool isInteractable
        ) =>
            assets.GetRuinsBlockAsset(
                BlockSpriteName(blockData, blockPersistence.Health, blockPersistence.Variation, isInteractable)
            ) ?? assets.GetRuinsBlockAsset($"{blockData.Type}");

        public Func<Node> GetRuinsColumnPrefab() => assets.GetTemplate(COLUMN)!;

        public Func<Node> GetRuinsGridViewPrefab() => assets.GetTemplate(GRID_VIEW)!;

        public Func<Node> GetRuinsToolsAnimationControllerPrefab() => assets.GetTemplate(TOOLS)!;

        public Func<Node> GetRuinsParticle(string name) => assets.GetTemplate(ParticlePath(name))!;
    }

    private static Sprite? FindTexture(string name)
    {
        var picture = name.Split('.') is ["ruins", var block] ? block : $"find-{name}";
        return Art.Has(RuinsKit.ART + picture) ? RuinsKit.Sprite(picture) : null;
    }

    private static string TexturePath(string name) => $"Ruins/Textures[{name}]";

    private static string ParticlePath(string name) => $"Particles/{name}.prefab";
}
