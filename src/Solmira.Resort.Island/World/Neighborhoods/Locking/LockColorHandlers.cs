using Solmira.Resort.Loading;

namespace Solmira.Resort.World.Neighborhoods.Locking;

/// <summary>Paints by the lock of the land, when loading has finished and whenever land is unlocked.</summary>
internal abstract class LockColorHandler : Component, IOnLoadComplete, IOnFriendLoadComplete
{
    [Inject]
    protected readonly NeighborhoodManager m_neighborhoodManager = null!;

    public void OnLoadComplete() => StartRoutine(PaintAll());

    /// <param name="signal">Null when every neighborhood is meant.</param>
    protected abstract void UpdateColors(OnNeighborhoodUnlockedSignal? signal);

    protected override void OnCreate() => Listen<OnNeighborhoodUnlockedSignal>(UpdateColors);

    protected IEnumerable<Node> SpawnedObjects()
    {
        if (Node.Find<Tilemap>() is { } tilemap)
            return tilemap.CellBounds.Select(tilemap.GetInstantiatedObject).OfType<Node>();
        Log.Warning(
            "TilemapLockColorHandler.UpdateColors(): Trying to update colors from a null Tilemap. Please review."
        );
        return [];
    }

    // The objects below choose their pictures when loading completes, and hear of that after this component.
    private IEnumerator<Wait> PaintAll()
    {
        yield return Wait.EndOfFrame;
        UpdateColors(null);
    }
}

/// <summary>Greys the objects of a decorative tilemap whose foot is on locked land.</summary>
internal sealed class TilemapLockColorHandler : LockColorHandler
{
    protected override void UpdateColors(OnNeighborhoodUnlockedSignal? signal)
    {
        foreach (var spawned in SpawnedObjects())
            LockLook.Paint(spawned, m_neighborhoodManager.IsLockedLand(FootOf(spawned)));
    }

    private static Vector2 FootOf(Node spawned) =>
        spawned.FindInChildren<SpriteRenderer>()?.Bounds is { } bounds
            ? new Vector2(bounds.Center.X, bounds.Min.Y + 0.5f)
            : spawned.Position;
}
