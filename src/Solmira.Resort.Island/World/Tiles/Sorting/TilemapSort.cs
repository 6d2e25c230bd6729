namespace Solmira.Resort.World.Tiles.Sorting;

/// <summary>Turns the back-to-front numbers of the tilemap on its node into sorting orders.</summary>
/// <param name="step">Orders from one number to the next.</param>
internal abstract class TilemapSortBase(int step) : Component
{
    public Tilemap Tilemap => field ??= Node.Get<Tilemap>();
    public TilemapRenderer TilemapRenderer => field ??= Node.Get<TilemapRenderer>();

    /// <summary>Rises whenever the cells are numbered anew.</summary>
    public int Version { get; private set; }

    protected ISortData? Numbers { get; private set; }

    /// <summary>The origin of each cell on which something stands that is no tile.</summary>
    protected virtual IReadOnlyDictionary<Int2, Int2>? Fixtures => null;

    /// <returns>The highest order that was given.</returns>
    public static int ApplySortingOrder(IEnumerable<Visual> renderers, int order, string layerName)
    {
        var highest = 0;
        foreach (var renderer in renderers)
        {
            renderer.SortingLayer = renderer.Node.Find<SortingLayerOverride>()?.SortingLayerName ?? layerName;
            renderer.SortingOrder = order + (renderer.Node.Find<SortingOrderOffset>()?.SortingOrder ?? 0);
            highest = Math.Max(highest, renderer.SortingOrder);
        }
        return highest;
    }

    public int GetSortValueAt(Int2 cell) => (Numbers?.GetValue(cell) ?? 0) * step;

    /// <inheritdoc cref="ApplySortingOrder"/>
    public int ApplyForSingleBuild(IEnumerable<Visual> renderers, Int2 cell) =>
        ApplySortingOrder(renderers, GetSortValueAt(cell), TilemapRenderer.SortingLayer);

    protected void Renumber() => (Numbers, Version) = (new CellNumbering(Tilemap, Fixtures).NumberAll(), Version + 1);

    /// <summary>Orders every visual of the spawned objects that pass a test.</summary>
    protected int ApplyToObjects(Predicate<Node> isWanted)
    {
        var highest = 0;
        foreach (var cell in Tilemap.CellBounds)
            if (Tilemap.GetInstantiatedObject(cell) is { } spawned && isWanted(spawned))
                highest = Math.Max(highest, ApplyForSingleBuild(spawned.FindAll<Visual>(includeInactive: true), cell));
        return highest;
    }
}

/// <summary>Sorts a tilemap of scenery, which is numbered once.</summary>
internal sealed class TilemapSort(int step) : TilemapSortBase(step)
{
    public void Sort()
    {
        if (Numbers is null)
            Renumber();
    }

    public void Apply()
    {
        if (Numbers is not null && ApplyToObjects(_ => true) > short.MaxValue)
            Log.Error("Overflow in the Order in Layer");
    }

    public void SortAndApply()
    {
        Sort();
        Apply();
    }
}
