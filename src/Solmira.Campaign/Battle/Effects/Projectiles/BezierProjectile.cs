namespace Solmira.Campaign.Battle.Effects.Projectiles;

/// <summary>Is lobbed in a curve to where its target stood at the launch.</summary>
internal sealed class BezierProjectile(ProjectileParts parts, Node finalPosition) : Projectile(parts)
{
    public override void Move()
    {
        if (PlayableDirector.Time >= PlayableDirector.Duration || !PlayableDirector.IsValid)
            OnHit();
    }

    protected override void SetPlayableProperties(MoveClip flight, Node hitPosition)
    {
        finalPosition.Position = hitPosition.Position;
        base.SetPlayableProperties(flight, finalPosition);
    }
}
