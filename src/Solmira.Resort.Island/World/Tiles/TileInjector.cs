namespace Solmira.Resort.World.Tiles;

/// <summary>Binds itself to the thing that an id names. It also mirrors its own picture.</summary>
internal interface ITileInstanceIdReceiver
{
    void SetTileInstanceId(Guid instanceId);
}

internal interface ITileInstanceIdProvider
{
    Guid TileInstanceId { get; }
}

/// <summary>What a tilemap spawns for an <see cref="IsoTile"/>: it makes the tile's object, and tells it which copy it is.</summary>
internal sealed class TileInjector : Component
{
    [Inject]
    private readonly Container m_container = null!;

    [Inject]
    private readonly TavishInstantiator m_instantiator = null!;

    /// <summary>The id of the placed copy; empty until one is given.</summary>
    public Guid Guid { get; private set; }

    /// <summary>Made from the tile's template.</summary>
    public Node? Instance { get; private set; }
    public IsoTile IsoTile { get; private set; } = null!;

    /// <summary>The cell on which the tile lies, also while its object is being dragged elsewhere.</summary>
    public Int2 Position { get; private set; }

    public static Node Template() => new Node(nameof(TileInjector)).With(new TileInjector());

    /// <summary>The id that a spawned object gives itself, which is the one that is saved; empty if it has none.</summary>
    public static Guid GetTileInstanceId(Node? spawned) =>
        spawned?.FindInChildren<ITileInstanceIdProvider>(includeInactive: true)?.TileInstanceId ?? Guid.Empty;

    /// <summary>Installs a fresh tree, once. Its components are offered the tile and the cell.</summary>
    public void Create(Int2 cell, Node tree, IsoTile tile, Matrix3x2 cellMatrix)
    {
        if (Instance is not null)
            return;
        (Position, IsoTile, Instance) = (cell, tile, tree);
        Node.Name = tree.Name + nameof(TileInjector);
        if (tree.Find<ITileInstanceIdReceiver>() is null)
            Node.LocalScale = new Vector2(cellMatrix.M11, cellMatrix.M22);
        tree.LocalPosition = Vector2.Zero;
        m_instantiator.Instantiate(m_container.InjectTree(tree, tile, cell), Node);
        SetInstanceId(Guid);
    }

    /// <summary>The first id that is not empty sticks.</summary>
    public void SetInstanceId(Guid instanceId)
    {
        if (Guid == Guid.Empty)
            Guid = instanceId;
        if (Guid != Guid.Empty)
            Instance?.Find<ITileInstanceIdReceiver>()?.SetTileInstanceId(Guid);
    }
}
