using Pellisk.SignalR.Chat;

namespace Solmira.Resort.Guilds.Chat;

internal sealed record OnReceiveMessageSignal(ChatMessage Message);

/// <summary>Has a line sent to the guild. While no channel is joined it is lost.</summary>
internal sealed record OnSendMessageSignal(string Content, string Type);

/// <summary>The hub has delivered a line that the history holds already.</summary>
internal sealed record OnConfirmMessageSignal(Guid MessageId);

/// <param name="ByChat">Whether it was a line of the chat that told of the player's leaving.</param>
internal sealed record OnLeaveChannelSignal(bool ByChat);

internal sealed record OnRetryMessageSignal(ChatMessage Message, ChatMessagePersistence ChatMessagePersistence);

/// <summary>The lines on show are to tell their age anew.</summary>
internal sealed record OnMessageUpdateTimeSignal;
