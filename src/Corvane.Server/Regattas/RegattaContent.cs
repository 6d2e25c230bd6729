using Corvane.Server.Api;
using Corvane.Server.Content;
using Corvane.Server.Storage;
using Newtonsoft.Json;

namespace Corvane.Server.Regattas;

/// <summary>How races are run.</summary>
/// <param name="DataKey">Names a row of the game's table "regattadefinition".</param>
/// <param name="LevelOffset">How far a guild's level may lie from that of each other guild in its group.</param>
/// <param name="RivalScores">With what the residents' guilds finish, the strongest first.</param>
internal sealed record RacePlan(
    string DataKey,
    double RaceMinutes,
    double PauseMinutes,
    int GroupSize,
    int LevelOffset,
    int[] RivalScores
);

/// <summary>What the server needs of a row of "regattadefinition".</summary>
internal sealed record BoardRules(
    [property: JsonProperty("key")] string Key,
    [property: JsonProperty("max_tasks")] int MaxTasks,
    [property: JsonProperty("player_task_limit")] int PlayerTaskLimit,
    [property: JsonProperty("speed_up_time")] int WaitSeconds
);

/// <summary>What the server needs of a row of "regattatasks".</summary>
internal sealed record TaskRules(
    [property: JsonProperty("id")] int Id,
    [property: JsonProperty("min_quantity")] int MinQuantity,
    [property: JsonProperty("max_quantity")] int MaxQuantity,
    [property: JsonProperty("min_time_in_hours")] int MinHours,
    [property: JsonProperty("max_time_in_hours")] int MaxHours,
    [property: JsonProperty("min_points")] int MinPoints,
    [property: JsonProperty("max_points")] int MaxPoints
)
{
    /// <summary>The game rounds time and points to whole numbers.</summary>
    private const double ROUNDING = 0.501;

    /// <summary>Whether the amount is in range, and the time and the points are those of that amount.</summary>
    public bool Allows(RegattaTaskDTO task)
    {
        var share = (task.GoalAmount - MinQuantity) / (double)Math.Max(1, MaxQuantity - MinQuantity);
        return task.GameDataTaskId == Id
            && task.GoalAmount >= MinQuantity
            && task.GoalAmount <= MaxQuantity
            && Math.Abs(task.Duration / 60 - double.Lerp(MinHours, MaxHours, share)) < ROUNDING
            && Math.Abs(task.Score - double.Lerp(MinPoints, MaxPoints, share)) < ROUNDING;
    }
}

/// <summary>The content that rules the races.</summary>
internal sealed class RegattaContent(ContentFolder content)
{
    /// <summary>Null on a server that runs no races.</summary>
    public RacePlan? Plan => content.ReadList<RacePlan>("config/regattas.json").FirstOrDefault();

    public TaskRules[] Tasks => content.ReadList<TaskRules>("data/regattatasks.json");

    public BoardRules BoardOf(RegattaRow race) =>
        Array.Find(content.ReadList<BoardRules>("data/regattadefinition.json"), rules => rules.Key == race.DataKey)
        ?? throw Refusal.Conflict("The regatta's definition is gone.");
}
