using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Buildings.Actors.Walking;

/// <summary>Searches the cells of the buildings tilemap for all guests, who take turns with one set of working lists.</summary>
internal sealed class PathFindingService
{
    private const int STRAIGHT_COST = 1;
    private const int TURN_COST = 2;

    /// <summary>With so many cells seen around a place, what is free lies far off, and is quicker to go through itself.</summary>
    private const int MOST_CELLS_AROUND = 2000;

    private static readonly Int2[] s_directions = [new(1, 0), new(0, -1), new(-1, 0), new(0, 1)];

    [Inject]
    private readonly NeighborhoodService m_neighborhoodService = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_tilemap = null!;

    /// <summary>The visited cells, each with the one that it was reached from.</summary>
    private readonly Dictionary<Int2, Int2> m_parent = [];

    /// <summary>The serial number makes equal estimates leave in the order in which they came.</summary>
    private readonly PriorityQueue<PathFindingData, (float Heuristic, int Serial)> m_open = new();
    private readonly Queue<Int2> m_frontier = [];

    /// <summary>Finds a way that prefers straight runs. The start itself need not be walkable.</summary>
    /// <param name="path">Gets the cells from the first step to the goal; none if there is no way.</param>
    public void FindPath(Int2 start, Int2 goal, List<Int2> path)
    {
        path.Clear();
        if (!m_tilemap.CellBounds.Contains(start) || !m_tilemap.CellBounds.Contains(goal) || !Search(start, goal))
            return;
        for (var cell = goal; cell != start; cell = m_parent[cell])
            path.Add(cell);
        path.Reverse();
    }

    /// <summary>The walkable cell that is the fewest steps away, over any ground: it may be the cell itself.</summary>
    public Int2? FindNearestFree(Int2 start)
    {
        m_parent.Clear();
        m_frontier.Clear();
        m_frontier.Enqueue(start);
        while (m_parent.Count < MOST_CELLS_AROUND && m_frontier.TryDequeue(out var cell))
        {
            if (!IsUnvisited(cell))
                continue;
            if (m_neighborhoodService.CanActorMoveTo(cell))
                return cell;
            m_parent[cell] = start;
            foreach (var step in s_directions)
                m_frontier.Enqueue(cell + step);
        }
        return m_frontier.Count > 0 ? m_neighborhoodService.GetAvailablePositionNearest(start) : null;
    }

    private bool Search(Int2 start, Int2 goal)
    {
        var (target, serial) = (m_tilemap.CellToWorld(goal), 0);
        m_parent.Clear();
        m_open.Clear();
        m_open.Enqueue(new PathFindingData(0, start, start, -1), (0, serial));
        while (m_open.TryDequeue(out var entry, out _))
        {
            if (!m_parent.TryAdd(entry.Vertex, entry.Parent))
                continue;
            if (entry.Vertex == goal)
                return true;
            for (var direction = 0; direction < s_directions.Length; direction++)
            {
                var next = entry.Vertex + s_directions[direction];
                if (!IsUnvisited(next) || !m_neighborhoodService.CanActorMoveTo(next))
                    continue;
                var cost = entry.Distance + (direction == entry.LastDirection ? STRAIGHT_COST : TURN_COST);
                var heuristic = Vector2.Distance(m_tilemap.CellToWorld(next), target) + cost;
                m_open.Enqueue(new PathFindingData(cost, next, entry.Vertex, direction), (heuristic, ++serial));
            }
        }
        return false;
    }

    private bool IsUnvisited(Int2 cell) => m_tilemap.CellBounds.Contains(cell) && !m_parent.ContainsKey(cell);

    private readonly record struct PathFindingData(int Distance, Int2 Vertex, Int2 Parent, int LastDirection);
}
