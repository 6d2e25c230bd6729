using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.World.Tiles.Sorting;

namespace Solmira.Resort.Buildings.Looks;

/// <summary>The templates that a <see cref="BuildingView"/> shows, made from the pictures in <see cref="BuildingPictures.FOLDER"/>.</summary>
internal static class BuildingLooks
{
    /// <summary>Puts them where <see cref="BuildingAssets"/> looks for them.</summary>
    public static void Register(AssetCatalogue catalogue)
    {
        const string ROOT = AssetService.ROOT + "buildings/";
        catalogue.Map(ROOT + "{0}/world/{0}_default_{1}.prefab", AtLevel(Standing));
        catalogue.Map(ROOT + "{0}/world/{0}_blocked_0.prefab", Blocked);
        catalogue.Map(ROOT + "{0}/world/{0}_construction_site.prefab", SiteOf);
        catalogue.Map(ROOT + "construction_site/construction_site_{0}.prefab", Site);
    }

    private static Func<string, string, object?> AtLevel(Func<string, int, object?> find) =>
        (key, level) => int.TryParse(level, out var number) ? find(key, number) : null;

    private static Func<Node>? Standing(string modelKey, int level) =>
        BuildingPictures.Picture(modelKey, level) is { } picture ? () => Furnish(Look(picture), modelKey) : null;

    private static Func<Node>? Blocked(string modelKey) =>
        BuildingPictures.Picture(modelKey, 1) is { } picture
            ? () =>
                new Node("blocked").Add(
                    Look(Art.Get(BuildingPictures.FOLDER + "blocked")).FittedTo(picture.Footprint())
                )
            : null;

    private static Func<Node>? Site(string footprint) =>
        ArtAddresses.FindArt($"{BuildingPictures.FOLDER}construction_site_{footprint}") is { } picture
            ? () => Look(picture)
            : null;

    /// <summary>For what is not built like a house. Its own picture says so.</summary>
    private static Func<Node>? SiteOf(string modelKey) =>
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
