using Solmira.Resort.Friends.Messages;

namespace Solmira.Resort.Friends.Mailbox;

/// <param name="Success">Whether any of the mail is uncollected.</param>
internal sealed record OnMailMessagesFetchSignal(bool Success);

/// <summary>Keeps the mail of the last fetch that brought any.</summary>
internal sealed class MailManager(SignalBus signalBus) : MessageHandler<Mail>
{
    public List<CustomMessage> Messages { get; private set; } = [];

    public bool HasUncollectedMail() => Messages.Exists(message => !message.Collected);

    public override void HandleMessages(List<CustomMessage> messages)
    {
        Messages = messages;
        signalBus.Fire(new OnMailMessagesFetchSignal(HasUncollectedMail()));
    }
}
