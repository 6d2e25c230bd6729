using Newtonsoft.Json;

namespace Solmira.Common.Core.Json;

/// <summary>
/// Reads and writes saves and game data. Only members marked with <see cref="JsonPropertyAttribute"/> count, and
/// reading appends to collections that an object holds already.
/// </summary>
public interface IJsonNetConverter
{
    string Serialize(object? value);

    T? Deserialize<T>(string json);

    object? DeserializeObject(string json, Type type);

    void Populate(object target, string json);
}

public sealed class JsonNetConverter(IJsonConvertSettingsProvider provider) : IJsonNetConverter
{
    public string Serialize(object? value) => JsonConvert.SerializeObject(value, provider.Settings);

    public T? Deserialize<T>(string json) => JsonConvert.DeserializeObject<T>(json, provider.Settings);

    public object? DeserializeObject(string json, Type type) =>
        JsonConvert.DeserializeObject(json, type, provider.Settings);

    public void Populate(object target, string json) => JsonConvert.PopulateObject(json, target, provider.Settings);
}
