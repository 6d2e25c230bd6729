namespace Solmira.Resort.World.Neighborhoods;

/// <summary>Sets the scene up by neighborhood once it has loaded, and answers what other features ask about the land.</summary>
internal sealed partial class NeighborhoodService
{
    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly INeighborhoodDatasource m_neighborhoodDatasource = null!;

    [Inject]
    private readonly NeighborhoodPersistence m_neighborhoodPersistence = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    public List<Neighborhood> Neighborhoods => m_neighborhoodManager.Neighborhoods;

    /// <summary>Opens, without a signal, what the table says is open from the start.</summary>
    public void Init()
    {
        foreach (var model in m_neighborhoodDatasource.Models.Where(model => model.IsUnlocked && !IsUnlocked(model.Id)))
            m_neighborhoodPersistence.UnlockNeighborhood(model.Id);
    }

    public bool IsUnlocked(int neighborhoodId) => m_neighborhoodManager.IsUnlocked(neighborhoodId);

    public bool IsUnlocked(Vector2 worldPosition) => m_neighborhoodManager.IsUnlocked(worldPosition);

    public bool IsThereNeighborhood(Vector2 worldPosition) =>
        m_neighborhoodManager.IsThereNeighborhoodByActualPosition(worldPosition);

    public Neighborhood? GetNeighborhoodByBuildingId(Guid buildingId) =>
        m_neighborhoodManager.GetNeighborhoodByBuidingId(buildingId);

    public INeighborhoodModel? GetNeighborhoodModelById(int id) => m_neighborhoodManager.GetNeighborhoodModelById(id);

    public string GetNeighborhoodName(Neighborhood neighborhood) =>
        m_i18N.Get($"neighborhoods.{neighborhood.NeighborhoodId}.name");

    public string GetNeighborhoodName(INeighborhoodModel neighborhoodModel) =>
        m_i18N.Get($"neighborhoods.{neighborhoodModel.Key}.name");

    /// <summary>With the article that some names take, such as "the Herb Terraces".</summary>
    public string GetNameInSentence(int neighborhoodId) =>
        m_i18N.GetOrDefault(
            $"neighborhoods.{neighborhoodId}.in_sentence",
            m_i18N.Get($"neighborhoods.{neighborhoodId}.name")
        );

    public List<INeighborhoodModel> GetUnlockedNeighborhoods() =>
        [.. m_neighborhoodDatasource.Models.Where(model => IsUnlocked(model.Id))];

    public List<INeighborhoodModel> GetNextNeighborhoodsUnlock() =>
        [
            .. Neighborhoods
                .Select(land => GetNeighborhoodModelById(land.NeighborhoodId))
                .OfType<INeighborhoodModel>()
                .Where(model => !model.IsUnlocked && !IsUnlocked(model.Id))
                .Where(model => m_neighborhoodManager.IsNeighborhoodReachable(model.Id)),
        ];
}
