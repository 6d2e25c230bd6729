using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Placing;

namespace Solmira.Campaign.Battle.Grid;

/// <summary>The board: makes the cells when it starts, and answers who stands where.</summary>
internal sealed partial class BattleGridService : Component, IPlayingField
{
    [Inject]
    private readonly Container m_container = null!;

    private readonly List<BattleGridNode> m_nodes = [];
    private readonly Dictionary<Int2, BattleGridNode> m_indexedNodeCache = [];

    /// <summary>Raised whenever any cell becomes free or taken.</summary>
    public event Action? OnGridAvailableStateChanged;

    public int Width { get; init; } = 8;
    public int Height { get; init; } = 5;
    public Node NodeContainer => Node;

    /// <summary>Column by column from the left, each from the top.</summary>
    public ListView<BattleGridNode> AllNodes => m_nodes;

    /// <summary>With the scenery to its sides, which a wide window shows: the hints have the shelf below.</summary>
    public Rect FieldInSight
    {
        get
        {
            var board = m_nodes
                .Select(cell => Rect.Around(cell.WorldPosition, cell.Size))
                .Select(cell =>
                    Rect.Between(Canvas.WorldToScreen(Node, cell.Min), Canvas.WorldToScreen(Node, cell.Max))
                )
                .DefaultIfEmpty()
                .Aggregate((a, b) => a.Union(b));
            return new Rect(0, board.Min.Y, Runtime.Current.ScreenSize.X, board.Height);
        }
    }

    // The shifted rows jut out to the right, by half a cell.
    public static Node Template() =>
        new Node("Grid")
        {
            LocalPosition = BattleSpace.BoardCenter - new Vector2(BattleSpace.CELL_DISTANCE / 4, 0),
        }.With(new BattleGridService(), new GroundWave());

    /// <summary>Warns of an index off the board; <see cref="FindNode"/> is for callers that expect some.</summary>
    public BattleGridNode? GetNodeByIndex(Int2 index)
    {
        var node = FindNode(index);
        if (node is null)
            Log.Warning(
                $"the grid indexes goes from [0, 0] to [{Width - 1}, {Height - 1}] "
                    + $"impossible to Get node at [{index.X}, {index.Y}]"
            );
        return node;
    }

    public BattleGridNode? FindNode(Int2 index) => m_indexedNodeCache.GetValueOrDefault(index);

    /// <param name="unit">The unit to look for.</param>
    /// <param name="acceptReservedTile">Whether the cell that it is walking into comes before the one it stands on.</param>
    public BattleGridNode? GetNodeByUnit(BattleUnit? unit, bool acceptReservedTile = false)
    {
        if (unit is null)
            return null;
        BattleGridNode? occupied = null;
        foreach (var node in m_nodes)
        {
            if (acceptReservedTile && node.ReservedForActor == unit)
                return node;
            if (node.NodeUnit == unit)
                occupied ??= node;
        }
        return occupied;
    }

    public BattleGridNode? GetNodeOrDeathNodeByUnit(BattleUnit? unit, bool acceptReservedTile = false) =>
        GetNodeByUnit(unit, acceptReservedTile) ?? (unit is { IsAlive: false } ? unit.DeathGridNode : null);

    public List<BattleGridNode?> GetNodesByUnits(IEnumerable<BattleUnit> units) =>
        [.. units.Select(unit => GetNodeByUnit(unit))];

    public BattleGridNode? SearchNode(Predicate<BattleGridNode> filter) => m_nodes.Find(filter);

    /// <summary>Frees the cell that the unit stands on and the one that it has reserved.</summary>
    public void RemoveUnitNode(BattleUnit unit)
    {
        while (GetNodeByUnit(unit, acceptReservedTile: true) is { } node)
            node.RemoveActor(unit);
    }

    /// <summary>The board's cells, from the given one outwards.</summary>
    public IEnumerable<BattleGridNode> CellsCloseTo(BattleGridNode originNode) =>
        CellsInRadius(originNode.Index, WIDEST_RADIUS);

    /// <summary>Those of <see cref="NodesInRadius"/> that are on the board.</summary>
    public IEnumerable<BattleGridNode> CellsInRadius(Int2 index, int radius)
    {
        foreach (var place in NodesInRadius(index, radius))
            if (FindNode(place) is { } cell)
                yield return cell;
    }

    public void ClearModifiers()
    {
        foreach (var node in m_nodes)
        {
            node.Modifier?.ClearModifier();
            node.Modifier = null;
        }
    }

    protected override void OnStart()
    {
        for (var x = 0; x < Width; x++)
        for (var y = 0; y < Height; y++)
            CreateNode(new Int2(x, y));

        foreach (var node in m_nodes)
        foreach (var other in m_nodes.Where(other => other != node && IsNeighbor(node, other)))
            node.AddNeighbor(other);
    }

    private void CreateNode(Int2 index)
    {
        var tree = BattleGridNode.Template(index, isEnemyNode: index.X >= Width / 2);
        tree.LocalPosition = GetPositionByIndex(index);
        var node = m_container.Instantiate<BattleGridNode>(tree, NodeContainer);
        node.OnUpdateAvailability += () => OnGridAvailableStateChanged?.Invoke();
        m_nodes.Add(node);
        m_indexedNodeCache[index] = node;
    }
}
