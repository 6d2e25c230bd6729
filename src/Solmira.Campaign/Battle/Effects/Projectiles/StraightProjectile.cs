namespace Solmira.Campaign.Battle.Effects.Projectiles;

/// <summary>Flies straight, follows a target that moves, and reports how far it has come.</summary>
internal sealed class StraightProjectile(ProjectileParts parts) : Projectile(parts)
{
    /// <summary>If above 0, it arrives when its timeline has played for so long.</summary>
    internal float m_overrideProjectileDuration = 0;

    public float GetDuration() =>
        m_overrideProjectileDuration > 0 ? m_overrideProjectileDuration : PlayableDirector.Duration;

    public double GetProgression() => PlayableDirector.Time / GetDuration();

    public override void Move()
    {
        var hasArrived = GetProgression() >= 1 || !PlayableDirector.IsValid;
        HitAlongTheWay?.Invoke(hasArrived ? 1 : (float)GetProgression());
        if (hasArrived)
            OnHit();
    }
}
