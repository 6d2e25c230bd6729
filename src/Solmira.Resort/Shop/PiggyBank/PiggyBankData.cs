using Newtonsoft.Json;
using Solmira.Resort.Shop.Purchases;

namespace Solmira.Resort.Shop.PiggyBank;

/// <summary>What the player does to fill a bank.</summary>
internal enum PiggyBankRewardType
{
    TradingPost,
    FillCrateCargoShip,
    SendCargoShip,
    FinishQuest,
    FinishQuestGoal,
    PartyRoom,
}

/// <summary>A row of "piggybank". Its amounts are gems.</summary>
internal sealed class PiggyBankData : ProductRow
{
    /// <summary>Ascending. The bank can be bought from the first, and is full at the last.</summary>
    [JsonProperty("milestones", NullValueHandling = NullValueHandling.Ignore)]
    public List<int> Milestones { get; init; } = [];

    [JsonProperty("trading_post_value")]
    public int TradingPostValue { get; init; }

    [JsonProperty("fill_cargoship_crate_value")]
    public int FillCargoShipCrateValue { get; init; }

    [JsonProperty("send_cargoship_value")]
    public int SendCargoShipValue { get; init; }

    [JsonProperty("finish_quest_goal_value")]
    public int FinishQuestGoalValue { get; init; }

    [JsonProperty("finish_quest_value")]
    public int FinishQuestValue { get; init; }

    /// <summary>Whether it starts empty, or with what the last bank left.</summary>
    [JsonProperty("reset_currency")]
    public bool ResetCurrency { get; init; }

    [JsonProperty("duration")]
    public int DurationInSeconds { get; init; }

    public int Capacity => Milestones.LastOrDefault();

    public int ValueOf(PiggyBankRewardType action) =>
        action switch
        {
            PiggyBankRewardType.TradingPost => TradingPostValue,
            PiggyBankRewardType.FillCrateCargoShip => FillCargoShipCrateValue,
            PiggyBankRewardType.SendCargoShip => SendCargoShipValue,
            PiggyBankRewardType.FinishQuest => FinishQuestValue,
            PiggyBankRewardType.FinishQuestGoal => FinishQuestGoalValue,
            _ => 0,
        };
}
