namespace Solmira.Resort.Friends.Messages;

/// <summary>Receives the messages of one kind. <see cref="MessageManager"/> finds and makes every class that derives from it.</summary>
internal abstract class MessageHandler
{
    public abstract Type GetMessageType();

    /// <summary>Not called by a fetch that brings none of its kind.</summary>
    /// <param name="messages">The uncollected ones and then the collected ones, each newest first.</param>
    public abstract void HandleMessages(List<CustomMessage> messages);

    public virtual void OnLoad() { }
}

/// <inheritdoc/>
internal abstract class MessageHandler<T> : MessageHandler
    where T : MessageContent
{
    public sealed override Type GetMessageType() => typeof(T);
}
