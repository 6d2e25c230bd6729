using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>Grants a shield. Its end takes all shield that is left, wherever that came from.</summary>
internal sealed class ShieldModifierBattleEffect(EffectCast cast) : StatsModifierBattleEffect(cast, Stats.Shield)
{
    public override void RemoveEffect()
    {
        Defender.DecreaseCurrentStats(Stats.Shield, CurrentValue);
        Defender.RefreshShieldBar();
        RemoveVFX();
    }

    protected override void ApplyEffect()
    {
        var shield = GetValue(0);
        ShowVFX(Defender, shield);
        Defender.AddCurrentStats(Stats.Shield, shield);
        Defender.SetShieldBar(shield);
    }
}
