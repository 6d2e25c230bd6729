using Newtonsoft.Json;
using Solmira.Resort.Quests.Goals;

namespace Solmira.Resort.Guilds.Regattas;

/// <summary>A row of "regattadefinition": a kind of race, which the backend names by its key.</summary>
[StoredAs("RegattaDefinitionData")]
internal sealed record RegattaDefinitionData
{
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("max_tasks")]
    public int MaxTasks { get; init; }

    [JsonProperty("player_task_limit")]
    public int PlayerTaskLimit { get; init; }

    /// <summary>The seconds until the task that replaces a taken one is available.</summary>
    [JsonProperty("speed_up_time")]
    public int SpeedUpTime { get; init; }

    /// <summary>The item whose picture stands for points.</summary>
    [JsonProperty("currency_key")]
    public string CurrencyKey { get; init; } = "";

    [JsonProperty("easy_tasks_percentage")]
    public int EasyTasksPercentage { get; init; }

    /// <summary>Includes the easy ones. All the rest are hard.</summary>
    [JsonProperty("medium_tasks_percentage")]
    public int MediumTasksPercentage { get; init; }

    [JsonProperty("hard_tasks_percentage")]
    public int HardTasksPercentage { get; init; }

    /// <summary>How far a task's level may lie above the guild's average.</summary>
    [JsonProperty("tasks_level_threshold")]
    public int TasksLevelThreshold { get; init; }

    /// <summary>After how many tasks a kind of goal may come again.</summary>
    [JsonProperty("internal_task_cooldown")]
    public int InternalTaskCooldown { get; init; }
}

internal enum RegattaTaskDifficulty
{
    Easy,
    Medium,
    Hard,
}

/// <summary>A row of "regattatasks". Time and points grow with the amount that is drawn.</summary>
[StoredAs("RegattaTasksData")]
internal sealed record RegattaTasksData
{
    [JsonProperty("id")]
    public int ID { get; init; }

    [JsonProperty("min_quantity")]
    public int MinQuantity { get; init; }

    [JsonProperty("max_quantity")]
    public int MaxQuantity { get; init; }

    [JsonProperty("min_time_in_hours")]
    public int MinTimeInHours { get; init; }

    [JsonProperty("max_time_in_hours")]
    public int MaxTimeInHours { get; init; }

    [JsonProperty("min_points")]
    public int MinPoints { get; init; }

    [JsonProperty("max_points")]
    public int MaxPoints { get; init; }

    [JsonProperty("level")]
    public int Level { get; init; }

    [JsonProperty("difficulty")]
    public RegattaTaskDifficulty Difficulty { get; init; }

    /// <summary>A pattern without an amount, which is never tracked itself.</summary>
    [JsonProperty("goal")]
    public GoalBase Goal { get; init; } = null!;

    /// <summary>A goal after the pattern, which can be shown and counts nothing yet.</summary>
    public GoalBase CreateGoal(Container container, int quantity)
    {
        var goal = (GoalBase)container.Create(Goal.GetType());
        goal.SetGoalProperties(quantity, Goal.Key, Goal.Key2);
        goal.StartTrack(null, new RegattaQuest());
        return goal;
    }
}

/// <summary>A row of "regattaleaderboards": what each member gets, from one place down to the next row's.</summary>
[StoredAs("RegattaLeaderboardData")]
internal sealed record RegattaLeaderboardData
{
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("start_rank")]
    public int StartRank { get; init; }

    [JsonProperty("rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Rewards { get; init; } = [];
}
