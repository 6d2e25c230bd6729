namespace Solmira.Game.Battle.Effects.Projectiles;

/// <summary>Flies straight, follows a target that moves, and reports how far it has come.</summary>
internal sealed class StraightProjectile(ProjectileParts parts) : Projectile(parts)
{
    /// <summary>If above 0, it arrives when its timeline has played for so long.</summary>
    public float OverrideProjectileDuration { get; init; }

    public float GetDuration() =>
        OverrideProjectileDuration > 0 ? OverrideProjectileDuration : PlayableDirector.Duration;

    public double GetProgression() => PlayableDirector.Time / GetDuration();

    public override void Move()
    {
        var hasArrived = GetProgression() >= 1 || !PlayableDirector.IsValid;
        HitAlongTheWay?.Invoke(hasArrived ? 1 : (float)GetProgression());
        if (hasArrived)
            OnHit();
    }
}
