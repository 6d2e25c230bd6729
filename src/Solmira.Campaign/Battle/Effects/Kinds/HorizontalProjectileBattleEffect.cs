using Solmira.Campaign.Battle.Grid;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>A shot through the attacker's whole row, the way it faces, to the edge of the board.</summary>
internal class HorizontalPiercingProjectileBattleEffect(EffectCast cast) : PiercingAttackBattleEffect(cast)
{
    protected sealed override bool ForceHitTarget => false;

    protected sealed override BattleGridNode? GetDestination(BattleGridNode origin)
    {
        var column = Caster.AnimationController.IsFacingToRight ? Services.Grid.Width - 1 : 0;
        return Services.Grid.FindNode(new Int2(column, origin.Index.Y));
    }
}

/// <summary>A shot along the attacker's row that stops at the first unit that it damages.</summary>
internal sealed class HorizontalProjectileBattleEffect(EffectCast cast) : HorizontalPiercingProjectileBattleEffect(cast)
{
    protected override void TryHitUnitInCurrentNode()
    {
        if (HitNumber == 0)
            base.TryHitUnitInCurrentNode();
        if (HitNumber > 0)
            ProjectileObject.Destroy();
    }
}
