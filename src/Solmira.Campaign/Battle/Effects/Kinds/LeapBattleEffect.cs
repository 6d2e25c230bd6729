using Solmira.Campaign.Battle.Grid.Navigation;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>Takes the attacker to the other half of the board. No effect reaches it while it is in the air.</summary>
internal sealed class LeapBattleEffect(EffectCast cast) : BaseBattleEffect(cast)
{
    public override Stats AffectedStatsType => Stats.None;
    public override bool NeedsAttacker => true;

    protected override void ApplyEffect()
    {
        var leap = new TargetStrategyLeap();
        if (Services.Navigation.TrySetUnitTargetStrategy(Caster, leap))
            Caster.StartRoutine(Fly(leap));
    }

    private IEnumerator<Wait> Fly(TargetStrategyLeap leap)
    {
        Caster.Conditions.Add(UnitConditions.ImmuneToEffects);
        while (leap.StrategyComplete is null)
            yield return Wait.Frame;

        // Whoever has died in the air keeps the immunity of the dead.
        if (!IsCasterFighting)
            yield break;
        Caster.Conditions.Remove(UnitConditions.ImmuneToEffects);
        ExecuteSkillChainEffect(Defender, "after");
    }
}
