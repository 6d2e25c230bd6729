namespace Solmira.Campaign.Battle.Selection;

/// <summary>The addresses of the stars, skill icons and class icons that describe a unit.</summary>
internal static class AutoBattleAssetPaths
{
    public const string IconStar = "UI/Ostrel/IconStar[IconStar]";
    public const string IconStarEmpty = "UI/Ostrel/IconStarEnhanceEmpty[IconStarEnhanceEmpty]";
    public const string IconStarEmptySelect = "UI/Ostrel/IconStarEnhanceSelect[IconStarEnhanceSelect]";

    public static string EnemyIcon => ClassIcon("skull");

    public static string SpecialSkillIconForCharacter(string characterKey) =>
        SkillIcon($"Special_Skill_{characterKey}");

    public static string UltimateSkillIconForCharacter(string characterKey) =>
        SkillIcon($"Ultimate_Skill_{characterKey}");

    public static string ClassIcon(string unitClass) =>
        $"{AssetService.ROOT}ui/ostrel/icon_flat_{unitClass}[Icon_Flat_{unitClass}]";

    public static void Register(AssetCatalogue catalogue)
    {
        catalogue.Add(IconStar, Art.Get("icons/star"));
        catalogue.Add(IconStarEmpty, Art.Get("icons/star-empty"));
        catalogue.Add(IconStarEmptySelect, Art.Get("icons/star-next"));
        catalogue.MapArt(SpecialSkillIconForCharacter("{0}"), "skills/{0}-special");
        catalogue.MapArt(UltimateSkillIconForCharacter("{0}"), "skills/{0}-ultimate");
    }

    private static string SkillIcon(string name) => $"UI/Ostrel/CharacterSkills/{name}[{name}]";
}
