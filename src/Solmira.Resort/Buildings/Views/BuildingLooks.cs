using Solmira.Resort.Activities.Party;
using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.Guilds.Regattas.Club;
using Solmira.Resort.World.Tiles.Joining;
using Solmira.Resort.World.Tiles.Sorting;

namespace Solmira.Resort.Buildings.Views;

/// <summary>The templates that a <see cref="BuildingView"/> shows, made from the pictures in <see cref="FOLDER"/>.</summary>
internal static class BuildingLooks
{
    public const string FOLDER = "resort/buildings/";

    private static readonly Dictionary<string, string> s_borrowed = new() { ["storage_placebo"] = "warehouse" };

    /// <summary>Ruined below level 1 (at 0, half mended if that is drawn), and grander with each drawn level. Null without art.</summary>
    public static Sprite? Picture(string modelKey, int level)
    {
        IEnumerable<string> endings = level switch
        {
            < 0 => ["-ruined", ""],
            0 => ["-mending", "-ruined", ""],
            _ => [.. Enumerable.Range(2, level - 1).Reverse().Select(drawn => $"-{drawn}"), ""],
        };
        var name = FOLDER + s_borrowed.GetValueOrDefault(modelKey, modelKey);
        return endings.Select(ending => ArtAddresses.FindArt(name + ending)).FirstOrDefault(art => art is not null);
    }

    /// <summary>The cells that a picture is drawn for.</summary>
    public static Int2 Footprint(this Sprite picture) =>
        picture.Data["footprint"].Split('x') is [var x, var y] ? new(int.Parse(x), int.Parse(y)) : new(1, 1);

    /// <summary>Scales a node that is drawn for 3 x 3 cells, and moves it, so that it covers another footprint.</summary>
    public static Node FittedTo(this Node node, Int2 footprint)
    {
        const float HALF_CELL_WIDTH = 0.86f;
        node.LocalScale = new Vector2((footprint.X + footprint.Y) / 6f);
        node.LocalPosition = new Vector2((footprint.X - footprint.Y) * HALF_CELL_WIDTH / 2, 0);
        return node;
    }

    public static Func<Node>? Standing(string modelKey, int level) =>
        Picture(modelKey, level) is { } picture ? () => Furnish(Look(picture), modelKey) : null;

    public static Func<Node>? Blocked(string modelKey) =>
        Picture(modelKey, 1) is { } picture
            ? () => new Node("blocked").Add(Look(Art.Get(FOLDER + "blocked")).FittedTo(picture.Footprint()))
            : null;

    public static Func<Node>? Site(string footprint) =>
        ArtAddresses.FindArt($"{FOLDER}construction_site_{footprint}") is { } picture ? () => Look(picture) : null;

    /// <summary>Named after its picture, by which the view tells that two states look alike.</summary>
    private static Node Look(Sprite picture)
    {
        var renderer = new AnimatedSprite { Sprite = picture };
        return new Node(picture.Name[FOLDER.Length..]).With(renderer, new SpriteCollider(renderer));
    }

    /// <summary>Adds what only some buildings have.</summary>
    private static Node Furnish(Node look, string modelKey)
    {
        if (Art.Has($"resort/joins/{modelKey}-0"))
            look.With(new AdjacentIsoTileBehaviour());
        if (modelKey == BuildingView.STREET_MODEL_KEY)
            look.With(new SortingLayerOverride(SortingLayers.WORLD));
        if (modelKey == RelicStorageView.MODEL_KEY)
            look.With(new RelicStorageView());
        if (look.Name == PartyRoomManager.KEY)
            look.Add(PartyRoomBuildingController.Template());
        if (modelKey == RegattaBuildingController.MODEL_KEY)
            RegattaBuildingController.Furnish(look);
        GuestPlaces.Furnish(look, modelKey);
        return look;
    }
}
