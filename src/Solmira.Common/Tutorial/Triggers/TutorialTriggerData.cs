/*
 * Describes which tutorial starts by itself and on what event, as rows read from JSON.
 * TutorialTriggerManager keeps the rows, hands them out by StartCondition and drops each one it
 * has tried to start.
 */
using Newtonsoft.Json;

namespace Solmira.Common.Tutorial.Triggers;

/// <summary>
/// Tutorial is the zero value, so a row without a tutorial_type can start its tutorial.
/// </summary>
internal enum TutorialBlockingType
{
    Tutorial,

    /// <summary>Never starts anything.</summary>
    SoftTutorial,
}

/// <summary>
/// TutorialTriggerManager.Init walks these values and passes over those for which the scene has
/// bound no condition.
/// </summary>
internal enum TutorialStartCondition
{
    OpenQuestScreen,
    CloseQuestScreen,
    QuestCompleted,
    QuestGoalCompleted,
    OpenScreen,
    OpenRepairScreen,
    GameInit,
    OnIAPBuildingBought,
    TimedQuest,
}

/// <summary>A row of the table "tutorialtriggers": a tutorial, and when it starts by itself.</summary>
internal sealed record TutorialTriggerData
{
    [JsonProperty("id")]
    public int ID { get; init; }

    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("tutorial_type")]
    public TutorialBlockingType TutorialBlockingType { get; init; }

    [JsonProperty("start_condition")]
    public TutorialStartCondition StartCondition { get; init; }

    [JsonProperty("tutorial_key")]
    public string TutorialKey { get; init; } = "";

    [JsonProperty("extra_param")]
    public string? ExtraParam { get; init; }

    [JsonProperty("building_key")]
    public string? BuildingKey { get; init; }

    [JsonProperty("repeatable")]
    public bool IsRepeatable { get; init; }

    [JsonProperty("max_level")]
    public int MaxLevel { get; init; }
}
