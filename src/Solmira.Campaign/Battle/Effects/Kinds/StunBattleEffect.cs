using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>Stops a unit for as long as it lasts, and drains the record's value from its energy.</summary>
internal sealed class StunBattleEffect(EffectCast cast) : BaseBattleEffect(cast)
{
    public override Stats AffectedStatsType => Stats.Energy;

    public override void RemoveEffect()
    {
        Defender.Conditions.Remove(UnitConditions.Stunned);
        base.RemoveEffect();
    }

    protected override void ApplyEffect()
    {
        ShowVFX(Defender, 0);
        Defender.Conditions.Add(UnitConditions.Stunned);
        Defender.DecreaseCurrentStats(Stats.Energy, GetValue(0));
    }
}
