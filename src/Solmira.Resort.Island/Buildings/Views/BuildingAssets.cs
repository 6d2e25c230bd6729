using Solmira.Resort.Buildings.Views.Construction;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.World.Effects;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Buildings.Views;

/// <summary>The addresses of the buildings' looks, pictures and effects.</summary>
internal static class BuildingAssets
{
    private const string ROOT = AssetService.ROOT;
    private const string ANIMATOR = "Buildings/Animations/BuildingAnimatorController.controller";
    private const string SCISSOR = "buildings/animations/scissor/buildingscissor.prefab";
    private const string SHARED = "Buildings/Shared/Prefabs/";
    private const string SHIPS = "Props/Sprites/Others";
    private const string HARBOUR = "Buildings/Cargo_Ship_1/World/Sprites";
    private const string STREET = "Buildings/Street/World/Sprites[circular.tile.2x2]";

    public static void Register(AssetCatalogue catalogue)
    {
        catalogue.Map(
            ROOT + "buildings/{0}/world/sprites/{0}.tile.asset",
            key =>
                catalogue
                    .WithLabel(TileDatabase.LABEL)
                    .Select(entry => (IsoTile)entry.Asset)
                    .FirstOrDefault(tile => tile.ModelKey == key)
        );

        AddArt(STREET, "street");
        AddArt(SHIPS + "[cargo_ship_front.tile.6x3]", "ship_laden");
        AddArt(SHIPS + "[cargo_ship_back.tile.6x3]", "ship_laden");
        AddArt(HARBOUR + "[cargo_ship_pier.tile.5x2]", "pier");
        AddArt(HARBOUR + "[cargo_ship_building.tile.5x12]", "cargo_ship_1");

        catalogue.Add(ROOT + ANIMATOR, new BuildingAnimatorController());
        catalogue.AddTemplate(ROOT + SCISSOR, BuildingScissor.Template);
        catalogue.AddTemplate(ROOT + SHARED + "BuildingConfettiParticle.prefab", BuildingEffects.Confetti);
        catalogue.AddTemplate(ROOT + SHARED + "BuildingSleepingParticle.prefab", BuildingEffects.Sleep);
        catalogue.AddTemplate(
            ROOT + SHARED + "SmallBuildingConstructionParticle.prefab",
            () => BuildingEffects.Dust(2)
        );
        catalogue.AddTemplate(ROOT + SHARED + "BigBuildingConstructionParticle.prefab", () => BuildingEffects.Dust(3));
        foreach (var (size, cells) in new[] { ("small", 2.5f), ("medium", 4), ("large", 7) })
        {
            AddEffect(BuildingViewAnimationController.DISAPPEAR_EXPLOSION_PATH, BuildingEffects.Cloud);
            AddEffect(BuildingViewAnimationController.FALL_EXPLOSION_PATH, BuildingEffects.Thud);
            AddEffect(BuildingViewAnimationController.GROWN_PARTICLE_PATH, BuildingEffects.Sparkles);
            AddEffect(BuildingViewAnimationController.THAW_PATH, BuildingEffects.Thaw);
            AddEffect(BuildingViewAnimationController.WASH_PATH, BuildingEffects.Wash);

            void AddEffect(string path, Func<float, Node> effect) =>
                catalogue.AddTemplate(ROOT + string.Format(path, size), () => effect(cells));
        }

        void AddArt(string path, string key) => catalogue.Add(ROOT + path, Art.Get(BuildingPictures.FOLDER + key));
    }

    extension(AssetService assets)
    {
        public Func<Node>? GetBuildingLook(string key, string state, int level) =>
            assets.Optional($"buildings/{key}/world/{key}_{state}_{level}.prefab");

        /// <summary>The site of that level, else of that building, else of its footprint, else the largest.</summary>
        public Func<Node>? GetConstructionSite(string key, int level, Int2 size) =>
            assets.Optional($"buildings/{key}/world/{key}_{level}_construction_site.prefab")
            ?? assets.Optional($"buildings/{key}/world/{key}_construction_site.prefab")
            ?? assets.Optional($"buildings/construction_site/construction_site_{size.X}x{size.Y}.prefab")
            ?? assets.GetTemplate("buildings/construction_site/construction_site_4x4.prefab");

        public IsoTile? GetBuildingIsoTile(string buildingKey) =>
            assets.GetAsset<IsoTile>($"buildings/{buildingKey}/world/sprites/{buildingKey}.tile.asset");

        public BuildingAnimatorController? GetBuildingAnimator() =>
            assets.GetAsset<BuildingAnimatorController>(ANIMATOR);

        public Func<Node>? GetBuildingScissor() => assets.GetTemplate(SCISSOR);

        public Func<Node>? GetBuildingConfettiParticle() =>
            assets.GetTemplate(SHARED + "BuildingConfettiParticle.prefab");

        public Func<Node>? GetSleepingParticle() => assets.GetTemplate(SHARED + "BuildingSleepingParticle.prefab");

        public Func<Node>? GetConstructionParticle(IsoTile.SizeDef sizeDef) =>
            assets.GetTemplate($"{SHARED}{sizeDef}BuildingConstructionParticle.prefab");

        /// <summary>Nothing calls this yet.</summary>
        public Sprite? GetStreetSprite() => assets.GetSprite(STREET);

        public Sprite? GetShipSprite(bool isGoing) =>
            assets.GetSprite($"{SHIPS}[cargo_ship_{(isGoing ? "front" : "back")}.tile.6x3]");

        public Sprite? GetCargoShipForLevelUpSprite(bool isTradeLane) =>
            assets.GetSprite(
                HARBOUR + (isTradeLane ? "[cargo_ship_pier.tile.5x2]" : "[cargo_ship_building.tile.5x12]")
            );

        /// <summary>Without a warning for what few buildings have.</summary>
        private Func<Node>? Optional(string path) => assets.HasAsset(path) ? assets.GetTemplate(path) : null;
    }
}
