namespace Corvane.Models.Entities;

/// <summary>What the backend tells a build about itself.</summary>
public sealed record ApiMatch
{
    public int BuildNumber { get; set; }
    public string? Platform { get; set; }

    /// <summary>The API version to ask for from now on.</summary>
    public int Version { get; set; }
    public bool StaticRoute { get; set; }

    /// <summary>The bucket from which the build downloads its content.</summary>
    public string? ContentEnvironment { get; set; }
    public bool IsStaging { get; set; }
    public bool UpdateRequired { get; set; }

    /// <summary>Every player of this build gets the debug tools.</summary>
    public bool DebuggerBuild { get; set; }
    public string? Description { get; set; }
}
