using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Projectiles;

/// <summary>A ballistic shot that needs no timeline and acts where it is placed. Nothing calls this yet.</summary>
internal sealed class CurvedPathProjectile : Component
{
    private readonly List<Collider> m_colliders = [];
    private Vector2 m_start;
    private Vector2 m_direction;
    private Node? m_target;
    private Node? m_launcher;
    private float m_flightTime;
    private float m_elapsed;

    public required float Speed { get; init; }
    public required float ProjectileLifetime { get; init; }
    public float Gravity { get; init; } = 9.81f;
    public float Damage { get; private set; }

    public void Launch(Vector2 origin, Node target, BattleUnit launcher)
    {
        (m_target, m_launcher) = (target, launcher.Node);
        Damage = launcher.GetCurrentStat(Stats.Attack);
        Node.Position = origin;
        SetTargetPosition(target.Position);
    }

    public void SetTargetPosition(Vector2 point)
    {
        var way = point - m_start;
        m_direction = way.Normalized();

        // A throw is at the target's height twice. The flight lasts until the second time, on the way down.
        var root = MathF.Sqrt(MathF.Max(0, Speed * Speed - 2 * Gravity * way.Y));
        m_flightTime = (Speed + root) / Gravity;
    }

    protected override void OnCreate() => m_start = Node.Position;

    protected override void OnUpdate()
    {
        var t = m_elapsed += Time.Delta;
        if (t <= m_flightTime)
            Node.Position = m_start + m_direction * Speed * t + Vector2.UnitY * Gravity * (t - t * t / 2);
        if (m_target is { IsDestroyed: true } || t >= ProjectileLifetime || TouchesUnit())
            Node.Destroy();
    }

    private bool TouchesUnit()
    {
        m_colliders.Clear();
        Node.Scene!.Root.Collect(m_colliders);
        foreach (var collider in m_colliders)
            if (
                collider.Node.Tag == BattleUnit.TAG
                && !collider.Node.IsWithin(m_launcher!)
                && collider.Contains(Node.Position)
            )
                return true;
        return false;
    }
}
