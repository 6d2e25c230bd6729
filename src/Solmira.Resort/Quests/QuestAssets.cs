namespace Solmira.Resort.Quests;

/// <summary>The pictures that tell a quest's category.</summary>
internal static class QuestAssets
{
    public const string ART = "resort/places/quests/";

    extension(AssetService assets)
    {
        public Sprite? GetQuestBorderImage(QuestCategory category) => assets.GetSprite(BorderPath(category));

        public Sprite? GetQuestBackgroundType(QuestCategory category) => assets.GetSprite(PlatePath(category));
    }

    public static void Register(AssetCatalogue catalogue)
    {
        foreach (var category in Enum.GetValues<QuestCategory>())
        {
            catalogue.Add(AssetService.ROOT + BorderPath(category), Art.Get($"{ART}border-{ColorOf(category)}"));
            catalogue.Add(AssetService.ROOT + PlatePath(category), Art.Get($"{ART}plate-{ColorOf(category)}"));
        }
    }

    private static string BorderPath(QuestCategory category) =>
        $"ui/screens/hud/sprites[hud_quest_icon_{ColorOf(category)}]";

    private static string PlatePath(QuestCategory category) => $"ui/screens/quest/sprites[tag-{ColorOf(category)}]";

    private static string ColorOf(QuestCategory category) =>
        category switch
        {
            QuestCategory.Story => "yellow",
            QuestCategory.Event => "magenta",
            _ => "blue",
        };
}
