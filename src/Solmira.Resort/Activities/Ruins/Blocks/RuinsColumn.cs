/*
 * Moves a stack of blocks through the grid as one unit. Init numbers the blocks, and has to come
 * before SetColumn binds them to saved state. A slide first adds its tweens through AnimateToLeft,
 * and OnCompleteMovement then lowers the index; at -1 the column has left, and its remaining finds
 * are collected. A later SetColumn gives it a new index, full opacity and new contents.
 */
namespace Solmira.Resort.Activities.Ruins.Blocks;

/// <summary>Six blocks that slide together. The column that leaves on the left comes back on the right.</summary>
internal sealed class RuinsColumn(RuinsBlock[] blocks, CanvasGroup fade) : Component
{
    /// <summary>0 is the leftmost.</summary>
    public int Index { get; private set; }

    /// <summary>The top one first.</summary>
    public IReadOnlyList<RuinsBlock> Blocks => blocks;

    public static Node Template()
    {
        Node[] cells = [.. Enumerable.Range(0, RuinsGridService.GRID_HEIGHT).Select(_ => RuinsBlock.Template())];
        var fade = new CanvasGroup();
        return new Node("Column")
            .Add(cells)
            .With(fade, new RuinsColumn(Array.ConvertAll(cells, cell => cell.Get<RuinsBlock>()), fade))
            .InRuins();
    }

    /// <summary>
    /// Meant to run once per column, because SetLineIndex raises the sorting orders on each call.
    /// It also gives each dropped reward its block, which SetBlock relies on.
    /// </summary>
    public void Init()
    {
        foreach (var (line, block) in blocks.Index())
            block.SetLineIndex(line);
    }

    public void SetColumn(RuinsColumnPersistence columnPersistence, int index)
    {
        (Index, fade.Alpha) = (index, 1);
        foreach (var (block, saved) in blocks.Zip(columnPersistence.BlocksPersistence))
            block.SetBlock(index, saved);
        // A block's shadow depends on the one below it, which was still the old one.
        Array.ForEach(blocks, block => block.UpdateView());
        UpdatePosition();
    }

    public void AnimateToLeft(Sequence sequence)
    {
        const float SECONDS = RuinsMovementService.ANIMATION_DURATION;
        sequence.Join(Node.TweenLocalPosition(CalculatePosition(Index - 1), SECONDS).Ease(Ease.Linear));
        // The leftmost column is the one leaving; it is gone after 70% of the slide.
        if (Index == 0)
            sequence.Join(fade.TweenAlpha(0, SECONDS * 0.7f));
    }

    public void OnCompleteMovement()
    {
        // Finds are collected before the blocks receive the negative index, which stops their
        // pending hits.
        DecreaseIndex();
        Array.ForEach(blocks, block => block.SetColumnIndex(Index));
    }

    public void DecreaseIndex()
    {
        if (--Index < 0)
            TryCollectRewards();
    }

    public void CheckExplodingBlocks() => Array.ForEach(blocks, block => block.CheckExplodingBlock());

    public void TryCollectRewards() => Array.ForEach(blocks, block => block.TryCollectReward());

    public void UpdatePosition() => Node.LocalPosition = CalculatePosition(Index);

    /// <summary>
    /// Changes X alone: index 3 lies at 5.04, and index -1 at -1.68, one width left of the grid.
    /// </summary>
    public Vector2 CalculatePosition(int index) => Node.LocalPosition with { X = index * RuinsBlock.WIDTH };

    /// <summary>
    /// Swaps the array entry alone; the block's line index and its node's parent stay as they are.
    /// </summary>
    public void SetBlockAtLine(int line, RuinsBlock ruinsBlock) => blocks[line] = ruinsBlock;

    public void SetBlocksState(bool state) => Array.ForEach(blocks, block => block.Node.SetActive(state));
}
