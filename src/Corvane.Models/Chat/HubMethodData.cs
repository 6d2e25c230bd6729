namespace Pellisk.SignalR.Common;

/// <summary>The argument of a call from the game to a hub.</summary>
public abstract record ServerHubMethodData
{
    public DebugData? Debug { get; set; }

    /// <summary>Asks the server to be slow or to fail at random.</summary>
    public sealed record DebugData(float WaitForSeconds, float RandomErrorChance);
}

/// <summary>The argument of a call from a hub to the game.</summary>
public abstract record ClientHubMethodData;
