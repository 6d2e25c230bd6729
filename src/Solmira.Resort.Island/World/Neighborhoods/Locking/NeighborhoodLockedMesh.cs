namespace Solmira.Resort.World.Neighborhoods.Locking;

/// <summary>Covers one locked neighborhood with clouds, which blow away when it is unlocked.</summary>
internal sealed class NeighborhoodLockedMesh : Component
{
    private const float DESTROY_MESH_DELAY = 15;

    internal required int m_neighborhoodLockedMeshId;
    internal required CloudBank m_meshRenderer;

    [Inject]
    private readonly NeighborhoodManager m_neighborhoodManager = null!;

    /// <param name="clouds">The cells that have one over them.</param>
    public static Node Template(Neighborhood land, IEnumerable<Int2> clouds, Grid grid)
    {
        var bank = new CloudBank([.. clouds.Select(grid.GetCellCenterWorld).OrderByDescending(place => place.Y)]);
        return new Node($"LockedNeighborhood{land.NeighborhoodId}").With(
            bank,
            new NeighborhoodLockedMesh { m_neighborhoodLockedMeshId = land.NeighborhoodId, m_meshRenderer = bank }
        );
    }

    public void UpdateMesh()
    {
        if (!m_meshRenderer.Enabled || !m_neighborhoodManager.IsUnlocked(m_neighborhoodLockedMeshId))
            return;
        m_meshRenderer.Enabled = false;
        Node.Add(new Node("Parting").With(m_meshRenderer.Parting()));
        Tween.After(DESTROY_MESH_DELAY, Node.Destroy).For(this);
    }

    protected override void OnCreate() => Listen<OnNeighborhoodUnlockedSignal>(UpdateMesh);
}
