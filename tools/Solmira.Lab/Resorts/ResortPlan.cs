namespace Solmira.Lab.Resorts;

/// <summary>A street that leads to a cell, and what stands along it.</summary>
/// <param name="Buildings">Model keys, the most important first.</param>
/// <param name="Verge">The small things that take turns beside the street. Without any it is a lawn, and gets no street.</param>
internal sealed record Quarter(int X, int Y, string Buildings, string Verge = "");

/// <summary>A resort in outline. Its owner has the neighborhoods from the first to <paramref name="Lands"/>.</summary>
internal sealed record ResortPlan(string Name, int Level, int ResortLevel, int Lands, string Avatar, Quarter[] Quarters)
{
    private const string BEACH = "palm parasol tiki_torch sandcastle palm surf_rack";
    private const string TROPICS = "palm hibiscus_bush tiki_torch banana_plant";
    private const string FLOWERS = "flower_bed lavender_patch sunflowers flower_bed hibiscus_bush";
    private const string TEA_GARDEN = "bamboo stone_lantern potted_fern bird_bath";
    private const string AVENUE = "lamp_post hedge hedge hedge bench hedge hedge hedge";
    private const string PROMENADE = "lamp_post flower_bed bench flower_bed flamingo flower_bed";

    /// <summary>The last is the one that belongs to no resident.</summary>
    public static ResortPlan[] All { get; } =
    [
        new(
            "seaside",
            8,
            3,
            3,
            "avatar_parrot",
            [
                new(-29, 1, "beach_cabana stilt_hut sun_lounger sun_lounger", BEACH),
                new(-12, 9, "beach_cabana hammock_grove sweet_kitchen", TROPICS),
                new(-24, 17, "picnic_table bungalow", TROPICS),
                new(-19, 4, "stilt_hut beach_cabana sandcastle"),
                new(-25, 9, "sun_lounger parasol surf_rack"),
                new(-18, -4, "shell_cottage sun_lounger sun_lounger boat_dock", BEACH),
            ]
        ),
        new(
            "gardens",
            12,
            5,
            3,
            "avatar_sun",
            [
                new(-28, 2, "shell_cottage koi_pond blossom_tree garden_swing beehive", FLOWERS),
                new(-12, 8, "blossom_tree sweet_kitchen flower_cart blossom_tree", FLOWERS),
                new(-24, 17, "blossom_tree wind_chimes beehive", FLOWERS),
                new(-19, 4, "koi_pond blossom_tree stone_lantern bamboo"),
                new(-25, 9, "garden_swing bird_bath lavender_patch"),
                new(-13, 21, "bungalow blossom_tree mango_tree", TEA_GARDEN),
                new(-2, 8, "lantern_lodge soap_kitchen koi_pond candle_studio blossom_tree", TEA_GARDEN),
                new(-10, -4, "pool hammock_grove bungalow mango_tree fountain", FLOWERS),
            ]
        ),
        new(
            "village",
            19,
            7,
            5,
            "avatar_captain",
            [
                new(-28, 1, "lantern_lodge stilt_hut campfire totem", AVENUE),
                new(-12, 9, "bandstand sweet_kitchen lolly_stand", AVENUE),
                new(-24, 17, "wishing_well telescope", AVENUE),
                new(-19, 4, "mud_spa tiki_torch tiki_torch"),
                new(-25, 9, "campfire picnic_table"),
                new(-13, 22, "treehouse totem mango_tree", TROPICS),
                new(-3, 9, "soap_kitchen candle_studio gazebo shell_cottage", AVENUE),
                new(-9, -5, "mud_spa stilt_hut stilt_hut boat_dock picnic_table", TROPICS),
                new(10, 12, "lantern_lodge pool bungalow bungalow topiary_parrot", FLOWERS),
            ]
        ),
        new(
            "grand",
            25,
            9,
            6,
            "avatar_teapot",
            [
                new(-28, 1, "carousel lolly_stand shell_cottage sun_lounger", PROMENADE),
                new(-12, 9, "ferris_wheel sun_statue flower_cart", PROMENADE),
                new(-24, 17, "turtle_statue topiary_parrot rose_arch", FLOWERS),
                new(-19, 4, "pool sun_lounger parasol"),
                new(-25, 9, "turtle_statue topiary_parrot"),
                new(-13, 22, "garden_villa blossom_tree sundial", FLOWERS),
                new(-3, 9, "sweet_kitchen soap_kitchen candle_studio bandstand gazebo", AVENUE),
                new(-9, -5, "pool mud_spa beach_cabana beach_cabana boat_dock hammock_grove", BEACH),
                new(10, 12, "garden_villa treehouse banyan koi_pond wishing_well", TEA_GARDEN),
                new(12, -6, "lighthouse_suite lantern_lodge telescope campfire stilt_hut", PROMENADE),
            ]
        ),
    ];
}
