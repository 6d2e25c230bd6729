using Solmira.Campaign.Battle.Grid.Navigation;

namespace Solmira.Campaign.Battle.Units.Figure;

/// <summary>
/// Units move in fixed steps, which would judder at any other frame rate. This keeps what is seen of a unit between its
/// last two positions, and lifts its body off its shadow during a leap.
/// </summary>
internal sealed class UnitGlide(Node body) : Component
{
    private const float LEAP_HEIGHT = 150 / BattleSpace.PIXELS_PER_UNIT;

    [Inject]
    private readonly BattleGridNavigationService m_navigation = null!;

    private Vector3 m_previous;
    private Vector3 m_latest;

    private BattleUnit Unit => field ??= Node.FindInParents<BattleUnit>()!;

    protected override void OnEnable() => m_previous = m_latest = Sample();

    protected override void OnFixedUpdate() => (m_previous, m_latest) = (m_latest, Sample());

    protected override void OnLateUpdate()
    {
        // A unit that is placed or dragged is where it is put at once.
        var now = Sample();
        if (now != m_latest || !Unit.IsFighting)
            m_previous = m_latest = now;

        var seen = Vector3.Lerp(m_previous, m_latest, Time.FixedProgress);
        Node.LocalPosition = (seen - now).AsVector2();
        body.LocalPosition = new Vector2(0, seen.Z);
    }

    /// <summary>The unit's place on the ground, and its height above it.</summary>
    private Vector3 Sample()
    {
        var leap = m_navigation.GetLeapProgress(Unit);
        return new Vector3(Unit.Node.Position, 4 * leap * (1 - leap) * LEAP_HEIGHT);
    }
}
