namespace Solmira.Game.Battle.Effects.Kinds;

/// <summary>Takes the attacker to the other half of the board. No effect reaches it while it is in the air.</summary>
internal sealed class LeapBattleEffect(EffectCast cast) : BaseBattleEffect(cast)
{
    public override Stats AffectedStatsType => Stats.None;
    public override bool NeedsAttacker => true;

    protected override void ApplyEffect()
    {
        var leap = new TargetStrategyLeap();
        if (!Services.Navigation.TrySetUnitTargetStrategy(Caster, leap))
            return;
        Caster.Conditions.Add(UnitConditions.ImmuneToEffects);
        leap.StrategyComplete.Then(_ => Land());
    }

    private void Land()
    {
        Caster.Conditions.Remove(UnitConditions.ImmuneToEffects);
        ExecuteSkillChainEffect(Defender, "after");
    }
}
