using Corvane.Models;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Solmira.Resort.Friends.Messages;

/// <summary>What a message says. It travels as JSON that names its class.</summary>
internal abstract record MessageContent
{
    private const string TYPE_KEY = "$type";
    private const string MODULE = "Solmira.Resort";

    /// <summary>Others write the text, so it can only ever become one of the two kinds. What is neither is a mail of that text.</summary>
    public static MessageContent? Read(string text)
    {
        try
        {
            return Wire.Read<JToken>(text) switch
            {
                { Type: JTokenType.Null } => null,
                JObject json when KindOf(json) == nameof(Like) => Wire.Read<Like>(text),
                JObject json when KindOf(json) == nameof(Mail) => Wire.Read<Mail>(text),
                _ => new Mail(text),
            };
        }
        catch (JsonException)
        {
            return new Mail(text);
        }
    }

    public string Write()
    {
        var json = JObject.FromObject(this);
        json.AddFirst(new JProperty(TYPE_KEY, $"{GetType().Name}, {MODULE}"));
        return json.ToString(Formatting.None);
    }

    private static string? KindOf(JObject json) => json[TYPE_KEY]?.ToString().Split(',')[0];
}

/// <param name="SenderAvatar">The key of an avatar; none for the default one.</param>
internal sealed record Like(string? SenderId, string? SenderAvatar) : MessageContent;

internal sealed record Mail(string? Content) : MessageContent;
