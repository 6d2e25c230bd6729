using Newtonsoft.Json;

namespace Solmira.Resort.World.Neighborhoods;

[StoredAs("NeighborhoodPersistence")]
internal sealed class NeighborhoodPersistence : BasePersistable<NeighborhoodPersistence>
{
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly HashSet<int> m_unlockedNeighborhoods = [];

    public IReadOnlySet<int> UnlockedNeighborhoods => m_unlockedNeighborhoods;

    public void UnlockNeighborhood(int id)
    {
        m_unlockedNeighborhoods.Add(id);
        IsDirty = true;
    }

    public bool IsNeighborhoodUnlocked(int id) => m_unlockedNeighborhoods.Contains(id);
}
