/*
 * Maps each chat call to a hub method of the same name and passes incoming messages to the
 * receiver. The constructor subscribes the receiver, so it must run before the connection starts.
 * Calls take their time limit from settings shared by the whole game, so a new Timeout reaches
 * existing hubs from their next call.
 */
using Microsoft.AspNetCore.SignalR.Client;
using Pellisk.SignalR.Chat;

namespace Pellisk.SignalR.Client;

/// <summary>The chat hub's methods on one connection. Their tasks end on worker threads.</summary>
public sealed class ChatHub : IChatHub
{
    private readonly HubConnection m_connection;
    /// <summary>
    /// Fetched once here because a later call may come from a thread without a current game.
    /// </summary>
    private readonly Settings m_settings = Runtime.Current.Get<Settings>();

    public ChatHub(HubConnection connection, IChatHubClient client)
    {
        m_connection = connection;
        connection.On<OnJoinChannelData>(nameof(client.OnJoinChannel), client.OnJoinChannel);
        connection.On<OnLeftChannelData>(nameof(client.OnLeftChannel), client.OnLeftChannel);
        connection.On<OnReceiveMessageData>(nameof(client.OnReceiveMessage), client.OnReceiveMessage);
    }

    /// <summary>How long a call may take before it is cancelled.</summary>
    public static TimeSpan Timeout
    {
        get => Runtime.Current.Get<Settings>().Timeout;
        set => Runtime.Current.Get<Settings>().Timeout = value;
    }

    public Task SendMessage(SendMessageData data) => Send(nameof(SendMessage), data);

    public Task JoinChannel(JoinChannelData data) => Send(nameof(JoinChannel), data);

    public Task LeaveChannel(LeaveChannelData data) => Send(nameof(LeaveChannel), data);

    public async Task<IEnumerable<ChatMessage>> FetchMessages(FetchMessagesData data)
    {
        using var limit = new CancellationTokenSource(m_settings.Timeout);
        return await m_connection
            .InvokeAsync<ChatMessage[]>(nameof(FetchMessages), data, limit.Token)
            .ConfigureAwait(false);
    }

    /// <summary>
    /// Ends once the message is sent, without waiting for the hub to handle it, whereas
    /// FetchMessages waits for an answer.
    /// </summary>
    private async Task Send(string method, object data)
    {
        // Awaiting below, rather than returning the task, keeps the limit alive until the send
        // ends.
        using var limit = new CancellationTokenSource(m_settings.Timeout);
        await m_connection.SendAsync(method, data, limit.Token).ConfigureAwait(false);
    }

    private sealed class Settings
    {
        public TimeSpan Timeout { get; set; } = TimeSpan.FromSeconds(15);
    }
}
