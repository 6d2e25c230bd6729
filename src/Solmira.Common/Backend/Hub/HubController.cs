/*
 * Runs the life of a hub connection: Init fixes the address and receiver, Connect builds a
 * connection and starts it on the thread pool, and Disconnect asks it to stop. Outcomes come back
 * as actions on the game's queue, where the Handle methods change State and raise the events. An
 * ended or failed connection passes through Forget, which clears it so that Connect may be called
 * again. Connect and Disconnect belong on the game's thread, as they use Runtime.Current and
 * unlocked fields.
 */
using System.Net;
using Corvane.Models;
using Corvane.SDK;
using Corvane.SDK.Internal;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;

/// <inheritdoc cref="IHubController{THub,THubClient}"/>
public class HubController<THub, THubClient>(IHubFactory<THub, THubClient> hubFactory)
    : IHubController<THub, THubClient>
    where THubClient : class
{
    private HubConnection? m_hubConnection;
    private THubClient? m_hubClient;
    /// <summary>
    /// Also marks the controller as initialized. Forget leaves it set, so one Init serves every
    /// later Connect.
    /// </summary>
    private Uri? m_uri;
    /// <summary>
    /// Completes once the closing of the latest connection has been queued for the game, or its
    /// start has failed.
    /// </summary>
    private Task m_closed = Task.CompletedTask;
    /// <summary>
    /// Tells a wanted close from a lost connection. Connect clears it, so a Disconnect made without
    /// a connection does not touch the next one.
    /// </summary>
    private bool m_wasDisconnectMethodCalled;

    public event Action OnConnected = () => { };
    public event Action OnDisconnected = () => { };
    public event Action OnConnectionLost = () => { };
    public event Action OnReconnected = () => { };

    public THub? Hub { get; private set; }
    public HubState State { get; private set; }

    public void Init(THubClient hubClient, string endPoint)
    {
        RefuseSecondInit();
        ArgumentNullException.ThrowIfNull(hubClient);
        ArgumentNullException.ThrowIfNull(endPoint);
        Init(hubClient, new Uri(CorvaneHttp.BaseUrl ?? ""), endPoint);
    }

    /// <summary>
    /// A base path needs its closing slash: /v1/ with chat gives /v1/chat, but /v1 gives /chat.
    /// </summary>
    public void Init(THubClient hubClient, Uri baseUri, string endPoint)
    {
        RefuseSecondInit();
        ArgumentNullException.ThrowIfNull(hubClient);
        ArgumentNullException.ThrowIfNull(baseUri);
        ArgumentNullException.ThrowIfNull(endPoint);
        (m_hubClient, m_uri) = (hubClient, new Uri(baseUri, endPoint));
    }

    public void Connect(Action onSuccess, Action<string> onFailed)
    {
        ArgumentNullException.ThrowIfNull(onSuccess);
        ArgumentNullException.ThrowIfNull(onFailed);
        if (m_uri is null || m_hubClient is null)
            throw new InvalidOperationException("HubController is not initialized!");
        if (m_hubConnection is not null)
            throw new InvalidOperationException("HubController already has a connection!");

        var connection = m_hubConnection = BuildConnection(m_uri);
        // A hub such as ChatHub subscribes its receiver in its constructor, so it is made before
        // Start lets messages in.
        Hub = hubFactory.Create(connection, m_hubClient);
        (State, m_wasDisconnectMethodCalled) = (HubState.Negotiating, false);
        Runtime.Current.Quitting += Forget;
        Start(connection, onSuccess, onFailed);
    }

    /// <summary>
    /// Only asks for the close; OnDisconnected comes later, from HandleClosed. During negotiation
    /// it does not silence Connect's callbacks: one of them still runs.
    /// </summary>
    public void Disconnect()
    {
        m_wasDisconnectMethodCalled = true;
        if (m_hubConnection is null)
            return;
        State = HubState.CloseInitiated;
        Runtime.Current.Track(m_hubConnection.StopAsync());
        Runtime.Current.Track(m_closed);
    }

    /// <summary>An empty proxy means none: one from the environment could not reach a hub on this machine.</summary>
    private static HubConnection BuildConnection(Uri uri) =>
        new HubConnectionBuilder()
            .WithUrl(
                uri,
                http =>
                {
                    http.Proxy = uri.IsLoopback ? new WebProxy() : null;
                    http.Headers[Wire.DEVICE_HEADER] = DeviceIdentity.Id;
                    http.Headers[Wire.PLAYER_HEADER] = CorvaneHttp.GetPlayerId() ?? "";
                }
            )
            .AddJsonProtocol(json => json.PayloadSerializerOptions.PropertyNamingPolicy = null)
            .Build();

    private void RefuseSecondInit()
    {
        if (m_uri is not null)
            throw new InvalidOperationException("HubController Already initialized!");
    }

    /// <summary>
    /// The hub client reports on its own threads; the queue brings that to the game in its true order.
    /// </summary>
    private void Start(HubConnection connection, Action onSuccess, Action<string> onFailed)
    {
        // Taken before the tasks start, because pool threads have no current game to ask.
        var queue = ActionQueue.Init();
        var closing = new TaskCompletionSource<Exception?>();
        connection.Closed += error => Task.FromResult(closing.TrySetResult(error));
        connection.Reconnecting += error => Report(() => HandleReconnecting(error));
        connection.Reconnected += _ => Report(HandleReconnected);

        var started = Runtime.Current.Track(Task.Run(TryStart));
        m_closed = Task.Run(async () =>
        {
            // HandleClosed is queued only after a good start, and so after HandleConnected. The
            // var pattern matches null too, so a close without an error gets through. After a
            // failed start, HandleFailedStart does the clean-up instead.
            if (await started && await closing.Task is var error)
                queue.EnqueueAction(() => HandleClosed(error));
        });

        async Task<bool> TryStart()
        {
            try
            {
                await connection.StartAsync().ConfigureAwait(false);
                queue.EnqueueAction(() => HandleConnected(onSuccess));
                return true;
            }
            catch (Exception error)
            {
                queue.EnqueueAction(() => HandleFailedStart(error, onFailed));
                return false;
            }
        }

        Task Report(Action action)
        {
            queue.EnqueueAction(action);
            return Task.CompletedTask;
        }
    }

    private void HandleConnected(Action onSuccess)
    {
        // A Disconnect during negotiation has already set CloseInitiated, which must stand.
        if (!m_wasDisconnectMethodCalled)
            State = HubState.Connected;
        OnConnected();
        onSuccess();
    }

    private void HandleFailedStart(Exception error, Action<string> onFailed)
    {
        // A start broken off by Disconnect counts as a normal close, so OnDisconnected fires first
        // and onFailed follows.
        if (m_wasDisconnectMethodCalled)
            HandleClosed(null);
        else
        {
            LogError(error);
            Forget();
        }
        onFailed(error.Message);
    }

    private void HandleClosed(Exception? error)
    {
        if (error is null)
            Log.Info($"[HubController.OnClosed] [{Time.DeviceLocalNow}]");
        else
            LogError(error);

        // Comes before the events so that a handler can call Connect at once; with the old
        // connection still in place, Connect would throw.
        Forget();
        if (m_wasDisconnectMethodCalled)
            OnDisconnected();
        else
        {
            Log.Warning("[HubController.HandleLostConnection]");
            OnConnectionLost();
        }
    }

    private void HandleReconnecting(Exception? error)
    {
        State = HubState.Reconnecting;
        Log.Warning($"[HubController.HandleReconnecting] [{Time.DeviceLocalNow}] {error?.Message}");
    }

    private void HandleReconnected()
    {
        State = HubState.Connected;
        Log.Warning($"[HubController.HandleReconnected] [{Time.DeviceLocalNow}]");
        OnReconnected();
    }

    private static void LogError(Exception error) => Log.Error("[HubController.HandleError] " + error.Message);

    /// <summary>
    /// Runs on quitting as well as after a close, and tolerates a missing connection. Disposal is
    /// not awaited, and Hub keeps the old object until the next Connect.
    /// </summary>
    private void Forget()
    {
        Runtime.Current.Quitting -= Forget;
        _ = m_hubConnection?.DisposeAsync().AsTask();
        (m_hubConnection, State) = (null, HubState.Initial);
    }
}
