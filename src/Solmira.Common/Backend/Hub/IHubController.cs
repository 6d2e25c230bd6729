using Microsoft.AspNetCore.SignalR.Client;

/// <summary>Where a hub connection is in its life.</summary>
public enum HubState
{
    Initial,
    Negotiating,
    Reconnecting,
    Connected,
    CloseInitiated,
}

/// <summary>Owns one connection to a hub at a time. Its events and callbacks run on the game's thread.</summary>
public interface IHubController<out THub, in THubClient>
{
    event Action OnConnected;

    /// <summary>The connection has closed after <see cref="Disconnect"/>.</summary>
    event Action OnDisconnected;

    /// <summary>The connection has closed unasked; <see cref="Connect"/> may be called again.</summary>
    event Action OnConnectionLost;

    /// <summary>Absent until the first <see cref="Connect"/>, and new with each.</summary>
    THub? Hub { get; }
    HubState State { get; }

    /// <summary>Resolves <paramref name="endPoint"/> against the backend's base address.</summary>
    void Init(THubClient hubClient, string endPoint);
    void Init(THubClient hubClient, Uri baseUri, string endPoint);
    void Connect(Action onSuccess, Action<string> onFailed);
    void Disconnect();
}

/// <summary>Makes the typed hub of a connection.</summary>
public interface IHubFactory<out THub, in THubClient>
{
    THub Create(HubConnection connection, THubClient hubClient);
}

/// <summary>
/// Makes a <typeparamref name="THubConcrete"/> through its constructor of a connection and a receiver.
/// </summary>
public sealed class HubFactory<THubConcrete, THub, THubClient> : IHubFactory<THub, THubClient>
    where THubConcrete : THub
{
    public THub Create(HubConnection connection, THubClient hubClient) =>
        (THub)Activator.CreateInstance(typeof(THubConcrete), connection, hubClient)!;
}
