using Newtonsoft.Json;
using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Analytics;

/// <summary>One hero or one spell of the deck with which a stage begins.</summary>
internal sealed class MatchStartAnalyticsSignal(
    BattleStageManager battle,
    BattleManaManager mana,
    CharacterPersistence characters
) : MatchAnalyticsSignal(EVENT_NAME, battle)
{
    public const string EVENT_NAME = "matchStart";

    [JsonProperty("spellKey")]
    public string SpellKey { get; private set; } = "";

    [JsonProperty("unitKey")]
    public string UnitKey { get; private set; } = "";

    [JsonProperty("unitLevel")]
    public int UnitLevel { get; private set; }

    [JsonProperty("manaCost")]
    public int UnitManaCost { get; private set; }

    public MatchStartAnalyticsSignal UpdateInfo(PlayerBattleUnitData playerUnitData)
    {
        UnitKey = playerUnitData.Key;
        UnitLevel = characters.GetCharacterLevel(UnitKey);
        UnitManaCost = mana.GetUnitCost(playerUnitData);
        return this;
    }

    public MatchStartAnalyticsSignal UpdateInfo(PlayerSkillsData skillData)
    {
        SpellKey = skillData.Key;
        return this;
    }
}
