using Solmira.Campaign.Battle.Effects.Projectiles;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Effects.Kinds;

/// <summary>
/// A shot that strikes every unit on the line of cells to the defender, each once. The first takes the record's first
/// value, the second the second, and so on.
/// </summary>
internal class PiercingAttackBattleEffect(EffectCast cast) : BasicAttackBattleEffect(cast)
{
    private readonly List<BattleUnit> m_battleUnitHitList = [];
    private BattleGridNode m_destination = null!;
    private BattleGridNode? m_currentBattleGridNode;
    private int m_currentLineIndex;

    /// <summary>How many units the shot has damaged.</summary>
    protected int HitNumber { get; private set; }

    protected Projectile ProjectileObject { get; private set; } = null!;

    /// <summary>Whether the defender is struck at the end of the line even if it has walked on.</summary>
    protected virtual bool ForceHitTarget => true;

    private Int2 ProjectileOriginAxial { get; set; }
    private Int2 ProjectileDestinationAxial { get; set; }

    /// <summary>The cells of the line, with both of its ends.</summary>
    private int NodesTotal { get; set; }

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
        ProjectileOriginAxial = HexagonalHelper.SquigglyToAxial(origin.Index);
        ProjectileDestinationAxial = HexagonalHelper.SquigglyToAxial(destination.Index);
        NodesTotal = origin.GetDistanceToNode(destination) + 1;
        (m_currentLineIndex, HitNumber, m_currentBattleGridNode) = (0, 0, null);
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

    protected virtual void TryHitUnitInCurrentNode()
    {
        if (m_currentBattleGridNode is not { } cell)
            return;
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
        if (completion >= (m_currentLineIndex + 1f) / NodesTotal)
            SetCurrentBattleGridNode(++m_currentLineIndex);
        TryHitUnitInCurrentNode();
    }

    // A long frame can carry the shot past cells that it had no step to test.
    private void OnHit()
    {
        for (var index = 1; index <= NodesTotal; index++)
        {
            SetCurrentBattleGridNode(index);
            TryHitUnitInCurrentNode();
        }
    }

    private void SetCurrentBattleGridNode(int index)
    {
        var share = MathX.Clamp01((float)index / NodesTotal);
        var line = ProjectileDestinationAxial - ProjectileOriginAxial;
        var axial = HexagonalHelper.AxialRound(
            ProjectileOriginAxial.X + line.X * share,
            ProjectileOriginAxial.Y + line.Y * share
        );
        m_currentBattleGridNode = Services.Grid.FindNode(HexagonalHelper.AxialToSquiggly(axial));
    }
}
