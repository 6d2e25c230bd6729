using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Features;

[StoredAs("FeaturePersistence")]
internal sealed class FeaturePersistence : BasePersistable<FeaturePersistence>
{
    [JsonProperty]
    private readonly HashSet<string> m_unlockedFeatures = [];

    public IReadOnlySet<string> UnlockedFeatures => m_unlockedFeatures;

    public void UnlockNewFeature(string key) => IsDirty |= m_unlockedFeatures.Add(key);
}
