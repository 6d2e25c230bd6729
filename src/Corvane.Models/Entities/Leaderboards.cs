namespace Corvane.Models.Entities;

/// <summary>One table of scores.</summary>
public sealed record Leaderboard(int LeaderboardDefinitionId, string Key, string Name, Score[] Scores);

/// <summary>A player's row in a leaderboard.</summary>
public sealed record Score(string PlayerId, string? Nickname, string LeaderboardKey)
{
    /// <summary>An older name of <see cref="PlayerId"/>, still written for peers that read it.</summary>
    public string DeviceId => PlayerId;
    public Dictionary<string, double> Attributes { get; set; } = [];
}

/// <summary>What the leaderboards of an event rank, and how many players each holds.</summary>
public sealed class LeaderboardDefinition
{
    private const char DELIMITER = ';';

    private string m_attributeNames = "";

    public int Id { get; set; }
    public string? Name { get; set; }
    public int? Capacity { get; set; }
    public bool AutoJoin { get; set; }
    public int? EventId { get; set; }

    public string[] AttributeNames
    {
        get => m_attributeNames.Split(DELIMITER);
        set => m_attributeNames = string.Join(DELIMITER, value ?? []);
    }

    [JsonIgnore]
    public ICollection<Group>? Groups { get; set; }

    [JsonIgnore]
    public Event? Event { get; set; }
}

/// <summary>The players who share a leaderboard or a guild.</summary>
public sealed record Group(string Key, DateTime CreationDate, bool Deleted, int? LeaderboardDefinitionId)
{
    [JsonIgnore]
    public LeaderboardDefinition? LeaderboardDefinition { get; set; }

    [JsonIgnore]
    public ICollection<GroupPlayer>? Players { get; set; }

    [JsonIgnore]
    public Guild? Guild { get; set; }
}

/// <summary>A player's place in a group.</summary>
public sealed record GroupPlayer(string GroupKey, string PlayerId, bool Removed)
{
    [JsonIgnore]
    public Player? Player { get; set; }

    [JsonIgnore]
    public Group? Group { get; set; }
}
