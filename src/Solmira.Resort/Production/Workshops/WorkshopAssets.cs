namespace Solmira.Resort.Production.Workshops;

/// <summary>The pictures of the workshop's and the university's halls, and the templates of their machines.</summary>
internal static class WorkshopAssets
{
    public const string FOLDER = "resort/places/workshop/";
    public const string MILL_KEY = "oil_press";
    public const string UNIVERSITY_KEY = "fennick_university";

    private const string PLAIN_TITLE = "UI/Screens/HUD/Sprites[title_base]";

    public static void Register(AssetCatalogue catalogue)
    {
        const string ROOT = AssetService.ROOT;
        catalogue.Add(ROOT + PanelPath("workshop_title"), Art.Get("kit/ribbon-secondary"));
        catalogue.Add(ROOT + PanelPath(UNIVERSITY_KEY + "_title"), Art.Get("kit/ribbon-secondary"));
        catalogue.Add(ROOT + PLAIN_TITLE, Art.Get("kit/ribbon-secondary"));
        catalogue.MapArt(ROOT + PanelPath("{0}"), FOLDER + "{0}");
        catalogue.MapArt(ROOT + NewSlotPath("{0}"), FOLDER + "{0}-locked");
        catalogue.AddTemplate(ROOT + MachinePath(MILL_KEY), WorkshopScreenItem.Template);
        catalogue.AddTemplate(ROOT + MachinePath(UNIVERSITY_KEY), FennickUniversityScreenItem.Template);
    }

    private static string PanelPath(string name) => $"UI/Screens/Workshop/Sprites/Shared[{name}]";

    private static string NewSlotPath(string key) => $"UI/Screens/Workshop/Sprites/{key}[{key}.locked]";

    private static string MachinePath(string key) =>
        $"ui/screens/workshop/prefabs/{key.ToLowerInvariant()}/WorkshopScreenItem.prefab";

    extension(AssetService assets)
    {
        public Sprite? GetWorkshopLeftSide(string buildingKey) => assets.GetSprite(PanelPath(buildingKey + "_left"));

        public Sprite? GetWorkshopRightSide(string buildingKey) => assets.GetSprite(PanelPath(buildingKey + "_right"));

        public Sprite? GetWorkshopBackground(string buildingKey) =>
            assets.GetSprite(PanelPath(buildingKey + "_middle"));

        public Sprite? GetWorkshopTitle(string buildingKey) =>
            assets.GetSprite(PanelPath(buildingKey + "_title")) ?? assets.GetSprite(PLAIN_TITLE);

        public Sprite? GetWorkshopNewSlotSprite(string buildingModelKey) =>
            assets.GetSprite(NewSlotPath(buildingModelKey));

        public Func<Node>? GetWorkshopScreenItem(string workshopKey) =>
            assets.GetAsset<Func<Node>>(MachinePath(workshopKey));
    }
}
