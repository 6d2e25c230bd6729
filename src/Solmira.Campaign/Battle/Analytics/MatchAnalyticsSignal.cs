using Newtonsoft.Json;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Common.Services.Analytics;

namespace Solmira.Campaign.Battle.Analytics;

/// <summary>An event of the running stage, which names its mode, match and level.</summary>
internal abstract class MatchAnalyticsSignal(string eventName, BattleStageManager battle) : AnalyticsSignal(eventName)
{
    [JsonProperty("modeKey")]
    public string ModeKey => battle.ModeKey;

    [JsonProperty("matchID")]
    public string MatchID => battle.MatchID;

    [JsonProperty("levelKey")]
    public string LevelKey => battle.CurrentStage.StageData.Key;

    protected BattleStageManager Match => battle;
}
