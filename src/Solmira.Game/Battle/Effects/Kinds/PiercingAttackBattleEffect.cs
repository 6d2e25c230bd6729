namespace Solmira.Game.Battle.Effects.Kinds;

/// <summary>
/// A shot that strikes every unit on the line of cells to the defender, each once. The first takes the record's first
/// value, the second the second, and so on.
/// </summary>
internal class PiercingAttackBattleEffect(EffectCast cast) : BasicAttackBattleEffect(cast)
{
    private readonly List<BattleUnit> m_battleUnitHitList = [];
    private BattleGridNode m_destination = null!;
    private Int2 m_originAxial;
    private Int2 m_destinationAxial;
    private int m_nodesTotal;
    private int m_currentLineIndex;

    /// <summary>How many units the shot has damaged.</summary>
    protected int HitNumber { get; private set; }

    protected Projectile ProjectileObject { get; private set; } = null!;

    /// <summary>Whether the defender is struck at the end of the line even if it has walked on.</summary>
    protected virtual bool ForceHitTarget => true;

    public sealed override void TryApplyEffect(int durationEffectHitCount) => ApplyEffect();

    protected sealed override void ApplyEffect()
    {
        if (FindProjectile() is { } projectile)
            ShowProjectile(projectile);
        else
            Log.Error($"The {Data.Type} effect of {Data.Key} needs a projectile");
    }

    protected sealed override void ShowProjectile(Func<Node> projectile)
    {
        if (CellOf(Caster) is not { } origin || GetDestination(origin) is not { } destination)
            return;
        m_destination = destination;
        m_originAxial = HexagonalHelper.SquigglyToAxial(origin.Index);
        m_destinationAxial = HexagonalHelper.SquigglyToAxial(destination.Index);
        m_nodesTotal = origin.GetDistanceToNode(destination) + 1;
        (m_currentLineIndex, HitNumber) = (0, 0);
        m_battleUnitHitList.Clear();

        // The shot flies one cell further, so that it passes each cell at the moment when that is tested.
        var overshoot = Vector2.Normalize(Heading(origin, destination)) * BattleSpace.CELL_DISTANCE;
        var end = new Node("TemporaryPiercingTarget");
        end.SetParent(null);
        end.Position = destination.WorldPosition + overshoot;
        ProjectileObject = Launch(projectile, end, OnHit, OnHitAlongTheWay);
        ProjectileObject.OnDestroyCallback += end.Destroy;
    }

    protected virtual BattleGridNode? GetDestination(BattleGridNode origin) => CellOf(Defender);

    protected virtual void TryHitUnitInNode(BattleGridNode cell)
    {
        var unit =
            cell.NodeUnit ?? cell.ReservedForActor ?? (ForceHitTarget && cell == m_destination ? Defender : null);
        if (unit is null || !CanHit(unit) || m_battleUnitHitList.Contains(unit))
            return;
        m_battleUnitHitList.Add(unit);
        if (unit.Conditions.Has(UnitConditions.ImmuneToEffects))
            return;

        CurrentVFX = null;
        ApplyDamage(Caster, unit, GetValue(HitNumber));
        ExecuteSkillChainEffect(unit, "pierced");
        HitNumber++;
    }

    private static Vector2 Heading(BattleGridNode origin, BattleGridNode destination) =>
        origin == destination
            ? new Vector2(destination.Index.X < 1 ? -1 : 1, 0)
            : destination.WorldPosition - origin.WorldPosition;

    private bool CanHit(BattleUnit unit) => !unit.IsDead && Data.AffectAreaRelativeType.ShouldHit(Caster, unit);

    private void OnHitAlongTheWay(float completion)
    {
        if (completion >= (m_currentLineIndex + 1f) / m_nodesTotal)
            m_currentLineIndex++;
        if (m_currentLineIndex > 0)
            TestLineAt(m_currentLineIndex);
    }

    // A long frame can carry the shot past cells that it had no step to test.
    private void OnHit()
    {
        for (var index = 1; index <= m_nodesTotal; index++)
            TestLineAt(index);
    }

    private void TestLineAt(int index)
    {
        var share = MathX.Clamp01((float)index / m_nodesTotal);
        var line = m_destinationAxial - m_originAxial;
        var axial = HexagonalHelper.AxialRound(m_originAxial.X + line.X * share, m_originAxial.Y + line.Y * share);
        if (Services.Grid.FindNode(HexagonalHelper.AxialToSquiggly(axial)) is { } cell)
            TryHitUnitInNode(cell);
    }
}
