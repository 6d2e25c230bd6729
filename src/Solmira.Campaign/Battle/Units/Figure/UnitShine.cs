namespace Solmira.Campaign.Battle.Units.Figure;

/// <summary>Lets one of the player's fighters shine through a giant who stands before it.</summary>
internal sealed class UnitShine(Skeleton figure, Echo echo) : Component
{
    private const float STRENGTH = 0.6f;
    private const float SECONDS = 0.15f;

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    private float m_strength;

    private BattleUnit Unit => field ??= Node.FindInParents<BattleUnit>()!;

    protected override void OnLateUpdate()
    {
        var giant = Unit is { UnitType: BattleUnitType.Ally, IsAlive: true } ? FindGiantBefore() : null;
        m_strength = MathX.MoveTowards(m_strength, giant is null ? 0 : STRENGTH, STRENGTH / SECONDS * Time.Delta);
        echo.Enabled = m_strength > 0;
        if (m_strength > 0)
            echo.Look = figure.OwnLook with { Opacity = m_strength };
        if (giant is not null)
            echo.SortingOrder = giant.BattleUnitView.MeshRenderer.SortingOrder + 1;
    }

    private BattleUnit? FindGiantBefore()
    {
        var place = Unit.Node.Position;
        foreach (var unit in m_unitManager.AllUnits)
            if (
                unit.BattleUnitView.IsGiant
                && unit.IsAlive
                && unit.Node.Position.Y < place.Y
                && unit.BattleUnitView.MeshRenderer.Bounds.Contains(place)
            )
                return unit;
        return null;
    }
}
