using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>Changes how much energy the unit's ultimate takes.</summary>
internal sealed class UltimateEnergyModifierBattleEffect(EffectCast cast)
    : StatsModifierBattleEffect(cast, Stats.UltimateEnergy)
{
    protected override void ApplyEffect()
    {
        base.ApplyEffect();
        Cap(Stats.Energy);
        Defender.GetEnergyBar().MaxValue = CurrentValue;
    }
}
