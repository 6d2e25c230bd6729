using Newtonsoft.Json;

namespace Solmira.Resort.Loading;

/// <summary>A device's saved records as one document. Nothing calls this yet.</summary>
[StoredAs("GameProgress")]
internal sealed class GameProgress
{
    [Inject]
    private readonly IJsonNetConverter m_converter = null!;

    // Not the id that the backend knows the device by, which is a credential.
    [JsonProperty("deviceId")]
    private readonly string m_deviceId = FennickPlayerPrefs.GetPlayerUniqueIdentifier();

    [JsonProperty("saves")]
    private readonly OrderedDictionary<string, string> m_saves = [];

    public string AsJson => m_converter.Serialize(this);

    public void AddPersistableData(string key, string value) => m_saves[key] = value;

    public sealed class Factory : TavishFactory<GameProgress>;
}
