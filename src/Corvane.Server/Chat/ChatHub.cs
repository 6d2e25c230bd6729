using System.Collections.Concurrent;
using Corvane.Server.Api;
using Corvane.Server.Island;
using Corvane.Server.Storage;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using Pellisk.SignalR.Chat;

namespace Corvane.Server.Chat;

/// <summary>The guilds' chat. Every call is one transaction of a checked caller, as the other operations are.</summary>
internal sealed class ChatHub(
    Database database,
    ServerOptions options,
    ResidentGuilds residents,
    ChatHub.Listeners listeners
) : Hub, IChatHub
{
    private const string PATH = "/signalr/chat";

    public static void AddTo(
        WebApplicationBuilder builder,
        Database database,
        ServerOptions options,
        ResidentGuilds residents
    )
    {
        builder.Services.AddSingleton(database).AddSingleton(options).AddSingleton(residents).AddSingleton<Listeners>();
        builder
            .Services.AddSignalR(hubs => hubs.AddFilter(new ArgumentFilter()))
            .AddJsonProtocol(json => json.PayloadSerializerOptions.PropertyNamingPolicy = null);

        // A refused call is no failure of the server's.
        builder.Logging.AddFilter("Microsoft.AspNetCore.SignalR.Internal.DefaultHubDispatcher", LogLevel.None);
    }

    public static void Map(WebApplication app, Database database, ServerOptions options)
    {
        app.Use(
            async (http, next) =>
            {
                if (http.Request.Path.StartsWithSegments(PATH))
                    await database.TransactAsync(tables => new Caller(new Call(http.Request, tables, options)));
                await next(http);
            }
        );

        // Unlike MapHub, this leaves the making of the hub to the first player who chats, and so out of the start.
        app.MapConnections(
            PATH,
            connections =>
                connections.Run(connection =>
                    app.Services.GetRequiredService<HubConnectionHandler<ChatHub>>().OnConnectedAsync(connection)
                )
        );
    }

    public async Task JoinChannel(JoinChannelData data)
    {
        listeners[Context.ConnectionId] = await AsCaller(caller =>
        {
            ChatRules.RequireMember(caller, data.Channel);
            return (caller.PlayerId, data.Channel);
        });
        await Tell(Clients.Caller, nameof(IChatHubClient.OnJoinChannel), new OnJoinChannelData(data.Channel));
    }

    public Task LeaveChannel(LeaveChannelData data)
    {
        if (listeners.GetValueOrDefault(Context.ConnectionId).Channel == data.Channel)
            listeners.TryRemove(Context.ConnectionId, out _);
        return Tell(Clients.Caller, nameof(IChatHubClient.OnLeftChannel), new OnLeftChannelData(data.Channel));
    }

    public async Task<IEnumerable<ChatMessage>> FetchMessages(FetchMessagesData data) =>
        await AsCaller(caller => ChatRules.Fetch(caller, data.Channel, data.Since));

    public async Task SendMessage(SendMessageData data)
    {
        var (messages, readers) = await AsCaller(caller => ChatRules.Post(caller, data.Message, residents));
        var connections =
            from listener in listeners
            where listener.Value.Channel == messages[0].Channel && readers.Contains(listener.Value.PlayerId)
            select listener.Key;
        var clients = Clients.Clients([.. connections]);
        foreach (var message in messages)
            await Tell(clients, nameof(IChatHubClient.OnReceiveMessage), new OnReceiveMessageData(message));
    }

    public override Task OnDisconnectedAsync(Exception? exception)
    {
        listeners.TryRemove(Context.ConnectionId, out _);
        return Task.CompletedTask;
    }

    private static Task Tell(IClientProxy clients, string method, object data) => clients.SendAsync(method, data);

    private async Task<T> AsCaller<T>(Func<Caller, T> work)
    {
        var http = Context.GetHttpContext()!;
        try
        {
            return await database.TransactAsync(tables => work(new Caller(new Call(http.Request, tables, options))));
        }
        catch (Refusal refusal)
        {
            throw new HubException(refusal.Message);
        }
        catch (Exception e)
        {
            http.RequestServices.GetRequiredService<ILogger<CorvaneServer>>().LogError(e, "The chat failed");
            throw;
        }
    }

    private sealed class ArgumentFilter : IHubFilter
    {
        public ValueTask<object?> InvokeMethodAsync(
            HubInvocationContext call,
            Func<HubInvocationContext, ValueTask<object?>> next
        ) =>
            call.HubMethodArguments.Contains(null)
                ? throw new HubException($"{call.HubMethodName} needs its argument.")
                : next(call);
    }

    /// <summary>Who listens to which channel, by connection. Whether they still may is asked for every line.</summary>
    internal sealed class Listeners : ConcurrentDictionary<string, (string PlayerId, string Channel)>;
}
