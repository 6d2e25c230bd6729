namespace Solmira.Common.Services.Analytics;

/// <summary>Turns the game's events and reports into the calls of one analytics service.</summary>
public interface IAnalyticsAdapter
{
    void Initialize();

    void SendEvent(string name) => SendEvent(name, []);

    void SendEvent(string name, string parameterName, string parameterValue) =>
        SendEvent(name, [new Parameter(parameterName, parameterValue)]);

    /// <param name="parameters">Valid during the call only.</param>
    void SendEvent(string name, IReadOnlyList<Parameter> parameters);

    void SendException(VorskException exception);

    /// <summary>Concerns only services that track for advertisers.</summary>
    void OnTrackingAuthorizationChanged(bool authorized) { }

    void DeletePlayerData();

    void SetUserID(string userID);
}
