namespace Solmira.Common.Platform.Analytics;

/// <summary>Where the event service files this game's events.</summary>
public sealed record DeltaDNAConfiguration(string EnvironmentKey);

/// <summary>The service that records every event with its values as they are.</summary>
public interface IDeltaDNA
{
    string ClientVersion { get; set; }
    bool HasStarted { get; }

    void SetPiplConsent(bool dataUse, bool dataExport);

    void Start(DeltaDNAConfiguration configuration, string userId);

    void RecordEvent(string name, IEnumerable<KeyValuePair<string, object?>> parameters);

    /// <summary>Erases what is known of the player, and records nothing more in this run.</summary>
    void ForgetMe();

    void ClearPersistentData();
}
