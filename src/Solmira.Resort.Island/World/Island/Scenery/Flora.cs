namespace Solmira.Resort.World.Island.Scenery;

/// <summary>One of some pictures of content/art/resort/scenery, on so large a share of the cells.</summary>
/// <param name="pictures">Parted by blanks. A name that is repeated comes up more often.</param>
internal sealed class Growth(float share, string pictures)
{
    public float Share => share;
    public string[] Pictures { get; } = pictures.Split(' ');
    public bool IsFlat { get; init; }

    /// <summary>How far from its cell's middle it may stand, in cells.</summary>
    public float Scatter { get; init; } = 0.3f;
}

/// <summary>A large picture that has one place.</summary>
/// <param name="Pivot">Where its pivot lies, in cells from the origin's bottom corner.</param>
internal sealed record Landmark(string Picture, Vector2 Pivot = default, bool IsFlat = false);

/// <summary>What grows and stands on each symbol of the map.</summary>
internal static class Flora
{
    private const string BUSHES = "bush_1 bush_2 bush_2 bush_3 bush_3 fern_1 fern_2";
    private const string JUNGLE =
        "jungle_tree_1 jungle_tree_1 jungle_tree_2 jungle_tree_2 jungle_tree_3 wild_palm_1 wild_banana";
    private const string PALMS = "wild_palm_1 wild_palm_1 wild_palm_2 wild_banana";
    private const string FRUIT = "fruit_tree fruit_tree fruit_tree jungle_tree_1 pink_tree";
    private const string ROCKS = "rock_1 rock_2 rock_3 rock_3 agave";

    public static IReadOnlyDictionary<char, Growth[]> Wild { get; } =
        new Dictionary<char, Growth[]>
        {
            ['.'] = [Flat(0.42f, "tuft_1 tuft_2"), Flat(0.07f, "wild_flowers_1 wild_flowers_2")],
            ['*'] = [Flat(0.9f, "wild_flowers_1 wild_flowers_2"), Flat(0.6f, "wild_flowers_1 wild_flowers_2 tuft_2")],
            [','] = [Flat(0.13f, "starfish starfish shells shells driftwood")],
            [';'] = [Flat(0.13f, "starfish shells")],
            ['c'] = [Flat(1, "coral_1"), Flat(0.8f, "coral_2")],
            ['w'] = [Flat(1, "lily_pads")],
            ['T'] = [new(0.5f, JUNGLE), new(0.45f, BUSHES) { Scatter = 0.45f }],
            ['F'] = [new(0.42f, FRUIT), new(0.45f, BUSHES) { Scatter = 0.45f }],
            ['J'] = [new(0.55f, PALMS), new(0.9f, BUSHES) { Scatter = 0.4f }],
            ['K'] = [new(1, "pink_tree") { Scatter = 0 }],
            ['b'] = [new(1, BUSHES), new(0.8f, BUSHES)],
            ['R'] = [new(0.7f, ROCKS), new(0.25f, "bush_1 agave")],
            ['I'] = [new(1, "old_column") { Scatter = 0 }],
            ['p'] = [new(1, "wild_palm_1 wild_palm_2") { Scatter = 0.1f }],
            ['r'] = [new(1, "rock_1 rock_2 rock_3")],
            ['^'] = [new(1, "sea_rock_1 sea_rock_1 sea_rock_2")],
        };

    public static IReadOnlyDictionary<char, Landmark> Landmarks { get; } =
        new Dictionary<char, Landmark>
        {
            ['O'] = new("ground/plaza", new Vector2(2), IsFlat: true),
            ['L'] = new("scenery/lavender_row"),
            ['M'] = new("scenery/marigold_row"),
            ['C'] = new("scenery/cliff"),
            ['W'] = new("scenery/waterfall"),
            ['B'] = new("buildings/banyan"),
            ['H'] = new("buildings/lighthouse_suite"),
        };

    /// <summary>What grows in clumps on the free grass of a neighborhood, by its id, and gives way to buildings.</summary>
    public static IReadOnlyDictionary<int, Growth[]> Meadows { get; } =
        new Dictionary<int, Growth[]>
        {
            [1] = Meadow(0.12f, "daisies bush_2 asters fern_1 bush_1", "clover"),
            [2] = Meadow(0.22f, "wild_herbs asters asters meadow_grass daisies bush_3", "clover"),
            [3] = Meadow(0.2f, "dune_grass dune_grass fern_1 fern_2 agave bush_2", "pebbles"),
            [4] = Meadow(0.24f, "fern_1 fern_2 fern_2 toadstools stump bush_3 bush_1", "clover"),
            [5] = Meadow(
                0.3f,
                "poppies poppies poppies asters meadow_grass meadow_grass daisies stump",
                "petals clover"
            ),
            [6] = Meadow(0.26f, "heather heather heather daisies dune_grass rock_3 agave", "pebbles"),
        };

    /// <summary>What covers the free grass of a neighborhood until it is unlocked, by its id.</summary>
    public static IReadOnlyDictionary<int, Growth[]> Overgrowth { get; } =
        new Dictionary<int, Growth[]>
        {
            [2] = Thicket(0.26f, "jungle_tree_1 jungle_tree_2 fruit_tree wild_banana wild_palm_1"),
            [3] = Thicket(0.24f, PALMS),
            [4] = Thicket(0.34f, JUNGLE),
            [5] = Thicket(0.24f, FRUIT),
            [6] = Thicket(0.2f, "rock_2 rock_3 wild_palm_1 wild_palm_2 jungle_tree_2"),
        };

    /// <summary>Lies round a ruin until it is restored.</summary>
    public static Growth Frost { get; } = Flat(0.3f, "frost_patch_1 frost_patch_1 frost_patch_2");

    private static Growth Flat(float share, string pictures) => new(share, pictures) { IsFlat = true, Scatter = 0.4f };

    private static Growth[] Meadow(float share, string plants, string cover) =>
        [new(share, plants) { Scatter = 0.4f }, Flat(0.09f, cover)];

    private static Growth[] Thicket(float share, string trees) =>
        [new(share, trees), new(0.25f, $"{BUSHES} frost_shrub"), Flat(0.04f, "frost_patch_2 frost_patch_3")];
}
