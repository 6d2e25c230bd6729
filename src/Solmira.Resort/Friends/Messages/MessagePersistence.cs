using Corvane.Models.Entities;
using Newtonsoft.Json;

namespace Solmira.Resort.Friends.Messages;

/// <summary>A message that has been counted as received, until it expires.</summary>
[StoredAs("MessageHistory")]
[method: JsonConstructor]
internal sealed record MessageHistory([property: JsonProperty] string Id, [property: JsonProperty] DateTime Expiration);

/// <summary>The messages that have been collected, which the backend goes on listing, and those already seen.</summary>
[StoredAs("MessagePersistence")]
internal sealed class MessagePersistence : BasePersistable<MessagePersistence>
{
    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly List<CustomMessage> m_collectedMessages = [];

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly List<MessageHistory> m_messageHistory = [];

    /// <summary>By id, for good: a backend that has lost its mail sends every letter again.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly HashSet<string> m_collectedLetters = [];

    [JsonProperty("m_timeLastMailRead")]
    public DateTime TimeLastMailRead { get; private set; }

    public bool CheckIfMessageWasReceived(CustomMessage message) =>
        m_messageHistory.Exists(entry => entry.Id == message.Id);

    public void SaveMessage(CustomMessage message)
    {
        m_messageHistory.Add(new(message.Id, message.ExpiryDate));
        IsDirty = true;
    }

    public bool IsCollected(string id) =>
        m_collectedLetters.Contains(id) || m_collectedMessages.Exists(message => message.Id == id);

    public void AddCollectedMessage(Message message)
    {
        message.Collected = true;
        if (IsCollected(message.Id))
        {
            Log.Warning("Messages already collected");
            return;
        }
        CustomMessage collected = new(message);
        m_collectedMessages.Insert(0, collected);
        if (collected.Content is Mail)
            m_collectedLetters.Add(message.Id);
        IsDirty = true;
    }

    public void RemoveMessage(CustomMessage message)
    {
        if (m_collectedMessages.Remove(message))
            IsDirty = true;
        else
            Log.Warning($"{message.Id} not found!");
    }

    /// <summary>Forgets what has expired, but nothing that the backend still lists: its clock may differ.</summary>
    public void CheckForExpiredMessages(List<Message> listed)
    {
        var now = m_timeManager.UtcNow;
        var ids = listed.Select(message => message.Id).ToHashSet();
        m_collectedMessages
            .FindAll(message => message.ExpiryDate < now && !ids.Contains(message.Id))
            .ForEach(RemoveMessage);
        IsDirty |= m_messageHistory.RemoveAll(entry => entry.Expiration <= now && !ids.Contains(entry.Id)) > 0;
    }

    /// <summary>The last collected comes first.</summary>
    public IReadOnlyList<CustomMessage> GetCollectedMessages() => m_collectedMessages;
}
