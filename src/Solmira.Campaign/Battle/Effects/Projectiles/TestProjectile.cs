namespace Solmira.Campaign.Battle.Effects.Projectiles;

/// <summary>Heads straight for a target, for trying out a projectile's looks. Nothing calls this yet.</summary>
internal sealed class TestProjectile : Component
{
    private Node? m_target;

    /// <summary>World units a second.</summary>
    public float Speed { get; init; } = 25;

    public void SetTarget(Node target) => m_target = target;

    protected override void OnUpdate()
    {
        if (m_target.Exists())
            Node.Position = MathX.MoveTowards(Node.Position, m_target.Position, Speed * Time.Delta);
    }
}
