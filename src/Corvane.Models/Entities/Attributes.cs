namespace Corvane.Models.Entities;

/// <summary>A named number of one player, which the backend can show to others and rank by.</summary>
public sealed record AttributeItem
{
    public string? PlayerId { get; set; }
    public string Name { get; set; } = "";
    public double Value { get; set; }
    public TimeSpan? ExpirationDate { get; set; }
}

/// <summary>The rule by which the game derives an attribute from a saved item.</summary>
public sealed record AttributeConfig
{
    public int Id { get; set; }
    public string Name { get; set; } = "";
    public string JsonPathExpression { get; set; } = "";
    public string PersistenceKeyName { get; set; } = "";

    /// <summary>Its first match in the selected value is the attribute's number.</summary>
    public string? Regex { get; set; }
    public string? ValueType { get; set; }

    /// <exception cref="InvalidOperationException">A part of the rule is missing.</exception>
    public bool Validate()
    {
        Require(Name, "Attribute name");
        Require(Regex, "Regex");
        Require(JsonPathExpression, "Json path expression");
        Require(PersistenceKeyName, "Persistence key name");
        return true;
    }

    private static void Require(string? text, string what)
    {
        if (string.IsNullOrEmpty(text))
            throw new InvalidOperationException($"{what} can not be null or empty!");
    }
}

/// <summary>One condition of an attribute query.</summary>
public sealed record FilterExpression(string Field, string ComparisonOperator, object? Value);

/// <summary>A comparison of an attribute with a number. Nothing calls this yet.</summary>
public sealed record AttributeFilter(string Name, string Operator, double Value);
