using Newtonsoft.Json;

namespace Solmira.Resort.Services.Help;

internal interface IHelperPersistence
{
    void AddScreenType(string key);

    bool ContainsInPersistence(string key);
}

/// <summary>The helps that have opened by themselves, and so never will again.</summary>
[StoredAs("HelperPersistence")]
internal sealed class HelperPersistence : BasePersistable<HelperPersistence>, IHelperPersistence
{
    [JsonProperty("helpers")]
    private readonly HashSet<string> m_helpers = [];

    public void AddScreenType(string key) => IsDirty |= m_helpers.Add(key);

    public bool ContainsInPersistence(string key) => m_helpers.Contains(key);
}
