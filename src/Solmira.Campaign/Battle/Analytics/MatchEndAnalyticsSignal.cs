using Newtonsoft.Json;
using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Campaign.Battle.Analytics;

/// <summary>How a stage went. One signal adds up all its rounds, and is fired again at the end of each retry.</summary>
internal sealed class MatchEndAnalyticsSignal(StageManager stages, BattleStageManager battle)
    : MatchAnalyticsSignal(EVENT_NAME, battle)
{
    public const string EVENT_NAME = "matchEnd";

    [JsonProperty("matchResult")]
    public string MatchResult { get; private set; } = "";

    [JsonProperty("matchAttempt")]
    public int MatchAttempt { get; private set; }

    [JsonProperty("matchAttemptsAvailable")]
    public int MatchAttemptsAvailable { get; private set; }

    [JsonProperty("maxLevelCompleted")]
    public string MaxLevelCompletedKey { get; private set; } = "";

    [JsonProperty("roundLost")]
    public int RoundLostQuantity { get; private set; }

    [JsonProperty("roundWon")]
    public int RoundWonQuantity { get; private set; }

    [JsonProperty("matchTimeSpent")]
    public float TotalMatchTimeSpent { get; private set; }

    [JsonProperty("manaStart")]
    public int ManaEarned { get; private set; }

    [JsonProperty("manaRemaining")]
    public int ManaRemaining { get; private set; }

    [JsonProperty("manaSpent")]
    public int ManaSpent { get; private set; }

    public void UpdateInfo(BattleInfo info)
    {
        MaxLevelCompletedKey = stages.GetLastStageUnlockedKey();
        (ManaEarned, ManaRemaining, ManaSpent) = (info.ManaEarned, info.CurrentMana, info.ManaSpent);
        TotalMatchTimeSpent += info.BattleTimeSpent;
        MatchAttempt = info.RetryCount + 1;
        MatchAttemptsAvailable = Match.CurrentStage.StageData.Retries - info.RetryCount;
        MatchResult = info.Result;
        if (info.IsPlayerWon)
            RoundWonQuantity++;
        else
            RoundLostQuantity++;
    }
}
