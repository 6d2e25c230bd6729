namespace Solmira.Game.Battle.Units;

/// <summary>
/// Units move in fixed steps, which would judder at any other frame rate. This keeps its node, and so all that is seen of
/// the unit, between the unit's last two positions.
/// </summary>
internal sealed class UnitGlide : Component
{
    private Vector2 m_previous;
    private Vector2 m_latest;

    private BattleUnit Unit => field ??= Node.FindInParents<BattleUnit>()!;

    protected override void OnEnable() => m_previous = m_latest = Unit.Node.Position;

    protected override void OnFixedUpdate() => (m_previous, m_latest) = (m_latest, Unit.Node.Position);

    protected override void OnLateUpdate()
    {
        // A unit that is placed or dragged is where it is put at once.
        var position = Unit.Node.Position;
        if (position != m_latest || !Unit.IsFighting)
            m_previous = m_latest = position;
        Node.LocalPosition = Vector2.Lerp(m_previous, m_latest, Time.FixedProgress) - position;
    }
}
