using Solmira.Common.Tutorial;
using Solmira.Resort.Activities.Ruins.Screens;

namespace Solmira.Resort.Activities.Ruins.Blocks;

/// <summary>Spreads the light through the dug cells to the blocks beside them, and slides the grid when it gets too far.</summary>
internal sealed class RuinsFloodFillService
{
    /// <summary>Changes of line and column.</summary>
    private static readonly Int2[] s_directions = [new(0, -1), new(-1, 0), new(1, 0), new(0, 1)];

    [Inject]
    private readonly RuinsGridService m_gridService = null!;

    [Inject]
    private readonly RuinsMovementService m_movementService = null!;

    [Inject]
    private readonly RuinsPersistence m_persistence = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    private readonly HashSet<RuinsBlock> m_visitedNodes = [];
    private Queue<RuinsBlock> m_blocksToVisit = new();
    private bool m_isRunning;
    private bool m_isFindForgone;

    /// <summary>Whether a slide waits, since it would take a find away that the player can still dig out.</summary>
    public bool IsWaitingForFind { get; private set; }

    public static bool IsFirstColumn(RuinsBlock block) => block.ColumnIndex == 0;

    /// <summary>Unless the grid has to slide, the fill is done when this returns.</summary>
    public void TryFloodFill(RuinsBlock startBlock)
    {
        Enqueue(startBlock);
        if (!m_isRunning)
            Coroutiner.DoCoroutine(DoFloodFill());
    }

    public void Enqueue(RuinsBlock block)
    {
        m_blocksToVisit.Enqueue(block);
        m_visitedNodes.Add(block);
        block.SetInteractable();
    }

    public bool IsRuinsOnTop() =>
        m_tutorialManager.CurrentTutorial?.TutorialCategory == TutorialCategory.RUINS_TUTORIAL
        || m_screenManager.GetLastScreen() is RuinsScreen;

    /// <summary>Digging elsewhere lets the finds at the left edge go.</summary>
    public void OnToolUsed(IEnumerable<RuinsBlock> hit) =>
        m_isFindForgone = IsWaitingForFind && !hit.Any(HoldsFindAtEdge);

    public void RemoveFirstColumnFromQueue() => Forget(IsFirstColumn);

    private IEnumerator<Wait> DoFloodFill()
    {
        m_isRunning = true;
        while (m_blocksToVisit.TryDequeue(out var block))
        {
            LightAround(block);
            if (block.ColumnIndex <= RuinsGridService.LAST_INTERACTABLE_COLUMN_INDEX)
                continue;

            IsWaitingForFind = !m_isFindForgone && m_gridService.Blocks.Any(HoldsFindAtEdge);
            if (IsWaitingForFind)
            {
                // Behind the others, which are lit meanwhile.
                m_blocksToVisit.Enqueue(block);
                yield return Wait.Frame;
                continue;
            }

            m_isFindForgone = false;
            RemoveFirstColumnFromQueue();
            m_persistence.SetLastBlockVisited(block);
            while (!IsRuinsOnTop())
                yield return Wait.Frame;
            m_movementService.MoveGrid();
            yield return Wait.While(() => m_movementService.IsMoving);
            // A block that joined while its column was leaving stands for a new one now.
            Forget(recycled => recycled.ColumnIndex == RuinsGridService.GRID_WIDTH - 1);
        }
        m_isRunning = false;
    }

    private static bool HoldsFindAtEdge(RuinsBlock block) => IsFirstColumn(block) && block.HoldsVisibleFind;

    private void LightAround(RuinsBlock block)
    {
        foreach (var direction in s_directions)
        {
            if (
                m_gridService.GetRuinsBlock(block.Position + direction) is not { } neighbor
                || m_visitedNodes.Contains(neighbor)
            )
                continue;
            neighbor.SetInteractable();
            if (neighbor.IsEmpty)
                Enqueue(neighbor);
        }
    }

    private void Forget(Predicate<RuinsBlock> which)
    {
        m_visitedNodes.RemoveWhere(which);
        m_blocksToVisit = new(m_blocksToVisit.Where(block => !which(block)));
    }
}
