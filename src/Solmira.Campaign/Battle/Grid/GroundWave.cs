using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Grid;

/// <summary>Lifts the cells in a wave that runs outwards from where a boss has hit the ground. It runs on real time.</summary>
internal sealed class GroundWave : Component
{
    private const float SECONDS = 0.9f;
    private const float HEIGHT = 22;

    /// <summary>The share of the time in which one cell rises and sinks.</summary>
    private const float SWELL = 0.35f;
    private const float REACH = 8 * BattleSpace.CELL_DISTANCE;

    [Inject]
    private readonly BattleGridService m_grid = null!;

    private Vector2 m_middle;
    private float m_progress = 1;

    protected override void OnCreate() =>
        Listen<OnBossLandedSignal>(signal => (m_middle, m_progress) = (signal.Boss.Node.Position, 0));

    protected override void OnLateUpdate()
    {
        if (m_progress >= 1)
            return;
        m_progress = MathF.Min(m_progress + Time.UnscaledDelta / SECONDS, 1);
        foreach (var cell in m_grid.AllNodes)
            cell.Lift = HeightAt(Vector2.Distance(cell.WorldPosition, m_middle) / REACH);
    }

    private float HeightAt(float distance)
    {
        var swell = MathX.Clamp01((m_progress - distance * (1 - SWELL)) / SWELL);
        return HEIGHT * MathX.Clamp01(1 - distance) * MathF.Sin(swell * MathF.PI);
    }
}
