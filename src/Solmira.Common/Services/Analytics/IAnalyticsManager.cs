namespace Solmira.Common.Services.Analytics;

/// <summary>The one way out for analytics. The exact event class that a sender names picks the services.</summary>
public interface IAnalyticsManager
{
    bool Initialized { get; }

    void UpdateGameDataAbGroup(string group);

    void UpdateLocalizationAbGroup(string group);

    void UpdateFirebaseAbGroup(string group);

    void SendEvent<T>(string name)
        where T : BaseEvent;

    void SendEvent<T>(string name, string parameterName, string parameterValue)
        where T : BaseEvent;

    void SendEvent<T>(string name, Parameter[] parameters)
        where T : BaseEvent;

    /// <summary>Sends the event and empties it for its next use.</summary>
    void SendEvent<T>(T analyticsEvent)
        where T : BaseEvent;

    void SendException(VorskException exception);

    void OnTrackingAuthorizationChanged(bool authorized);

    void DeletePlayerData();
}
