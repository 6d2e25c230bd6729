namespace Solmira.Resort.World.Tiles.Sorting;

/// <summary>Is added to the order that the map gives the visuals of its node. Neighbours are 5 apart.</summary>
internal sealed class SortingOrderOffset(int sortingOrder) : Component
{
    public int SortingOrder => sortingOrder;
}

/// <summary>Keeps the visuals of its node on a layer of their own, as a street lies below all that stands.</summary>
internal sealed class SortingLayerOverride(string sortingLayerName) : Component
{
    public string SortingLayerName => sortingLayerName;
}

/// <summary>
/// Keeps the emitter of its node a fixed distance from another in the drawing order. Nothing calls this yet.
/// </summary>
internal sealed class SortParticleOrderOffset(Visual parentParticleRenderer, int sortingOrder) : Component
{
    private ParticleEmitter ParticleRenderer => Node.Get<ParticleEmitter>();

    public void UpdateOrderInLayer() =>
        ParticleRenderer.SortingOrder = parentParticleRenderer.SortingOrder + sortingOrder;

    protected override void OnCreate() =>
        ParticleRenderer.VisibilityChanged += isVisible =>
        {
            if (isVisible)
                UpdateOrderInLayer();
        };
}
