using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>Heals, up to the unit's maximum. An instant heal also cures poison.</summary>
internal sealed class CurrentHealthModifierBattleEffect(EffectCast cast) : StatsModifierBattleEffect(cast, Stats.Health)
{
    public override void RemoveEffect() => RemoveVFX();

    protected override void ApplyEffect()
    {
        if (Defender.IsProcessingDeath || Defender.IsDead)
            return;

        var rawHeal = GetValue(0);
        ShowVFX(Defender, CurrentValue < Defender.GetCurrentStat(Stats.MaxHealth) ? rawHeal : 0);
        if (
            Data.Duration == 0
            && Defender.EffectsController.TryGetActiveEffect(typeof(PoisonBattleEffect)) is { } poison
        )
            Defender.EffectsController.FinishEffect(poison);

        var maxHealth = Defender.GetCurrentStat(Stats.MaxHealth);
        var missing = maxHealth - CurrentValue;
        var finalHeal = rawHeal > missing ? Math.Max(0, Math.Min(missing, maxHealth)) : rawHeal;
        Defender.AddCurrentStats(Stats.Health, finalHeal);
        Defender.GetHealthBar().SetCurrentValue(CurrentValue, true);
        new EffectStatistics(Attacker, Defender).UpdateUnitHealStatistic(EffectContext, rawHeal, finalHeal);
    }
}
