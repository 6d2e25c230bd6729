namespace Corvane.Models.DTO;

/// <summary>
/// A race between guilds. Despite their names, <paramref name="Duration"/> and <paramref name="Cooldown"/> are the
/// moments at which the race and the pause after it end.
/// </summary>
[method: JsonConstructor]
public sealed record RegattaDTO(
    int Id,
    string DataKey,
    DateTime StartDate,
    DateTime Duration,
    DateTime Cooldown,
    int GuildMembersQuantity,
    bool IsDeleted
)
{
    public RegattaDTO(RegattaItem regatta)
        : this(
            regatta.Id,
            regatta.DataKey,
            regatta.StartRealDate(),
            regatta.RealDurationDate(),
            regatta.EndRealDate(),
            regatta.GuildMembersQuantity,
            regatta.IsDeleted
        ) { }
}

/// <summary>A task for the backend to store; <paramref name="Duration"/> is in minutes.</summary>
public sealed record RegattaTaskDTO(
    DateTime AvaliableDate,
    double Duration,
    int GoalAmount,
    int Score,
    int GameDataTaskId
);

/// <summary>A regatta definition as operators edit it. Nothing calls this yet.</summary>
public sealed record RegattaDefinitionDTO : RegattaRules
{
    public RegattaDefinitionDTO() { }

    internal RegattaDefinitionDTO(RegattaRules rules)
        : base(rules) { }

    public bool InactivateRegattas { get; set; }
}
