namespace Corvane.Models.Entities;

/// <summary>A task on a guild's board.</summary>
public sealed class RegattaTask
{
    public RegattaTask() { }

    public RegattaTask(RegattaTaskDTO dto)
    {
        Id = Guid.NewGuid().ToString();
        (AvailableDate, Duration, GoalAmount, Score, GameDataTaskId) = dto;
    }

    public string Id { get; set; } = "";
    public int GameDataTaskId { get; set; }
    public DateTime AvailableDate { get; set; }
    public int GoalAmount { get; set; }
    public int Score { get; set; }

    /// <summary>Empty while nobody works on the task.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public string PlayerId { get; set; } = "";

    /// <summary>Minutes.</summary>
    public double Duration { get; set; }

    /// <summary>The default date until the task is started.</summary>
    public DateTime StartDate { get; set; }
    public bool IsCompleted { get; set; }
    public DateTime ExpirationDate => StartDate == default ? default : StartDate.AddMinutes(Duration);
}

/// <summary>The countdown that the game keeps for each kind of goal.</summary>
[method: JsonConstructor]
public readonly record struct RegattaTasksInfo(Dictionary<string, int>? Info);

/// <summary>A member's standing in a regatta.</summary>
public sealed class RegattaPlayer
{
    public string PlayerId { get; set; } = "";
    public string? CurrentTask { get; set; }
    public bool IsBlocked { get; set; }
    public int CurrentScore { get; set; }
    public int DiscardedTaskCount { get; set; }
    public List<string> CompletedTasks { get; set; } = [];
}

/// <summary>A guild's standing in its group.</summary>
public sealed class RegattaGuild
{
    public string GuildId { get; set; } = "";
    public string? GuildName { get; set; }
    public List<string> AvaliableMember { get; set; } = [];
    public List<string> Tasks { get; set; } = [];
    public int Score { get; set; }
    public string? GroupGuid { get; set; }
    public double AverageLevel { get; set; }
    public bool IsJoinedGroup { get; set; }
}

/// <summary>Guilds of similar level that race each other.</summary>
public sealed record RegattaGroup(string GroupId, List<RegattaGuild> Guilds, int MinLevel, int MaxLevel)
{
    public int[] LevelBounds => [MinLevel, MaxLevel];
    public int LevelOffset => MaxLevel - MinLevel;
}

/// <summary>A guild's entry in a regatta, as the backend stores it. Nothing calls this yet.</summary>
public sealed record RegattaGuildInfo(string GuildId, int RegattaId, string GroupId)
{
    public DateTime JoinDate { get; set; } = DateTime.UtcNow;
    public int Score { get; set; }

    [JsonIgnore]
    public Guild? Guild { get; set; }

    [JsonIgnore]
    public Regatta? Regatta { get; set; }
}
