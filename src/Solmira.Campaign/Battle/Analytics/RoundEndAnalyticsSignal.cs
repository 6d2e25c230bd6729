using Newtonsoft.Json;
using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Campaign.Battle.Analytics;

/// <summary>A round was won or lost. It reads the stage as it stands, so it is fired as soon as it is made.</summary>
internal sealed class RoundEndAnalyticsSignal(BattleStageManager battle, BattleInfo info)
    : MatchAnalyticsSignal(EVENT_NAME, battle)
{
    public const string EVENT_NAME = "roundEnd";

    [JsonProperty("manaStart")]
    public int ManaEarned => info.ManaEarned;

    [JsonProperty("manaRemaining")]
    public int ManaRemaining => info.CurrentMana;

    [JsonProperty("manaSpent")]
    public int ManaSpent => info.ManaSpent;

    [JsonProperty("roundID")]
    public string RoundID => Match.RoundID;

    [JsonProperty("roundAttempt")]
    public int RoundAttempt => info.RetryCount + 1;

    [JsonProperty("roundNumber")]
    public int RoundNumber => info.RoundSettings.RoundIndex;

    [JsonProperty("roundResult")]
    public string RoundResult => info.Result;

    [JsonProperty("roundTimeRemaining")]
    public float RoundTimeRemaining => info.BattleTimeRemaining;

    [JsonProperty("roundTimeSpent")]
    public float RoundTimeSpent => info.BattleTimeSpent;

    [JsonProperty("prepTimeElapsed")]
    public float PreparationTimeElapsed => info.PreparationTimeSpent;
}
