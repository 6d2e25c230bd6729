using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>Moves the ceiling of the unit's health. Raising it heals nothing.</summary>
internal sealed class MaxHealthModifierBattleEffect(EffectCast cast) : StatsModifierBattleEffect(cast, Stats.MaxHealth)
{
    protected override void ApplyEffect()
    {
        base.ApplyEffect();
        Cap(Stats.Health);
        Defender.GetHealthBar().SetMaxValue(CurrentValue, true);
        Defender.RefreshBars();
    }
}
