namespace Solmira.Engine.Animation;

/// <summary>Keeps its node on a named point or a bone of a skeleton, as an anchor for projectiles and particles.</summary>
public sealed class PointFollower(Skeleton skeleton, string point) : Component
{
    protected override void OnEnable() => Follow();

    protected internal override void OnLateUpdate() => Follow();

    private void Follow()
    {
        if (skeleton is { IsDestroyed: false, Rig: not null })
            Node.Position = skeleton.GetPoint(point);
    }
}
