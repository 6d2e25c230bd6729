using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.BattleMeta.Campaign;

namespace Solmira.Campaign.BattleMeta.Heroes;

/// <summary>The words and figures with which the screens describe a hero.</summary>
internal static class HeroTexts
{
    public const string GAIN = "<color=#6DEE4C>+ ";
    public const string NO_GAIN = "-";
    public const string LEVEL_WORD_KEY = "word.level";
    public const string MAX_WORD_KEY = "word.max";

    private const string CHARACTER_NAME_KEY = "unit.{0}.name";
    private const string CHARACTER_DESCRIPTION_KEY = "unit.{0}.nickname";
    private const string CHARACTER_CLASS_KEY = "class.{0}.name";
    private const string CHARACTER_RARITY_KEY = "unit.{0}.rarity";
    private const string CHARACTER_INFO_KEY = "character.{0}.info";

    extension(I18N i18N)
    {
        public string GetCharacterName(BattleUnitData unit) =>
            i18N.Get(string.Format(CHARACTER_NAME_KEY, unit.PrefabKey));

        /// <summary>The nickname.</summary>
        public string GetCharacterDescription(BattleUnitData unit) =>
            i18N.Get(string.Format(CHARACTER_DESCRIPTION_KEY, unit.PrefabKey));

        /// <summary>The story.</summary>
        public string GetCharacterInfo(BattleUnitData unit) =>
            i18N.Get(string.Format(CHARACTER_INFO_KEY, unit.PrefabKey));

        public string GetCharacterClass(string category) => i18N.Get(string.Format(CHARACTER_CLASS_KEY, category));

        public string GetCharacterRarity(int rarity) =>
            i18N.Get(string.Format(CHARACTER_RARITY_KEY, CampaignKit.GradeOf(rarity)));

        public string LevelText(int level) => $"{i18N.Get(LEVEL_WORD_KEY)} <size=55>{level}";
    }

    /// <summary>Rounded, since sums and products of stats would show the noise of their last digits.</summary>
    public static string Figure(float stat) => $"{stat:#,0.###}";

    public static string FormatNextLevelStatText(float currentStat, float nextLevelStat) =>
        nextLevelStat > currentStat ? GAIN + Figure(nextLevelStat - currentStat) : NO_GAIN;
}
