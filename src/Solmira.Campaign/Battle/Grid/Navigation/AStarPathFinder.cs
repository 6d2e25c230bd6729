namespace Solmira.Campaign.Battle.Grid.Navigation;

/// <summary>The outcome of a search. The path runs from the origin to the last cell, and holds until the next search.</summary>
internal readonly record struct PathFindingResult(bool DestinationAlreadyArrived, IReadOnlyList<BattleGridNode>? Path)
{
    public bool PathFound => Path is not null;
}

/// <summary>Finds shortest ways over free cells. A game has one, whose lists serve every search.</summary>
internal sealed class AStarPathFinder
{
    private const int NO_ELEMENT = -1;

    private readonly List<PathElement> m_open = [];
    private readonly List<PathElement> m_closed = [];
    private readonly List<BattleGridNode> m_path = [];
    private readonly Dictionary<BattleGridNode, int> m_fewestSteps = [];

    /// <summary>The way to the first cell that lies within <paramref name="distance"/> of the destination.</summary>
    public static PathFindingResult GetPathUntilDistance(
        BattleGridNode? origin,
        BattleGridNode? destination,
        int distance
    ) =>
        origin is null || destination is null
            ? default
            : Runtime.Current.Get<AStarPathFinder>().Search(origin, destination, distance);

    /// <summary>Lets go of the board, which the last search would otherwise keep until the next fight.</summary>
    public static void Forget() => Runtime.Current.Get<AStarPathFinder>().Clear();

    private void Clear()
    {
        m_open.Clear();
        m_closed.Clear();
        m_path.Clear();
        m_fewestSteps.Clear();
    }

    private PathFindingResult Search(BattleGridNode origin, BattleGridNode destination, int distance)
    {
        Clear();
        Open(origin, NO_ELEMENT, 0, destination);
        while (m_open.Count > 0)
        {
            var element = CloseCheapest();
            if (element.HCost <= Math.Max(distance, 0))
                return element.GCost == 0 ? new(true, null) : new(false, TraceBack());
            foreach (var neighbor in element.CurrentElement.Neighbors)
            {
                if (neighbor.IsAvailable())
                    Open(neighbor, m_closed.Count - 1, element.GCost + 1, destination);
            }
        }
        return default;
    }

    // The estimate never overshoots, so a closed cell has its fewest steps already and is refused here as well.
    private void Open(BattleGridNode cell, int previous, int steps, BattleGridNode destination)
    {
        if (m_fewestSteps.TryGetValue(cell, out var known) && known <= steps)
            return;
        m_fewestSteps[cell] = steps;
        m_open.Add(new PathElement(cell, previous, steps, cell.GetDistanceToNode(destination)));
    }

    private PathElement CloseCheapest()
    {
        var best = 0;
        for (var i = 1; i < m_open.Count; i++)
        {
            if (m_open[i].IsCheaperThan(m_open[best]))
                best = i;
        }
        m_closed.Add(m_open[best]);
        m_open.RemoveAt(best);
        return m_closed[^1];
    }

    private List<BattleGridNode> TraceBack()
    {
        for (var i = m_closed.Count - 1; i != NO_ELEMENT; i = m_closed[i].PreviousElementInPath)
            m_path.Add(m_closed[i].CurrentElement);
        m_path.Reverse();
        return m_path;
    }

    /// <summary>A cell that was reached. The previous element is a place in the closed list.</summary>
    private readonly record struct PathElement(
        BattleGridNode CurrentElement,
        int PreviousElementInPath,
        int GCost,
        int HCost
    )
    {
        public int FCost => GCost + HCost;

        public bool IsCheaperThan(PathElement other) =>
            FCost != other.FCost ? FCost < other.FCost : HCost < other.HCost;
    }
}
