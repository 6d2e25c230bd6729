using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.World.Neighborhoods;

/// <param name="BuildingsId">Of the buildings that stood on its cells when the scene was loaded.</param>
internal sealed record Neighborhood(int NeighborhoodId, List<Int2> Cells, HashSet<Guid> BuildingsId);

internal sealed record OnNeighborhoodUnlockedSignal(int NeighborhoodId);

/// <summary>Knows which land is the player's. What lies outside every neighborhood counts as locked.</summary>
internal sealed partial class NeighborhoodManager
{
    public const int NONE = -1;

    [Inject]
    private readonly NeighborhoodPersistence m_neighborhoodPersistence = null!;

    [Inject]
    private readonly INeighborhoodDatasource m_neighborhoodDatasource = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject(nameof(TilemapEnum.Neighborhoods))]
    private readonly Tilemap m_tilemapNeighborhoods = null!;

    /// <summary>Empty until loading completes.</summary>
    public List<Neighborhood> Neighborhoods { get; } = [];

    public Neighborhood? GetNeighborhoodById(int id) => Neighborhoods.Find(land => land.NeighborhoodId == id);

    public Neighborhood? GetNeighborhoodByBuidingId(Guid buildingId) =>
        Neighborhoods.Find(land => land.BuildingsId.Contains(buildingId));

    public INeighborhoodModel? GetNeighborhoodModelById(int id) =>
        m_neighborhoodDatasource.Models.FirstOrDefault(model => model.Id == id);

    public INeighborhoodModel? GetNeighborhoodModelByKey(string key) =>
        m_neighborhoodDatasource.Models.FirstOrDefault(model => model.Key == key);

    /// <summary>Null stands for a saved id that the table does not have.</summary>
    public List<INeighborhoodModel?> GetUnlockedNeighborhoods() =>
        [.. m_neighborhoodPersistence.UnlockedNeighborhoods.Select(GetNeighborhoodModelById)];

    /// <summary>Costs, rewards and effects are the caller's.</summary>
    public void Unlock(int neighborhoodId)
    {
        m_neighborhoodPersistence.UnlockNeighborhood(neighborhoodId);
        m_signalBus.Fire(new OnNeighborhoodUnlockedSignal(neighborhoodId));
    }

    public bool IsUnlocked(int neighborhoodId) => m_neighborhoodPersistence.IsNeighborhoodUnlocked(neighborhoodId);

    public bool IsUnlocked(Vector2 worldPos) => IsUnlocked(GetNeighborhoodIdByWorldPosition(worldPos));

    /// <returns><see cref="NONE"/> outside every neighborhood.</returns>
    public int GetNeighborhoodIdByCell(Int2 cell) =>
        m_tilemapNeighborhoods.GetTile<NeighborhoodTile>(cell)?.NeighborhoodId ?? NONE;

    /// <inheritdoc cref="GetNeighborhoodIdByCell"/>
    public int GetNeighborhoodIdByWorldPosition(Vector2 worldPosition) =>
        GetNeighborhoodIdByCell(m_tilemapNeighborhoods.WorldToCell(worldPosition));

    public bool IsNeighborhoodReachable(int neighborhoodId)
    {
        if (GetNeighborhoodModelById(neighborhoodId) is { } model)
            return model.RequiredNeighborhoodsIds.TrueForAll(IsUnlocked);
        Log.Error($"Could not find model for neighborhood {neighborhoodId}");
        return false;
    }

    public bool IsNeighborhoodUnlocked(Int2 position) => IsUnlocked(GetNeighborhoodIdByCell(position));

    public bool IsNeighborhoodUnlockedByActualPosition(Vector2 worldPosition) => IsUnlocked(worldPosition);

    public bool IsThereNeighborhoodByActualPosition(Vector2 worldPosition) =>
        GetNeighborhoodIdByWorldPosition(worldPosition) != NONE;

    /// <summary>Whether what stands there is shown grey. The sea and the wilds around the neighborhoods never are.</summary>
    public bool IsLockedLand(Vector2 worldPosition) =>
        GetNeighborhoodIdByWorldPosition(worldPosition) is not NONE and var id && !IsUnlocked(id);
}
