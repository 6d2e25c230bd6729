using Newtonsoft.Json.Linq;

namespace Corvane.Models;

/// <summary>The JSON that game and backend speak: no type names, and every answer wrapped in {"data": ...}.</summary>
public static class Wire
{
    public const string DEVICE_HEADER = "X-Device-Id";
    public const string PLAYER_HEADER = "X-Player-Id";

    private static readonly JsonSerializerSettings s_reading = new()
    {
        // Saved values and names are opaque: text that looks like a date must come through untouched.
        DateParseHandling = DateParseHandling.None,
        DateTimeZoneHandling = DateTimeZoneHandling.Utc,
        MetadataPropertyHandling = MetadataPropertyHandling.Ignore,
        ObjectCreationHandling = ObjectCreationHandling.Replace,
    };

    /// <summary>Builds the contracts of all requests and answers ahead of their use. Safe on any thread.</summary>
    public static void Warm()
    {
        var resolver = JsonSerializer.Create().ContractResolver;
        foreach (var type in typeof(Wire).Assembly.GetExportedTypes().Where(type => !type.ContainsGenericParameters))
            resolver.ResolveContract(type);
    }

    public static string Write(object? value) => JsonConvert.SerializeObject(value);

    public static T? Read<T>(string json) => JsonConvert.DeserializeObject<T>(json, s_reading);

    public static string WriteEnvelope(object? data) => Write(new { data });

    /// <summary>The payload of an answer; null when "data" is null.</summary>
    /// <exception cref="JsonException">The text is not an envelope of <typeparamref name="T"/>.</exception>
    public static T? ReadEnvelope<T>(string json)
    {
        var data =
            (Read<JToken>(json) as JObject)?.GetValue("data", StringComparison.OrdinalIgnoreCase)
            ?? throw new JsonSerializationException("The answer is not an object with a \"data\" member.");
        return data.ToObject<T>(JsonSerializer.Create(s_reading));
    }
}
