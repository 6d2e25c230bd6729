/*
 * Stores the guild chat's recent lines in the player prefs as one JSON text. The store serializes
 * itself, so its list and the time of the last received line are saved together after each change.
 * Adding, removing or resetting lines also raises OnPropertyChange, from which ChatManager
 * rebuilds its own list; changes within a single line are saved without it. Load reads the text
 * back and starts over with an empty history if it cannot be used.
 */
using Newtonsoft.Json;
using Pellisk.SignalR.Chat;

namespace Solmira.Resort.Guilds.Chat;

/// <summary>One line of the history.</summary>
[StoredAs("ChatMessagePersistence")]
internal sealed class ChatMessagePersistence
{
    public ChatMessagePersistence(ChatMessage message, bool isConfirm) =>
        (Id, To, From, Content, TimeStamp, Type, IsConfirm) = (
            message.Id.ToString(),
            message.Channel,
            message.Sender,
            message.Content,
            message.TimeStamp,
            message.Type,
            isConfirm
        );

    /// <summary>
    /// Json.NET creates the object through this constructor and then fills the properties, whose
    /// private setters it can reach because they carry JsonProperty.
    /// </summary>
    [JsonConstructor]
    private ChatMessagePersistence() { }

    [JsonProperty("id")]
    public string Id { get; private set; } = "";

    [JsonProperty("to")]
    public string To { get; private set; } = "";

    [JsonProperty("from")]
    public string From { get; private set; } = "";

    [JsonProperty("content")]
    public string Content { get; private set; } = "";

    /// <summary>For a line that is not confirmed, the time of the last attempt to send it.</summary>
    [JsonProperty("time_stamp")]
    public DateTime TimeStamp { get; private set; }

    [JsonProperty("type")]
    public string? Type { get; private set; }

    /// <summary>Whether the hub has delivered it.</summary>
    [JsonProperty("is_confrm")]
    public bool IsConfirm { get; private set; }

    /// <summary>
    /// Throws when Id is not a valid Guid, which Load uses to test saved lines.
    /// </summary>
    public ChatMessage ToChatMessage() => new(Guid.Parse(Id), To, From, Content, TimeStamp, Type);

    public void SetConfirm() => IsConfirm = true;

    public void SetLastUploadAttempt(DateTime time) => TimeStamp = time;
}

/// <summary>The last lines of the guild's channel. It is a cache, kept on this device only.</summary>
internal interface IGuildChatPersistence
{
    /// <summary>Lines have come or gone.</summary>
    event Action OnPropertyChange;

    IReadOnlyList<ChatMessagePersistence> Messages { get; }

    /// <summary>The time of the newest line that the hub has delivered.</summary>
    DateTime LastedReceivedMessage { get; }

    void Load();

    void ResetPersistence();

    void AddMessage(ChatMessagePersistence message, bool isSend);

    /// <summary>Also puts the whole history into the order of time.</summary>
    void AddRangeMessage(IEnumerable<ChatMessagePersistence> messages);

    void RemoveRangeMessage(int index, int count);

    void SetLastUploadAttempt(ChatMessagePersistence message, DateTime time);

    void SetConfirmChatMessagePersistence(ChatMessagePersistence message);
}

[StoredAs("GuildChatPersistence")]
internal sealed class GuildChatPersistence : IGuildChatPersistence
{
    public const string KEY = "guild_chat_persistence";

    [Inject]
    private readonly IJsonNetConverter m_converter = null!;

    /// <summary>
    /// The attribute brings the private field into the JSON; Json.NET leaves private members out by
    /// default.
    /// </summary>
    [JsonProperty("message")]
    private List<ChatMessagePersistence> m_messages = [];

    /// <summary>
    /// Starts with an empty handler, so it can be raised without a null check.
    /// </summary>
    public event Action OnPropertyChange = () => { };

    public IReadOnlyList<ChatMessagePersistence> Messages => m_messages;

    [JsonProperty("lasted_received")]
    public DateTime LastedReceivedMessage { get; private set; }

    public void Load()
    {
        if (!FennickPlayerPrefs.HasKey(KEY))
            return;
        try
        {
            // Fills this instance instead of creating another, which keeps the injected converter
            // and the event's subscribers.
            m_converter.Populate(this, FennickPlayerPrefs.GetString(KEY));

            // Proves each line before anything relies on it.
            m_messages.ForEach(message => message.ToChatMessage());
        }
        catch (Exception exception)
        {
            Log.Error($"[GuildChatPersistence] The history is unreadable: {exception.Message}");
            (m_messages, LastedReceivedMessage) = ([], default);
            // Overwrites the unreadable text, otherwise the next start would fail on it again.
            Save();
        }
        // Raised after a failed read as well, but not when there was no saved text.
        OnPropertyChange();
    }

    public void ResetPersistence()
    {
        (m_messages, LastedReceivedMessage) = ([], default);
        SaveAndTell();
    }

    public void AddMessage(ChatMessagePersistence message, bool isSend)
    {
        m_messages.Add(message);
        // A line just sent has not come back from the hub, so it must not move the time from which
        // ChatManager fetches missed lines.
        if (!isSend)
            NoteReceived(message);
        SaveAndTell();
    }

    public void AddRangeMessage(IEnumerable<ChatMessagePersistence> messages)
    {
        // OrderBy is stable: lines with equal times keep their order, those already held before
        // the new ones.
        m_messages = [.. m_messages.Concat(messages).OrderBy(message => message.TimeStamp)];
        if (m_messages is [.., var newest])
            NoteReceived(newest);
        SaveAndTell();
    }

    public void RemoveRangeMessage(int index, int count)
    {
        // Throws when the range reaches past the end, so callers must keep the count within the
        // lines held.
        m_messages.RemoveRange(index, count);
        SaveAndTell();
    }

    public void SetLastUploadAttempt(ChatMessagePersistence message, DateTime time)
    {
        // Edits the stored entry in place. Its position stays the same, so indexes shared with
        // ChatManager remain valid.
        message.SetLastUploadAttempt(time);
        Save();
    }

    public void SetConfirmChatMessagePersistence(ChatMessagePersistence message)
    {
        message.SetConfirm();
        // Uses the time held in the stored line, which for a retried line is that of the last
        // attempt.
        NoteReceived(message);
        Save();
    }

    private void NoteReceived(ChatMessagePersistence message)
    {
        // Moves forward only: with 10:05 on record, a line from 10:02 changes nothing.
        if (message.TimeStamp > LastedReceivedMessage)
            LastedReceivedMessage = message.TimeStamp;
    }

    private void Save() => FennickPlayerPrefs.Set(KEY, m_converter.Serialize(this));

    private void SaveAndTell()
    {
        // Saved before the event, so handlers run when the change is already stored.
        Save();
        OnPropertyChange();
    }
}
