using Solmira.Resort.Activities.Ruins.Blocks;
using Solmira.Resort.UI;

namespace Solmira.Resort.Activities.Ruins.Tools;

[StoredAs("DamageType")]
internal enum DamageType
{
    SingleBlock,
    Vertical,
    Area,
    Cross,
    None,
}

/// <summary>Decides where a tool may be put, and which blocks it hits from there.</summary>
internal abstract class RuinsTool
{
    protected const string TOOL_PUT_BLOCK_ON_NOT_INTERACTABLE = "floating_text.try_tool_on_block_interactable";
    private const string EXPLOSIVE_PUT_BLOCK_ON_NOT_EMPTY = "floating_text.try_tool_on_not_empty_block";
    private const string COLLECT_DROPPED_REWARD = "floating_text.collect_dropped_reward";
    private const string TOOL_PUT_BLOCK_ON_NOWHERE = "floating_text.nothing_to_break";

    // Changes of line and column.
    protected static readonly Int2 s_up = new(-1, 0);
    protected static readonly Int2 s_down = new(1, 0);
    protected static readonly Int2 s_left = new(0, -1);
    protected static readonly Int2 s_right = new(0, 1);

    [Inject]
    private readonly RuinsGridService m_ruinsGridService = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    /// <summary>What a use takes from storage.</summary>
    public abstract ItemID ItemID { get; }

    public abstract DamageType DamageType { get; }
    public abstract int Damage { get; }

    public abstract List<RuinsBlock> GetAffectedArea(RuinsBlock block);

    public bool ValidatePosition(RuinsBlock? block, bool showFloatingText)
    {
        var refusal = FindRefusal(block);
        if (refusal is not null && showFloatingText)
            ShowFloatingText(refusal);
        return refusal is null;
    }

    public void ShowFloatingText(string messageText) => m_announcer.RefuseInRuins(messageText);

    /// <summary>The key of the text that says why not. Unless a tool says otherwise, this is the rule for explosives.</summary>
    protected virtual string? FindRefusal(RuinsBlock? block) =>
        block switch
        {
            null or { IsInteractable: false } => TOOL_PUT_BLOCK_ON_NOT_INTERACTABLE,
            { IsEmpty: false } => EXPLOSIVE_PUT_BLOCK_ON_NOT_EMPTY,
            { RuinsDroppedReward.IsShown: true } => COLLECT_DROPPED_REWARD,
            _ => GetAffectedArea(block).Count == 0 ? TOOL_PUT_BLOCK_ON_NOWHERE : null,
        };

    protected RuinsBlock? Beside(RuinsBlock block, Int2 step) =>
        m_ruinsGridService.GetRuinsBlock(block.Position + step);

    /// <summary>Whether the blast gets past a block: it is dug out, or this blast breaks it.</summary>
    protected bool Passes(RuinsBlock? block) =>
        block is { BlockData.IsIndestructible: false } && block.Health <= Damage;

    protected List<RuinsBlock> AffectableAt(RuinsBlock block, IEnumerable<Int2> steps) =>
        [.. steps.Select(step => Beside(block, step)).OfType<RuinsBlock>().Where(other => other.IsAffectable)];
}
