using Solmira.Common.Core.Animation;

namespace Solmira.Campaign.Battle.Effects;

/// <summary>Why an effect runs.</summary>
internal enum BattleEffectContext
{
    BasicAttack,
    SpecialAttack,
    UltimateAttack,
    GridModifier,
    PlayerSkill,
    Tutorial,
}

internal static class BattleEffectContextExtension
{
    /// <summary>The clip that the attacker plays for it; empty where there is no attacker.</summary>
    public static string GetAnimationByEffectContext(this BattleEffectContext context) =>
        context switch
        {
            BattleEffectContext.BasicAttack => UnitClips.BASIC_ATTACK,
            BattleEffectContext.SpecialAttack => UnitClips.SPECIAL_SKILL,
            BattleEffectContext.UltimateAttack => UnitClips.ULTIMATE_SKILL,
            _ => "",
        };
}
