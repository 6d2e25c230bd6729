using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>Takes all of the defender's health, whatever protects it.</summary>
internal sealed class InstantKillBattleEffect(EffectCast cast) : DamageBattleEffect(cast)
{
    protected override void ApplyEffect()
    {
        ShowVFX(Defender, 0);
        var health = Math.Max(0, Defender.GetCurrentStat(Stats.Health));
        Defender.DecreaseCurrentStats(Stats.Health, health);
        new EffectStatistics(Attacker, Defender).UpdateUnitDamageStatistics(new Hit(health, health));
    }
}
