using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Projectiles;

/// <summary>Something that flies.</summary>
internal interface IProjectileMovement
{
    /// <summary>Called at every fixed step of the flight.</summary>
    void Move();
}

/// <summary>The pieces of a projectile's template. The timeline holds one flight, of the movable node.</summary>
internal sealed record ProjectileParts(
    TimelinePlayer Timeline,
    Node Movable,
    Node Container,
    Visual Picture,
    ParticleEmitter Trail
);

/// <summary>
/// Carries an effect to its target. A timeline moves it every frame, at the same speed whatever the distance; what it
/// hits is decided at the fixed steps. When its flight is over and its trail has faded, it goes back to the pool.
/// </summary>
internal abstract class Projectile(ProjectileParts parts) : Component, IProjectileMovement
{
    private const float SHORTEST_FLIGHT = 0.001f;

    [Inject]
    private readonly IRound m_round = null!;

    /// <summary>World units a second.</summary>
    internal float m_projectileSpeedMultiplier = 150;

    /// <summary>Whether it flies to the point that it is given for the target's cell, and not to the target itself.</summary>
    internal bool m_useNodeForTarget;

    private Node m_target = null!;
    private Action? m_onHitTarget;

    /// <summary>Raised once, however the flight ends.</summary>
    public event Action? OnDestroyCallback;

    public TimelinePlayer PlayableDirector => parts.Timeline;

    /// <summary>The part that flies and turns; the projectile's own node stays at the launch point.</summary>
    public Node MovableObject => parts.Movable;

    /// <summary>All that is seen of it.</summary>
    public Node ProjectileContainer => parts.Container;

    public bool IsFlying { get; private set; }

    protected Action<float>? HitAlongTheWay { get; private set; }

    public void Launch(Node target, Node targetNodePosition, Action? onHitTarget, Action<float>? onHitAlongTheWay)
    {
        (m_target, m_onHitTarget, HitAlongTheWay) = (target, onHitTarget, onHitAlongTheWay);
        IsFlying = parts.Picture.Enabled = true;
        MovableObject.LocalPosition = Vector2.Zero;
        StartPlayable(m_useNodeForTarget ? targetNodePosition : target);
        parts.Trail.Play();
    }

    public abstract void Move();

    /// <summary>Ends the flight without its arrival.</summary>
    public void Destroy()
    {
        if (!IsFlying)
            return;
        IsFlying = parts.Picture.Enabled = false;
        PlayableDirector.Stop();
        parts.Trail.Stop();

        var callback = OnDestroyCallback;
        (OnDestroyCallback, m_onHitTarget, HitAlongTheWay) = (null, null, null);
        callback?.Invoke();
    }

    protected override void OnFixedUpdate()
    {
        if (!IsFlying)
            Node.SetActive(parts.Trail.IsPlaying && ProjectileContainer.IsActive);
        else if (m_round.IsFighting && m_target.Exists())
            Move();
        else
            Destroy();
    }

    /// <summary>Binds the ends of the timeline's flight.</summary>
    protected virtual void SetPlayableProperties(MoveClip flight, Node hitPosition) =>
        (flight.Start, flight.End) = (Node, hitPosition);

    protected void OnHit()
    {
        // An effect that throws must not be applied again at every step.
        var onHitTarget = m_onHitTarget;
        Destroy();
        onHitTarget?.Invoke();
    }

    private void StartPlayable(Node hitPosition)
    {
        var flight = PlayableDirector.MoveClips[0];
        SetPlayableProperties(flight, hitPosition);

        // A cell's point lies on the ground, and the shot is to pass over it at the height of a blow.
        flight.EndOffset = m_useNodeForTarget ? ProjectileTemplates.FlightHeight : Vector2.Zero;
        var way = hitPosition.Position + flight.EndOffset - Node.Position;
        SetSpeed(way.Length());
        if (flight.FacesForward)
            LookAt(way);
        PlayableDirector.Play();
    }

    private void SetSpeed(float distance) =>
        PlayableDirector.Speed =
            PlayableDirector.Duration * m_projectileSpeedMultiplier / Math.Max(distance, SHORTEST_FLIGHT);

    private void LookAt(Vector2 direction) => MovableObject.Rotation = direction.Angle();
}
