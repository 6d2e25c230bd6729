namespace Solmira.Game.BattleMeta.Heroes;

/// <summary>The words and figures with which the screens describe a hero.</summary>
internal static class HeroTexts
{
    public const string GAIN = "<color=#6DEE4C>+ ";

    public static string ClassName(this I18N i18N, string category) => i18N.Get($"class.{category}.name");

    public static string RarityName(this I18N i18N, int rarity) =>
        i18N.Get($"unit.{CampaignKit.GradeOf(rarity)}.rarity");

    public static string LevelText(this I18N i18N, int level) => $"{i18N.Get("word.level")} <size=55>{level}";

    /// <summary>Rounded, since sums and products of stats would show the noise of their last digits.</summary>
    public static string Figure(float stat) => $"{stat:0.###}";

    public static string FormatNextLevelStatText(float currentStat, float nextLevelStat) =>
        nextLevelStat > currentStat ? GAIN + Figure(nextLevelStat - currentStat) : "-";
}
