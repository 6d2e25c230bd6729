namespace Solmira.Resort.World.Tiles.Sorting;

/// <summary>Sorts what stands on the buildings tilemap. A guest takes the order of its cell plus 1.</summary>
internal sealed class BuildingsTilemapSort() : TilemapSortBase(STEP)
{
    private const int STEP = 5;

    public void Sort() => Renumber();

    public void SortAndApply()
    {
        Sort();
        ApplyToObjects(_ => true);
    }
}
