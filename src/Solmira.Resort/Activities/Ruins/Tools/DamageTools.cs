using Solmira.Resort.Activities.Ruins.Blocks;

namespace Solmira.Resort.Activities.Ruins.Tools;

/// <summary>The pickaxe.</summary>
internal sealed class SingleBlockDamageTool : RuinsTool
{
    public const string PICKAXE_INDESTRUCTIBLE_BLOCK_TEXT = "floating_text.try_pickaxe_on_indestructible_block";

    private const int PICKAXE_DAMAGE = 1;
    private const string PICKAXE_EMPTY_BLOCK_TEXT = "floating_text.try_pickaxe_on_empty_block";

    public override ItemID ItemID => ItemID.Pickaxe;
    public override DamageType DamageType => DamageType.SingleBlock;
    public override int Damage => PICKAXE_DAMAGE;

    public override List<RuinsBlock> GetAffectedArea(RuinsBlock block) => [block];

    protected override string? FindRefusal(RuinsBlock? block) =>
        block switch
        {
            null or { IsInteractable: false } => TOOL_PUT_BLOCK_ON_NOT_INTERACTABLE,
            { IsEmpty: true } => PICKAXE_EMPTY_BLOCK_TEXT,
            { BlockData.IsIndestructible: true } => PICKAXE_INDESTRUCTIBLE_BLOCK_TEXT,
            _ => null,
        };
}

/// <summary>Dynamite: it blasts up and down its column, as far as the first block that it cannot break.</summary>
internal sealed class VerticalDamageTool : RuinsTool
{
    private const int VERTICAL_DAMAGE_POWER = 1;

    public override ItemID ItemID => ItemID.Dynamite;
    public override DamageType DamageType => DamageType.Vertical;
    public override int Damage => VERTICAL_DAMAGE_POWER;

    public override List<RuinsBlock> GetAffectedArea(RuinsBlock block) =>
        [.. GetAffectedLineAbove(block), .. GetAffectedLineBelow(block)];

    public IEnumerable<RuinsBlock> GetAffectedLineAbove(RuinsBlock block) => Run(block, s_up);

    public IEnumerable<RuinsBlock> GetAffectedLineBelow(RuinsBlock block) => Run(block, s_down);

    private IEnumerable<RuinsBlock> Run(RuinsBlock from, Int2 step)
    {
        for (var block = Beside(from, step); block is not null; block = Beside(block, step))
        {
            if (block.IsAffectable)
                yield return block;
            if (!Passes(block))
                break;
        }
    }
}

/// <summary>The powder keg: it hits the four neighbours, and the corners that it can get at past one of them.</summary>
internal class AreaDamageTool : RuinsTool
{
    private const int AREA_DAMAGE_POWER = 2;

    public override ItemID ItemID => ItemID.Tnt;
    public override DamageType DamageType => DamageType.Area;
    public override int Damage => AREA_DAMAGE_POWER;

    public override List<RuinsBlock> GetAffectedArea(RuinsBlock block) =>
        [.. GetCrossArea(block), .. GetDiagonalArea(block)];

    private List<RuinsBlock> GetCrossArea(RuinsBlock block) => AffectableAt(block, [s_right, s_left, s_down, s_up]);

    private List<RuinsBlock> GetDiagonalArea(RuinsBlock block) =>
        AffectableAt(
            block,
            from vertical in new[] { s_up, s_down }
            from horizontal in new[] { s_left, s_right }
            where Passes(Beside(block, vertical)) || Passes(Beside(block, horizontal))
            select vertical + horizontal
        );
}

/// <summary>The blast of an explosive block: weaker than the keg's, but it reaches two cells far.</summary>
internal sealed class CrossDamageTool : AreaDamageTool
{
    private const int CROSS_AREA_POWER = 1;

    public override int Damage => CROSS_AREA_POWER;

    public override List<RuinsBlock> GetAffectedArea(RuinsBlock block) =>
        [.. base.GetAffectedArea(block), .. GetAdicionalArea(block)];

    protected override string? FindRefusal(RuinsBlock? block) => null;

    private List<RuinsBlock> GetAdicionalArea(RuinsBlock block) =>
        AffectableAt(
            block,
            new[] { s_up, s_right, s_left, s_down }.Where(step => Passes(Beside(block, step))).Select(step => step * 2)
        );
}
