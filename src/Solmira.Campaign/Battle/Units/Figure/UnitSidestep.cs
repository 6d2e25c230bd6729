namespace Solmira.Campaign.Battle.Units.Figure;

/// <summary>
/// A fighter straight behind a giant is seen a little further back and to the side, and one before it further in front,
/// clear of its bar, so that it can be told who they are. Only what is seen moves: shots still fly between the same
/// points, and so every fight goes on as it would.
/// </summary>
internal sealed class UnitSidestep(Node points) : Component
{
    private const float SECONDS = 0.25f;
    private const float ROW = BattleSpace.CELL_DISTANCE * 0.866f;
    private const float SHARE_IN_FRONT = 0.6f;
    private const float SHARE_IN_A_CROWD = 0.35f;
    private static readonly Vector2 s_farthest = BattleSpace.Pixels(20, 30);

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    private Vector2 m_wanted;

    private BattleUnit Unit => field ??= Node.FindInParents<BattleUnit>()!;

    protected override void OnFixedUpdate()
    {
        m_wanted = Vector2.Zero;
        if (Unit.BattleUnitView.IsGiant)
            return;
        foreach (var other in m_unitManager.AllUnits)
            if (other.BattleUnitView.IsGiant && other.IsAlive)
                m_wanted += StepFrom(Unit.Node.Position - other.Node.Position);
        if (m_wanted.Y > 0 && HasSomebodyBehind())
            m_wanted.Y *= SHARE_IN_A_CROWD;
    }

    protected override void OnLateUpdate()
    {
        if (Node.LocalPosition == m_wanted)
            return;
        Node.LocalPosition = MathX.MoveTowards(
            Node.LocalPosition,
            m_wanted,
            s_farthest.Length() / SECONDS * Time.Delta
        );
        points.LocalPosition = -Node.LocalPosition;
    }

    /// <summary>Whose bar would then lie across its face.</summary>
    private bool HasSomebodyBehind()
    {
        foreach (var other in m_unitManager.AllUnits)
        {
            var way = other.Node.Position - Unit.Node.Position;
            if (other.IsAlive && way.Y > ROW / 2 && way.Y < 1.5f * ROW && MathF.Abs(way.X) < BattleSpace.CELL_DISTANCE)
                return true;
        }
        return false;
    }

    /// <summary>Farthest in the next rows, and nothing in the giant's own, two rows away or a cell to its side.</summary>
    private static Vector2 StepFrom(Vector2 way)
    {
        var (aside, behind) = (way.X / BattleSpace.CELL_DISTANCE, way.Y / ROW);
        var share = MathX.Clamp01(1 - MathF.Abs(MathF.Abs(behind) - 1)) * MathX.Clamp01(2 - 2 * MathF.Abs(aside));
        return s_farthest * new Vector2(Math.Clamp(2 * aside, -1, 1), behind > 0 ? 1 : -SHARE_IN_FRONT) * share;
    }
}
