using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.World.Tiles.Joining;
using Solmira.Resort.World.Tiles.Sorting;

namespace Solmira.Resort.Buildings.Views;

/// <summary>The templates that a <see cref="BuildingView"/> shows, made from the pictures in <see cref="BuildingPictures.FOLDER"/>.</summary>
internal static class BuildingLooks
{
    /// <summary>Scales a node that is drawn for 3 x 3 cells, and moves it, so that it covers another footprint.</summary>
    public static Node FittedTo(this Node node, Int2 footprint)
    {
        const float HALF_CELL_WIDTH = 0.86f;
        node.LocalScale = new Vector2((footprint.X + footprint.Y) / 6f);
        node.LocalPosition = new Vector2((footprint.X - footprint.Y) * HALF_CELL_WIDTH / 2, 0);
        return node;
    }

    public static Func<Node>? Standing(string modelKey, int level) =>
        BuildingPictures.Picture(modelKey, level) is { } picture ? () => Furnish(Look(picture), modelKey) : null;

    public static Func<Node>? Blocked(string modelKey) =>
        BuildingPictures.Picture(modelKey, 1) is { } picture
            ? () =>
                new Node("blocked").Add(
                    Look(Art.Get(BuildingPictures.FOLDER + "blocked")).FittedTo(picture.Footprint())
                )
            : null;

    public static Func<Node>? Site(string footprint) =>
        ArtAddresses.FindArt($"{BuildingPictures.FOLDER}construction_site_{footprint}") is { } picture
            ? () => Look(picture)
            : null;

    /// <summary>For what is not built like a house. Its own picture says so.</summary>
    public static Func<Node>? SiteOf(string modelKey) =>
        BuildingPictures.Picture(modelKey, 1) is { } picture && picture.Data.TryGetValue("site", out var kind)
            ? Site($"{kind}_{picture.Data["footprint"]}")
            : null;

    /// <summary>Named after its picture, by which the view tells that two states look alike.</summary>
    private static Node Look(Sprite picture)
    {
        var renderer = new AnimatedSprite { Sprite = picture };
        return new Node(picture.Name[BuildingPictures.FOLDER.Length..]).With(renderer, new SpriteCollider(renderer));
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
        if (look.Get<AnimatedSprite>().Sprite!.Data.ContainsKey(HouseColor.COLORS))
            look.With(new HouseColor());
        GuestPlaces.Furnish(look, modelKey);
        return look;
    }
}
