/*
 * Keeps the buildings that wait in storage as an ordered map from each building's Guid to its
 * model id. Initialize has to run before the other calls, because it swaps the empty starting map
 * for the one in the persistence object, and from then on both hold the same instance. Each change
 * to the map goes on to UpdatePersistence, which marks the save dirty. Lookups by model scan the
 * map in insertion order.
 */
using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Storages;

/// <summary>The buildings that the player owns but has not placed, oldest first. Ids are those of their models.</summary>
internal sealed class StorageBuilding
{
    [Inject]
    private readonly StorageBuildingPersistence m_persistence = null!;

    private OrderedDictionary<Guid, int> m_buildings = [];

    /// <summary>A building of this model has come in that the shop should mark as new again.</summary>
    public event Action<int>? NewBuildingStored;

    /// <summary>
    /// Takes the saved map itself, not a copy. An add made before this call would hand the starting
    /// map to the persistence object in place of the saved one.
    /// </summary>
    public void Initialize() => m_buildings = m_persistence.StoredBuildingsPersistence;

    public void AddBuildingToStorage(int id, Guid guid, bool updateHudNotification = true)
    {
        // TryAdd leaves the first entry as it is when the Guid is already stored, so a duplicate
        // neither saves nor raises the event.
        if (!m_buildings.TryAdd(guid, id))
        {
            Log.Warning($"Trying to add building with same GUID in the storage ID {id} GUID {guid}");
            return;
        }
        UpdatePersistence();
        if (updateHudNotification)
            NewBuildingStored?.Invoke(id);
    }

    /// <summary>Changes nothing unless that building is stored, and is of that model.</summary>
    public void RemoveBuildingFromStorage(int id, Guid guid)
    {
        // An unknown Guid gives -1 and so fails the id test; for an id of -1, Remove returning
        // false still prevents a save.
        if (GetBuildingModelIdByGuid(guid) == id && m_buildings.Remove(guid))
            UpdatePersistence();
    }

    /// <summary>
    /// Removes the oldest first. With 3 stored and 5 asked for, all 3 go; zero or a negative amount
    /// removes none.
    /// </summary>
    public void RemoveBuildingFromStorage(int id, int amountToRemove)
    {
        // The query is lazy, so the list is built first: removing from the map during its own
        // enumeration would throw.
        foreach (var guid in OfModel(id).Take(amountToRemove).ToList())
            RemoveBuildingFromStorage(id, guid);
    }

    /// <summary><see cref="Guid.Empty"/> if none is stored.</summary>
    public Guid GetFirstGuidById(int id) => OfModel(id).FirstOrDefault();

    /// <inheritdoc cref="GetFirstGuidById"/>
    public Guid GetLastGuidById(int id) => OfModel(id).LastOrDefault();

    public int GetStoredBuildingAmountById(int id) => OfModel(id).Count();

    public bool IsBuildingStored(Guid guid) => m_buildings.ContainsKey(guid);

    public int GetBuildingModelIdByGuid(Guid guid) => m_buildings.GetValueOrDefault(guid, -1);

    public int GetTotalBuildingsInStorage() => m_buildings.Count;

    public void UpdatePersistence() => m_persistence.UpdateStorage(m_buildings);

    public IEnumerable<Guid> OfModel(int id) => from stored in m_buildings where stored.Value == id select stored.Key;
}

[StoredAs("StorageBuildingPersistence")]
internal sealed class StorageBuildingPersistence : BasePersistable<StorageBuildingPersistence>
{
    /// <summary>
    /// A null in the saved JSON is skipped on reading, which leaves the empty map in place.
    /// </summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private OrderedDictionary<Guid, int> m_storedBuildings = [];

    public OrderedDictionary<Guid, int> StoredBuildingsPersistence => m_storedBuildings;

    public void UpdateStorage(OrderedDictionary<Guid, int> buildings) =>
        (m_storedBuildings, IsDirty) = (buildings, true);
}

internal sealed class StorageBuildingInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<StorageBuilding>();
        container.Bind<StorageBuildingPersistence>();
    }
}
