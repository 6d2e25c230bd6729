using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Resort.World.CleanUp;

/// <summary>Finds fixables on the map.</summary>
internal sealed class FixableService
{
    private const float SAME_PLACE = 0.00001f;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    [Inject]
    private readonly CameraManager m_cameraManager = null!;

    [Inject]
    private readonly IFixableCreator m_fixableCreator = null!;

    /// <summary>All that the player can reach.</summary>
    public IEnumerable<FixableView> OnOpenLand => Views.Where(view => m_neighborhoodManager.IsUnlocked(LandOf(view)));

    private IEnumerable<FixableView> Views => m_fixableCreator.SpawnedFixables.Where(view => view.Exists());

    /// <summary>Those of the neighborhood under the camera.</summary>
    public List<(FixableView View, Vector2 Position)> GetNearbyFixables() =>
        GetNearbyFixablesByNeighhoodId(
            m_neighborhoodManager.GetNeighborhoodIdByWorldPosition(m_cameraManager.ActiveCamera.Node.Position)
        );

    /// <summary>None while that neighborhood is locked.</summary>
    public List<(FixableView View, Vector2 Position)> GetNearbyFixablesByNeighhoodId(int neigborhoodId) =>
        [.. OnOpenLand.Where(view => LandOf(view) == neigborhoodId).Select(view => (view, view.Node.Position))];

    /// <summary>The last one of that row of the table.</summary>
    public FixableView? GetFixablesById(int id) => Views.LastOrDefault(view => view.Behaviour?.Id == id);

    public FixableView? GetFixableByPosition(Vector2 position, bool tryCreateFixable, string? fixableName) =>
        Views.FirstOrDefault(view => Vector2.DistanceSquared(view.Node.Position, position) < SAME_PLACE * SAME_PLACE)
        ?? (tryCreateFixable ? m_fixableCreator.TryCreateFixableAtPosition(position, fixableName) : null);

    private int LandOf(FixableView view) => m_neighborhoodManager.GetNeighborhoodIdByCell(view.Position);
}
