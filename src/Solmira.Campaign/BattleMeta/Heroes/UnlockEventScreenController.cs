using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.BattleMeta.Heroes;

/// <summary>The heroes and spells that are still to be revealed. The last one added comes first.</summary>
internal sealed class UnlockEventScreenController(BattleUnitManager unitManager, PlayerSkillsDataManager skillsData)
    : IScreenController
{
    public readonly Stack<UnlockScreenInfo> unlockScreenInfos = new();

    /// <summary>For looking a spell up: it is revealed at once.</summary>
    public bool IsDescriptionMode { get; set; }

    public void SetCharacter(string key)
    {
        if (unitManager.GetPlayerUnitDataByKey(key) is { } hero)
            unlockScreenInfos.Push(new UnlockScreenInfo(hero));
    }

    public void SetPlayerSpell(string key) =>
        unlockScreenInfos.Push(new UnlockScreenInfo(skillsData.GetSkillData(key)));
}

/// <summary>A hero or a spell to reveal.</summary>
internal readonly record struct UnlockScreenInfo(string key, string className, int rarity, PlayerBattleUnitData? data)
{
    public UnlockScreenInfo(PlayerBattleUnitData hero)
        : this(hero.PrefabKey, hero.Category, hero.Rarity, hero) { }

    public UnlockScreenInfo(PlayerSkillsData spell)
        : this(spell.Key, "", -1, null) { }

    public bool isCharacter => data is not null;
    public bool isSpell => data is null;
}
