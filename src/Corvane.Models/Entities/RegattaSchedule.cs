namespace Corvane.Models.Entities;

/// <summary>What a regatta's definition and each of its runs have in common. Lengths are in minutes.</summary>
public abstract record RegattaRules
{
    public int Id { get; set; }
    public string DataKey { get; set; } = "";
    public DateTime CreationDate { get; set; }
    public double StartDate { get; set; }
    public double Duration { get; set; }
    public double Cooldown { get; set; }
    public int GuildsQuantity { get; set; }
    public int GuildMembersQuantity { get; set; }
    public int GuildLevelOffset { get; set; }
}

/// <summary>The pattern after which regattas are run, as the backend stores it. Nothing calls this yet.</summary>
public sealed record RegattaDefinition : RegattaRules
{
    public RegattaDefinition() { }

    public RegattaDefinition(RegattaDefinitionDTO createRegattaDefinitionInfo)
        : base(createRegattaDefinitionInfo) => (Id, CreationDate) = (0, DateTime.UtcNow);

    /// <summary>1 means set.</summary>
    public int InactivateRegattas { get; set; }

    [JsonIgnore]
    public List<Regatta>? Regattas { get; set; }

    public RegattaDefinitionDTO ToRegattaDefinitionItem() => new(this) { InactivateRegattas = InactivateRegattas == 1 };
}

/// <summary>
/// One run of a definition, as the backend stores it. It starts where the one before ended. Nothing calls this yet.
/// </summary>
public sealed class Regatta
{
    public Regatta() { }

    public Regatta(RegattaDefinitionDTO regattaDefinitionItem, DateTime endDateLastRegatta)
    {
        CreationDate = DateTime.UtcNow;
        EndDateLastRegatta = endDateLastRegatta;
        RegattaDefinitionId = regattaDefinitionItem.Id;
    }

    public int Id { get; set; }
    public DateTime CreationDate { get; set; }
    public DateTime EndDateLastRegatta { get; set; }
    public int RegattaDefinitionId { get; set; }

    /// <summary>1 means deleted.</summary>
    public int IsDeleted { get; set; }

    [JsonIgnore]
    public RegattaDefinition? RegattaDefinition { get; set; }

    public RegattaItem ToRegattaItem() =>
        new(RegattaDefinition ?? throw new InvalidOperationException("The regatta's definition is not loaded."))
        {
            Id = Id,
            CreationDate = CreationDate,
            EndDateLastRegatta = EndDateLastRegatta,
            RegattaDefinitionId = RegattaDefinitionId,
            IsDeleted = IsDeleted == 1,
        };
}

/// <summary>A run joined with its definition, from which its dates follow.</summary>
public sealed record RegattaItem : RegattaRules
{
    public RegattaItem() { }

    internal RegattaItem(RegattaRules rules)
        : base(rules) { }

    public DateTime EndDateLastRegatta { get; set; }
    public int RegattaDefinitionId { get; set; }
    public bool IsDeleted { get; set; }

    public DateTime StartRealDate() => EndDateLastRegatta;

    public DateTime RealDurationDate() => After(Duration);

    public DateTime EndRealDate() => After(Duration + Cooldown);

    public bool IsFinish() => DateTime.UtcNow > EndRealDate();

    private DateTime After(double minutes) =>
        EndDateLastRegatta.AddMilliseconds(Math.Round(minutes * TimeSpan.MillisecondsPerMinute));
}
