using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Deck;

/// <summary>A hero as it stood when the deck's lists were last built.</summary>
internal sealed class CharacterDeckInfo
{
    public required PlayerBattleUnitData data;
    public bool isUnlocked;
    public int currentLevel;
    public int maxLevel;
    public Sprite? iconSprite;
    public Sprite? menuSprite;
    public Sprite? bannerSprite;
    public Sprite? classIcon;
}

/// <summary>A spell as it stood when the deck's lists were last built.</summary>
internal sealed class PlayerSkillDeckInfo
{
    public required PlayerSkillsData data;
    public bool isUnlocked;
}
