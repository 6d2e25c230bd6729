using Solmira.Resort.Editing.Markers;
using Solmira.Resort.World.Effects;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Editing;

/// <summary>The addresses of edit mode's pictures and templates.</summary>
internal static class EditAssets
{
    public const string ART = "resort/editing/";

    private const string BLANK_TILE = "UI/Screens/DragObject/Prefabs/HiddenBuildTile.asset";
    private const string TILE_BASE = "UI/Screens/DragObject/Prefabs/EditModeTileBase.prefab";
    private const string ARROW = "UI/Screens/DragObject/Prefabs/EnterEditModeArrow.prefab";

    public static void Register(AssetCatalogue catalogue)
    {
        const string ROOT = AssetService.ROOT;
        catalogue.Add(
            ROOT + BLANK_TILE,
            new IsoTile { Guid = "hidden_build.tile", Sprite = Art.Get(ART + "cell-blank") }
        );
        catalogue.AddTemplate(ROOT + TILE_BASE, EditModeCustomizableTileBase.Template);
        catalogue.AddTemplate(ROOT + ARROW, EditModeArrow.Template);
        catalogue.AddTemplate(ROOT + Particle(IsoTile.SizeDef.Small), () => Dust(cells: 1.9f));
        catalogue.AddTemplate(ROOT + Particle(IsoTile.SizeDef.Big), () => Dust(cells: 3.2f));
        AddArt(Cell(isGreen: true), ART + "cell-green");
        AddArt(Cell(isGreen: false), ART + "cell-red");
        AddArt(GroundIcon(IsoTile.SpecialTileDef.Water), ART + "ground-water");
        AddArt(GroundIcon(IsoTile.SpecialTileDef.Hybrid), ART + "ground-hybrid");
        AddArt(Face(isActive: true), "kit/button-secondary");
        AddArt(Face(isActive: false), "kit/button-stone");
        AddArt(StorageIcon(isActive: true), "resort/icons/store-away");
        AddArt(StorageIcon(isActive: false), ART + "store-away-off");

        void AddArt(string path, string art) => catalogue.Add(ROOT + path, Art.Get(art));
    }

    /// <summary>A short ring that spreads from under the building.</summary>
    private static Node Dust(float cells)
    {
        var ring = BuildingEffects.Thud(cells);
        var puffs = ring.Get<ParticleEmitter>();
        (puffs.SortingLayer, puffs.SortingOrder) = (SortingLayers.TILEMAP_DYNAMIC, -1);
        (puffs.Lifetime, puffs.Size, puffs.Drag) = ((0.4f, 0.55f), (45, 75), 3);
        return ring;
    }

    private static string Particle(IsoTile.SizeDef size) => $"Particles/Prefabs/Place{size}MovableParticle.prefab";

    private static string Cell(bool isGreen) =>
        $"ui/screens/dragobject/sprites[terrain_edit_mode_1.tile.1x1_{(isGreen ? "green" : "red")}]";

    private static string GroundIcon(IsoTile.SpecialTileDef ground) =>
        $"ui/screens/dragobject/sprites[{ground.ToString().ToSnakeCase()}_tile_icon]";

    private static string Face(bool isActive) =>
        $"UI/Screens/HUD/Sprites[{(isActive ? "purchase" : "inactive")}_button]";

    private static string StorageIcon(bool isActive) =>
        $"UI/Screens/DragObject/Sprites[storage-in_{(isActive ? "icon" : "inactive_icon")}]";

    extension(AssetService assets)
    {
        public IsoTile? GetBlankTile() => assets.GetAsset<IsoTile>(BLANK_TILE);

        public Func<Node>? GetTileBasePrefab() => assets.GetTemplate(TILE_BASE);

        public Func<Node>? GetEditModeArrow() => assets.GetTemplate(ARROW);

        public Func<Node>? GetPlaceMovableParticle(IsoTile.SizeDef sizeDef) => assets.GetTemplate(Particle(sizeDef));

        public Sprite? GetEditModeTileSprite(bool isGreen) => assets.GetSprite(Cell(isGreen));

        /// <summary>Plain land has none.</summary>
        public Sprite? GetTileDefIcon(IsoTile.SpecialTileDef tileDef) =>
            GroundIcon(tileDef) is var path && assets.HasAsset(path) ? assets.GetSprite(path) : null;

        public Sprite? GetStorageEditModeButtonSprite(bool canStorage) => assets.GetSprite(Face(canStorage));

        public Sprite? GetStorageEditModeIconSprite(bool canStorage) => assets.GetSprite(StorageIcon(canStorage));
    }
}
