using Pellisk.SignalR.Chat;
using Pellisk.SignalR.Client;

/// <summary>The connection over which guilds chat.</summary>
public sealed class ChatHubController()
    : HubController<IChatHub, IChatHubClient>(new HubFactory<ChatHub, IChatHub, IChatHubClient>());
