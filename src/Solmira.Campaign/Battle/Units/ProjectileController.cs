using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Effects.Projectiles;

namespace Solmira.Campaign.Battle.Units;

/// <summary>Sends a unit's projectiles off from its launch points.</summary>
internal sealed class ProjectileController : Component
{
    [Inject]
    private readonly ProjectilePool m_pool = null!;

    internal required Node[] m_basicAttackLaunchPositions;
    internal required Node[] m_specialSkillLaunchPositions;
    internal required Node[] m_ultimateSkillLaunchPositions;

    /// <summary>The last point of a context serves all further indexes.</summary>
    public Node GetLaunchPosition(BattleEffectContext context, int index)
    {
        var points = context switch
        {
            BattleEffectContext.BasicAttack => m_basicAttackLaunchPositions,
            BattleEffectContext.SpecialAttack => m_specialSkillLaunchPositions,
            BattleEffectContext.UltimateAttack => m_ultimateSkillLaunchPositions,
            _ => null,
        };
        return points?[Math.Min(index, points.Length - 1)] ?? m_ultimateSkillLaunchPositions[0];
    }

    public Projectile CreateProjectile(
        Func<Node> projectile,
        Node target,
        Node targetNodeTransform,
        bool isVisible,
        int unitIndex,
        BattleEffectContext context,
        Action? onHitTarget,
        Action<float>? onHitAlongTheWay = null
    )
    {
        var shot = m_pool.Take(projectile, GetLaunchPosition(context, unitIndex).Position);
        shot.ProjectileContainer.SetActive(isVisible);
        shot.Launch(target, targetNodeTransform, onHitTarget, onHitAlongTheWay);
        return shot;
    }
}
