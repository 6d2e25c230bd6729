using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>Leaves one more of the attacker's marks on a unit, until they are consumed or the round ends.</summary>
internal sealed class MarkBattleEffect(EffectCast cast) : BaseBattleEffect(cast)
{
    public override Stats AffectedStatsType => Stats.None;
    public override bool NeedsAttacker => true;

    protected override void ApplyEffect()
    {
        // A projectile may bring the mark after the unit has fallen, and it would hang over the empty cell.
        if (Defender.IsProcessingDeath || Defender.IsDead)
            return;
        Caster.markedTargets.Add(Defender);
        Defender.BattleUnitView.ArcilaMarkViewController.ApplyMark();
    }
}

/// <summary>Deals the record's value once for each of the attacker's marks on a unit, and removes them.</summary>
internal sealed class ConsumeMarkBattleEffect(EffectCast cast) : DamageBattleEffect(cast)
{
    public override bool NeedsAttacker => true;

    protected override void ApplyEffect()
    {
        var marks = Caster.markedTargets.RemoveAll(unit => unit == Defender);
        Hurt(GetValue(0) * marks);
        Defender.BattleUnitView.ArcilaMarkViewController.RemoveAllMarks();
    }
}
