/*
 * Labels a block with the fact that the current debug mode selects. OnUpdate compares light,
 * column and mode with what it last drew, and rewrites the label when one differs. The mode lives
 * in a Switch held by the current Runtime, so one assignment to DebugMode reaches the blocks that
 * share it.
 */
namespace Solmira.Resort.Activities.Ruins.Blocks;

internal enum RuinsDebugMode
{
    NONE,
    COORDINATES,
    HEALTH,
    ID,
    HAS_REWARDS,
    KEY,
    FLOOR,
}

/// <summary>Writes a fact about its block on it, for whoever designs floors.</summary>
internal sealed class RuinsDebugBlock(RuinsBlock block) : Component
{
    private (bool IsInteractable, int ColumnIndex, RuinsDebugMode Mode) m_shown;
    private Label? m_label;

    public static RuinsDebugMode DebugMode
    {
        get => Runtime.Current.Get<Switch>().Mode;
        set => Runtime.Current.Get<Switch>().Mode = value;
    }

    public string Text => m_label?.Text ?? "";

    protected override void OnUpdate()
    {
        var state = (block.IsInteractable, block.ColumnIndex, DebugMode);
        // No label is made until a mode is chosen. Once there is one, returning to NONE passes
        // this check and blanks the text.
        if (state == m_shown || (m_label is null && DebugMode == RuinsDebugMode.NONE))
            return;
        m_shown = state;
        m_label ??= CreateLabel();
        m_label.Color = block.IsInteractable ? new Color(0, 1, 0, 1) : new Color(0.5f, 0.5f, 0.5f, 1);
        m_label.Text = Describe();
    }

    private string Describe() =>
        DebugMode switch
        {
            RuinsDebugMode.COORDINATES => $"({block.LineIndex},{block.ColumnIndex})",
            RuinsDebugMode.HEALTH => $"{block.Health}",
            RuinsDebugMode.ID => $"{block.BlockData.Id}",
            RuinsDebugMode.HAS_REWARDS => $"{block.BlockData.HasReward}",
            RuinsDebugMode.KEY => block.BlockData.Key,
            RuinsDebugMode.FLOOR => block.BlockPersistence.FloorKey,
            _ => "",
        };

    private Label CreateLabel()
    {
        // The label is laid out 168 units wide and scaled by 0.01, which gives the block's width
        // of 1.68.
        var text = Kit.Text(Theme.Small, out var label).InRuins();
        (text.Size, text.LocalScale) = (new Vector2(RuinsBlock.WIDTH * 100), new Vector2(0.01f));
        // Lies above the glint at 5 and below the next line's hollow at 9.
        label.SortingOrder = block.SortingOrder + 8;
        Node.Add(text);
        return label;
    }

    private sealed class Switch
    {
        public RuinsDebugMode Mode { get; set; }
    }
}
