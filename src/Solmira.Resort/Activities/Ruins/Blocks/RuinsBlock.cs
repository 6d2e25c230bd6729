using Solmira.Resort.Activities.Ruins.Tools;
using Solmira.Resort.UI;

namespace Solmira.Resort.Activities.Ruins.Blocks;

/// <summary>One cell of the grid. It keeps its line for life, and is bound anew whenever its column is refilled.</summary>
internal sealed partial class RuinsBlock : Component, IDragHandler, IPointerClickHandler
{
    public const float WIDTH = 1.68f;
    public const float HEIGHT = WIDTH;

    /// <summary>The entrance, from which the light first spreads.</summary>
    public const int INTERACTABLE_BLOCK_ID = 1;

    private const DamageType TOOL_BLOCK_DAMAGE_TYPE = DamageType.Cross;
    private const float DELAY_BETWEEN_EXPLOSIONS = 0.15f;

    [Inject]
    private readonly RuinsManager m_manager = null!;

    [Inject]
    private readonly RuinsPersistence m_persistence = null!;

    [Inject]
    private readonly RuinsGridService m_gridService = null!;

    [Inject]
    private readonly RuinsFloodFillService m_floodFillService = null!;

    [Inject]
    private readonly RuinsToolsService m_toolsService = null!;

    [Inject]
    private readonly RuinsAnimationService m_animationService = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private readonly List<Routine> m_pendingHits = [];

    public required RuinsDroppedReward RuinsDroppedReward { get; init; }
    public RuinsBlockData BlockData { get; private set; } = null!;
    public RuinsBlockPersistence BlockPersistence { get; private set; } = null!;

    /// <summary>Negative once its column has slid out.</summary>
    public int ColumnIndex { get; private set; }

    /// <summary>0 is the top.</summary>
    public int LineIndex { get; private set; }

    /// <summary>The line, and then the column.</summary>
    public Int2 Position => new(LineIndex, ColumnIndex);

    public int Health => BlockPersistence.Health;
    public bool IsEmpty => Health <= 0 && !BlockData.IsIndestructible;

    /// <summary>It stands, and a hit would hurt it.</summary>
    public bool IsAffectable => Health > 0 && !BlockData.IsIndestructible;

    /// <summary>The player can see it, but has not dug it out. A slide would take it away.</summary>
    public bool HoldsVisibleFind => BlockData.HasReward && IsAffectable && IsInteractable;

    public bool IsToolBlock => BlockData.Type == RuinsBlockType.TOOL_BLOCKS;
    public bool IsInteractable => BlockPersistence.IsInteractable;
    public bool ShouldExplode => BlockPersistence.ShouldExplode;

    private bool IsEntrance => BlockData.Id == INTERACTABLE_BLOCK_ID;
    private bool IsInWorkingArea => ColumnIndex <= RuinsGridService.LAST_INTERACTABLE_COLUMN_INDEX;

    public void SetLineIndex(int line)
    {
        LineIndex = line;
        Node.Name = $"Line{line}";
        Node.LocalPosition = Node.LocalPosition with { Y = -line * HEIGHT };
        SortByLine();
        RuinsDroppedReward.SetRuinsBlock(this);
    }

    public void SetColumnIndex(int index)
    {
        ColumnIndex = index;
        if (index >= 0)
            return;
        m_pendingHits.ForEach(hit => hit.Stop());
        m_pendingHits.Clear();
    }

    public void SetBlock(int columnIndex, RuinsBlockPersistence persistence)
    {
        (ColumnIndex, BlockPersistence) = (columnIndex, persistence);
        BlockData = m_manager.GetBlockDataById(persistence.DataId) ?? BecomeEmpty();
        persistence.SetInteractable(IsEntrance || IsInteractable);
        m_persistence.IsDirty = true;
        UpdateView();
        m_shadowFade?.Complete();
        TryDropReward();
        SetSelected(false);
        m_glint.Enabled = false; // Until the torchlight has looked at it.
        // Those of a blast that the game's end has cut short.
        foreach (var kind in persistence.PendingHits)
            AwaitHit(m_toolsService.GetTool(kind)!, DELAY_BETWEEN_EXPLOSIONS);
    }

    /// <summary>Spreads the light from an entrance, or from a cell that is open: the table may have changed since the save.</summary>
    public void CheckInteractableBlocks()
    {
        if (IsEntrance || (IsEmpty && IsInteractable))
            m_floodFillService.TryFloodFill(this);
    }

    public void SetInteractable()
    {
        if (IsInteractable)
            return;
        foreach (var neighbor in GetNeighborBlocks())
            neighbor.SetMask(true);
        BlockPersistence.SetInteractable(true);
        m_persistence.IsDirty = true;
        TryDropReward();
        UpdateView();
    }

    /// <summary>The hit lands later the further this block is from the origin.</summary>
    public void ApplyDamage(RuinsTool tool, RuinsBlock originBlock)
    {
        if (!IsAffectable)
            return;
        BlockPersistence.PendingHits.Add(KindOf(tool));
        m_persistence.IsDirty = true;
        AwaitHit(tool, CalculateDistanceTo(originBlock) * DELAY_BETWEEN_EXPLOSIONS);
    }

    public void CheckExplodingBlock()
    {
        if (ShouldExplode)
            TryExplodeBlock();
    }

    public void TryExplodeBlock()
    {
        if (!IsInWorkingArea)
            return;
        BlockPersistence.SetShouldExplode(false);
        m_persistence.IsDirty = true;
        var blast = m_toolsService.GetTool(TOOL_BLOCK_DAMAGE_TYPE)!;
        foreach (var block in blast.GetAffectedArea(this))
            block.ApplyDamage(blast, this);
    }

    public bool CanDropReward() =>
        BlockData.HasReward && IsEmpty && IsInteractable && !BlockPersistence.HasCollectedReward;

    public void TryDropReward()
    {
        if (CanDropReward())
            RuinsDroppedReward.DropReward();
        else
            RuinsDroppedReward.Disable();
    }

    public void TryCollectReward() => RuinsDroppedReward.TryCollectReward();

    public int CalculateDistanceTo(RuinsBlock block) =>
        Math.Abs(LineIndex - block.LineIndex) + Math.Abs(ColumnIndex - block.ColumnIndex);

    public bool HasInteractableNeighbor() => GetNeighborBlocks().Exists(neighbor => neighbor.IsInteractable);

    /// <summary>Beyond the working area, the block on the right does not count.</summary>
    public List<RuinsBlock> GetNeighborBlocks()
    {
        RuinsBlock?[] around = [Beside(0, -1), IsInWorkingArea ? Beside(0, 1) : null, Beside(-1, 0), Beside(1, 0)];
        // While a new column is being filled, its lower blocks have no state yet.
        return [.. around.OfType<RuinsBlock>().Where(neighbor => neighbor.BlockPersistence is not null)];

        RuinsBlock? Beside(int lines, int columns) =>
            m_gridService.GetColumnByProperty(ColumnIndex + columns)?.Blocks.ElementAtOrDefault(LineIndex + lines);
    }

    /// <summary>A swipe collects every item that it passes over.</summary>
    public void OnDrag(PointerEvent pointer)
    {
        foreach (var find in Pointer.ComponentsAt<RuinsDroppedReward>(pointer.Position))
            find.TryCollectReward();
    }

    /// <summary>Both rock and a find that still lies in its block look as if a click could take something.</summary>
    public void OnPointerClick(PointerEvent pointer)
    {
        if (BlockData.IsIndestructible)
            m_announcer.RefuseInRuins(SingleBlockDamageTool.PICKAXE_INDESTRUCTIBLE_BLOCK_TEXT);
        else if (BlockData.HasReward && IsAffectable)
            m_announcer.RefuseInRuins("greyed.buried");
    }

    private RuinsBlockData BecomeEmpty()
    {
        var empty = m_manager.EmptyBlockData!;
        BlockPersistence.SetSavedData(empty.Id, empty.Key, 0, hasCollectedReward: false, BlockPersistence.Variation);
        return empty;
    }

    /// <summary>Not its kind of damage, which an explosive block's blast shares with the keg.</summary>
    private DamageType KindOf(RuinsTool tool) => m_toolsService.MiningTools.First(kind => kind.Value == tool).Key;

    private void AwaitHit(RuinsTool tool, float seconds)
    {
        m_pendingHits.RemoveAll(hit => hit.IsDone);
        m_pendingHits.Add(Coroutiner.WaitForSeconds(() => TakeHit(tool), seconds));
    }

    private void TakeHit(RuinsTool tool)
    {
        // Ruins that are closed and opened again meanwhile await it twice.
        if (!BlockPersistence.PendingHits.Remove(KindOf(tool)))
            return;
        m_persistence.IsDirty = true;
        // Another hit may have broken it while this one was on its way.
        if (!IsAffectable)
            return;
        BlockPersistence.ApplyDamage(tool.Damage);
        if (IsToolBlock)
            m_animationService.DoDestroyBlockAnimation(this);
        else
            m_animationService.PlayTileAnimation(this);
        Flinch();
        if (IsEmpty)
            DestroyBlock(tool.DamageType);
        UpdateView();
    }

    private void DestroyBlock(DamageType damageType)
    {
        TryDropReward();
        if (IsToolBlock)
        {
            BlockPersistence.SetShouldExplode(true);
            SetInteractable();
            TryExplodeBlock();
        }
        m_floodFillService.TryFloodFill(this);
        m_signalBus.Fire(
            new OnRuinsBlockDestroyedSignal(
                $"{damageType}",
                $"{BlockData.Type}",
                m_persistence.LastFloorKey,
                m_persistence.RuinsProgress
            )
        );
    }
}
