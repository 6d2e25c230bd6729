namespace Solmira.Resort.World.Tiles.Sorting;

/// <summary>One layer of a guest: the visuals of its node lie a fixed distance from the guest's order.</summary>
internal sealed class Sortable(int offset) : Component
{
    private readonly int m_originalOffset = offset;
    private Visual[] m_renderers = [];

    public int SortingOffset { get; private set; } = offset;

    public void SetSorting(string sortingLayer, int sortingOrder)
    {
        if (m_renderers is [])
        {
            Log.Error($"[Sortable][SetSorting] Renderers is null \nObject {Node.Name}");
            Enabled = false;
        }
        foreach (var renderer in m_renderers)
            (renderer.SortingLayer, renderer.SortingOrder) = (sortingLayer, sortingOrder + SortingOffset);
    }

    public void SumOffset(int sumValue) => SortingOffset += sumValue;

    public void SetDefaultSorting() => SortingOffset = m_originalOffset;

    protected override void OnCreate() => m_renderers = [.. Node.Components.OfType<Visual>()];
}
