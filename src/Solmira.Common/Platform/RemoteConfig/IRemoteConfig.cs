namespace Solmira.Common.Platform.RemoteConfig;

/// <summary>A service that holds texts by key and refreshes them from afar. Callbacks run on the game's thread.</summary>
public interface IRemoteConfig
{
    /// <summary>The values that were last activated, in this run or an earlier one.</summary>
    IReadOnlyDictionary<string, string> Values { get; }

    void CheckDependencies(Action<DependencyStatus> onChecked);

    /// <summary>Asks for new values, unless the last fetch is younger than the expiry. The callback gets the failure, if any.</summary>
    void Fetch(TimeSpan cacheExpiry, Action<Exception?> onFinished);

    /// <summary>Makes the fetched values the current ones.</summary>
    void Activate();
}

public enum DependencyStatus
{
    Available,
    Unavailable,
}
