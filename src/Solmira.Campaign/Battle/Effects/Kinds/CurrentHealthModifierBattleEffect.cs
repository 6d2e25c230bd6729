using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>Heals, up to the unit's maximum. An instant heal also cures poison.</summary>
internal sealed class CurrentHealthModifierBattleEffect(EffectCast cast) : StatsModifierBattleEffect(cast, Stats.Health)
{
    /// <summary>The share of health from which the bar looks full, so that a number would only puzzle.</summary>
    private const float LOOKS_FULL = 0.99f;

    public override void RemoveEffect() => RemoveVFX();

    protected override void ApplyEffect()
    {
        if (Defender.IsProcessingDeath || Defender.IsDead)
            return;

        var rawHeal = GetValue(0);
        var maxHealth = Defender.GetCurrentStat(Stats.MaxHealth);
        ShowVFX(Defender, CurrentValue < maxHealth * LOOKS_FULL ? rawHeal : 0);
        if (
            Data.Duration == 0
            && Defender.EffectsController.TryGetActiveEffect(typeof(PoisonBattleEffect)) is { } poison
        )
            Defender.EffectsController.FinishEffect(poison);

        var missing = maxHealth - CurrentValue;
        var finalHeal = rawHeal > missing ? Math.Max(0, Math.Min(missing, maxHealth)) : rawHeal;
        Defender.AddCurrentStats(Stats.Health, finalHeal);
        Defender.GetHealthBar().SetCurrentValue(CurrentValue, true);
        new EffectStatistics(Attacker, Defender).UpdateUnitHealStatistic(EffectContext, rawHeal, finalHeal);
    }
}
