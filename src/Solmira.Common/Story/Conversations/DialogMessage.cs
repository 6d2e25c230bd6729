using Newtonsoft.Json;

namespace Solmira.Common.Story.Conversations;

internal enum DialogType
{
    /// <summary>Covers the game, with up to two portraits.</summary>
    Dialog,

    /// <summary>A small box over the running game.</summary>
    MiniDialog,

    /// <summary>The small box with an OK button.</summary>
    BlockingMiniDialog,
}

/// <summary>One line of a conversation.</summary>
internal sealed record DialogMessage
{
    /// <summary>The name of a <see cref="Conversations.DialogType"/>.</summary>
    [JsonProperty("is_minidialog")]
    public string? IsMinidialog { get; init; }

    [JsonProperty("actor1_key")]
    public string FirstActorKey { get; init; } = "";

    [JsonProperty("actor1_expression")]
    public string FirstActorExpressionKey { get; init; } = "";

    [JsonProperty("actor2_key")]
    public string SecondActorKey { get; init; } = "";

    [JsonProperty("actor2_expression")]
    public string SecondActorExpressionKey { get; init; } = "";

    /// <summary>Who speaks: 1 is the first character, anything else the second.</summary>
    [JsonProperty("actor_index")]
    public int ActorIndex { get; init; }

    /// <summary>The words themselves, not the key of a text.</summary>
    [JsonProperty("message")]
    public string Message { get; init; } = "";

    [JsonIgnore]
    public string SpeakerKey => ActorIndex == 1 ? FirstActorKey : SecondActorKey;

    [JsonIgnore]
    public DialogType DialogType
    {
        get
        {
            if (!Enum.TryParse(IsMinidialog, ignoreCase: true, out DialogType type))
                Log.Warning("Dialog type enum value not found");
            return type;
        }
    }
}
