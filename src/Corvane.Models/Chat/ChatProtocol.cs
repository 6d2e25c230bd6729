using Pellisk.SignalR.Common;

namespace Pellisk.SignalR.Chat;

/// <summary>What the game can ask of the chat hub.</summary>
public interface IChatHub
{
    Task SendMessage(SendMessageData data);
    Task<IEnumerable<ChatMessage>> FetchMessages(FetchMessagesData data);
    Task JoinChannel(JoinChannelData data);
    Task LeaveChannel(LeaveChannelData data);
}

/// <summary>What the chat hub tells the game. Called on a worker thread; must not wait for the game's thread.</summary>
public interface IChatHubClient
{
    Task OnJoinChannel(OnJoinChannelData data);
    Task OnLeftChannel(OnLeftChannelData data);
    Task OnReceiveMessage(OnReceiveMessageData data);
}

/// <summary>One line of a channel.</summary>
public sealed record ChatMessage(
    Guid Id,
    string Channel,
    string Sender,
    string Content,
    DateTime TimeStamp,
    string? Type
);

public sealed record SendMessageData(ChatMessage Message) : ServerHubMethodData;

public sealed record FetchMessagesData(string Channel, DateTime Since) : ServerHubMethodData;

public sealed record JoinChannelData(string Channel) : ServerHubMethodData;

public sealed record LeaveChannelData(string Channel) : ServerHubMethodData;

public sealed record OnJoinChannelData(string Channel) : ClientHubMethodData;

public sealed record OnLeftChannelData(string Channel) : ClientHubMethodData;

public sealed record OnReceiveMessageData(ChatMessage Message) : ClientHubMethodData;
