using Newtonsoft.Json;

namespace Solmira.Common.Core.Json;

/// <summary>Writes an identifier in its hyphenated form, and reads null and the empty text as all zeros.</summary>
public sealed class GuidJsonConverter : JsonConverter<Guid>
{
    public override void WriteJson(JsonWriter writer, Guid value, JsonSerializer serializer) =>
        writer.WriteValue(value.ToString("D"));

    public override Guid ReadJson(JsonReader reader, Type type, Guid existing, bool hasExisting, JsonSerializer _) =>
        (string?)reader.Value is { Length: > 0 } text ? Guid.Parse(text) : Guid.Empty;
}
