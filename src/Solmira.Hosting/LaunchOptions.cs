namespace Solmira.Hosting;

/// <summary>How to start a game. Each host has its own default for what is left out.</summary>
public sealed record LaunchOptions
{
    public string? DataDir { get; init; }
    public int? Seed { get; init; }
    public Int2? Size { get; init; }

    /// <summary>Without one, the game gets a backend of its own.</summary>
    public Uri? Server { get; init; }

    /// <summary>Has the game's own backend take the player for a tester; another's decides for itself.</summary>
    public bool IsTester { get; init; }
}
