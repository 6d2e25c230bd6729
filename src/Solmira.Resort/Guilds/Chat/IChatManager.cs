using Pellisk.SignalR.Chat;

namespace Solmira.Resort.Guilds.Chat;

/// <summary>Keeps the game in the channel of the player's guild, and the channel's last lines in the game.</summary>
internal interface IChatManager
{
    /// <summary>Oldest first.</summary>
    IReadOnlyList<ChatMessage> Messages { get; }

    /// <summary>The saved side of <see cref="Messages"/>, line for line.</summary>
    IReadOnlyList<ChatMessagePersistence> ChatMessagePersistence { get; }

    /// <summary>Whether the channel has been joined and caught up with. A lost connection does not lower it.</summary>
    bool FetchCompleted { get; }
    int MessageLimit { get; }

    /// <summary>The time of the first line that the player has not seen; the default when there is none.</summary>
    DateTime MessageReceiveTime { get; set; }

    /// <summary>The line shows at once, and is confirmed when the hub delivers it back.</summary>
    void SendMessage(OnSendMessageSignal args);

    void HideNotification();

    void ResetMessageReceiveTime();
}
