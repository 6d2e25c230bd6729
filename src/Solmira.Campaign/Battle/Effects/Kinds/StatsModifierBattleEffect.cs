using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>Adds to one stat, within limits. When it ends, all that its stacks and ticks have added is taken back.</summary>
internal abstract class StatsModifierBattleEffect(EffectCast cast, Stats stat) : BaseBattleEffect(cast)
{
    private float m_totalAdded;

    public sealed override Stats AffectedStatsType => stat;

    protected virtual float MinClampedValue => float.MinValue;
    protected virtual float MaxClampedValue => float.MaxValue;

    /// <summary>What the latest application has added.</summary>
    protected float EffectValueAdded { get; private set; }

    protected float CurrentValue => Defender.GetCurrentStat(stat);

    public override void RemoveEffect()
    {
        Defender.DecreaseCurrentStats(stat, m_totalAdded);
        base.RemoveEffect();
    }

    protected override void ApplyEffect()
    {
        EffectValueAdded = CalculateReductionValue();
        m_totalAdded += EffectValueAdded;
        Defender.AddCurrentStats(stat, EffectValueAdded);
    }

    /// <summary>Cuts a stat down to this effect's stat, its ceiling.</summary>
    protected void Cap(Stats capped)
    {
        if (CurrentValue < Defender.GetCurrentStat(capped))
            Defender.CurrentStats.SetStats(capped, CurrentValue);
    }

    private float CalculateReductionValue() =>
        Math.Clamp(CurrentValue + GetValue(0), MinClampedValue, MaxClampedValue) - CurrentValue;
}

/// <summary>Modifies a chance or a share, which stays between 0 and 1.</summary>
internal abstract class ShareModifierBattleEffect(EffectCast cast, Stats stat) : StatsModifierBattleEffect(cast, stat)
{
    protected sealed override float MinClampedValue => 0;
    protected sealed override float MaxClampedValue => 1;
}

/// <summary>Modifies a speed, which stays between the limits of two remote settings.</summary>
internal abstract class PaceModifierBattleEffect(EffectCast cast, Stats stat, string minimumKey, string maximumKey)
    : StatsModifierBattleEffect(cast, stat)
{
    protected sealed override float MinClampedValue => Services.Settings.Get("", minimumKey, 0.2f);
    protected sealed override float MaxClampedValue => Services.Settings.Get("", maximumKey, 4f);

    protected override void ApplyEffect()
    {
        base.ApplyEffect();
        ShowVFX(Defender, 0);
    }
}
