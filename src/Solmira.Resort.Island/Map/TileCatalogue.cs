using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Editing.Objects;
using Solmira.Resort.World.Tiles;
using static Solmira.Resort.World.Tiles.IsoTile.SpecialTileDef;

namespace Solmira.Resort.Map;

/// <summary>A tile for every building. Its name is the model's key, and its footprint is its picture's.</summary>
internal static class TileCatalogue
{
    public const string GREENHOUSE = "greenhouse";

    private const string STREET = "street";
    private const string DOCK = "boat_dock";
    private const string BARN = "storage_placebo";

    /// <summary>It carries a clock face, which a mirror would turn backwards.</summary>
    private const string ONE_WAY = "sundial";

    private const string JOINING = $"{STREET} fence hedge";

    private const string FIXED = $"""
        {GREENHOUSE} relic_storage resort_reception tea_house trading_post orchard cargo_ship_1 drug_dealer
        technology_center fennick_university party_room regatta_club temple_ruins
        """;

    private const string MOVABLE = $"""
        {BARN} oil_press sweet_kitchen soap_kitchen candle_studio
        bungalow beach_cabana stilt_hut shell_cottage lantern_lodge treehouse lighthouse_suite garden_villa
        sun_lounger hammock_grove {DOCK} pool mud_spa bandstand carousel ferris_wheel
        signpost picnic_table lolly_stand wind_chimes garden_swing telescope gazebo {ONE_WAY} golden_pavilion
        sandcastle surf_rack flamingo campfire totem turtle_statue
        beehive flower_cart rose_arch topiary_parrot banyan
        golden_flamingo crystal_fountain
        bird_bath fountain stone_lantern koi_pond wishing_well sun_statue
        giant_teapot teacup_planter tea_table blossom_arch blossom_lantern blossom_swing
        """;

    /// <summary>Whoever buys one wants a row or a bed of them, so the next copy follows at once.</summary>
    private const string IN_ROWS = """
        bench lamp_post palm parasol tiki_torch
        flower_bed potted_fern hibiscus_bush banana_plant lavender_patch sunflowers bamboo mango_tree blossom_tree
        """;

    public static IReadOnlyList<IsoTile> Tiles() =>
        [
            .. Keys(FIXED).Select(key => Building(key, isMovable: false)),
            .. Keys(MOVABLE).Select(key => Building(key, isMovable: true)),
            .. Keys(IN_ROWS).Select(key => Building(key, isMovable: true, isFollowedByNext: true)),
            .. Keys(JOINING).Select(Joining),
        ];

    private static string[] Keys(string list) => list.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    private static IsoTile Building(string key, bool isMovable, bool isFollowedByNext = false) =>
        new()
        {
            Name = key,
            Guid = $"{key}.tile",
            ModelKey = key,
            Size = BuildingPictures.Picture(key, 1)!.Footprint(),
            IsMovable = isMovable,
            IsFlipLocked = key == ONE_WAY,
            ShouldPlaceNext = isFollowedByNext,
            SpecialTileInfos = key == DOCK ? [Water, Hybrid, Terrain, Water, Hybrid, Terrain] : [],
            Template = () => Template(key, isMovable),
        };

    private static IsoTile Joining(string key) =>
        new AdjacentIsoTile(AdjacentIsoTile.SpritesOf($"resort/joins/{key}"))
        {
            Name = key,
            Guid = $"{key}.tile",
            ModelKey = key,
            IsMovable = true,
            IsWalkable = key == STREET,
            Template = () => Template(key, isMovable: true),
        };

    private static Node Template(string key, bool isMovable)
    {
        var building = BuildingView.Template(key, isMovable ? new MovableObject() : new UnmovableObject());
        building.Tag = key == GREENHOUSE ? GREENHOUSE : null;
        return building;
    }
}
