using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Feedback;

namespace Solmira.Campaign.Battle.Spells;

internal sealed partial class PlayerSkillUIItem
{
    private const int AREA_PARAMETER = 1;

    /// <summary>How far beside somebody a click still means them. The middle of the next cell is further.</summary>
    private const float NEAR_MISS = BattleSpace.CELL_DISTANCE * 0.75f;

    private static readonly Color s_magenta = new(1, 0, 1);

    [Inject]
    private readonly AffectedAreaService m_affectedAreaService = null!;

    [Inject]
    private readonly UnitViewFeedbackService m_unitFeedback = null!;

    [Inject]
    private readonly BattleGridService m_grid = null!;

    [Inject]
    private readonly FloatingText.PoolManager m_floatingTexts = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    private readonly List<BattleUnit> m_highlightEnemyFilter = [];
    private readonly List<BattleUnit> m_outlinedUnits = [];
    private Color m_highlightColor = s_magenta;
    private BattleGridNode? m_aimedNode;
    private bool m_haveUnitsMoved;

    private bool IsHelp =>
        SkillData is not null
        && m_skillsManager.GetEffectData(SkillData) is { AffectAreaRelativeType: BattleUnitRelativeType.Partner };

    bool IDismissible.CanBeDismissed =>
        CurrentState == State.PendingNode && !m_draggableSkill.IsDragging && IsActiveAndEnabled;

    /// <summary>Once any unit is named, only the named ones are outlined.</summary>
    public void SetHighlightFilter(BattleUnit unit) => m_highlightEnemyFilter.Add(unit);

    public void ClearHighlightFilter() => m_highlightEnemyFilter.Clear();

    /// <summary>Tells this button which one is being aimed now.</summary>
    public void OnAimingStarted(PlayerSkillUIItem aiming)
    {
        if (aiming == this)
        {
            m_selectedBorder.SetActive(true);
            ApplyVisualFeedbacksOnDrag(null);
            m_screenManager.NoteDismissible(this);
        }
        else if (CurrentState == State.PendingNode)
        {
            CancelSkill(areAllPlayerSkillsFinished: false);
            RemoveOutlines();
            aiming.m_haveUnitsMoved = true;
        }
    }

    void IDismissible.Dismiss() => CancelSkill(areAllPlayerSkillsFinished: true);

    public void CancelSkill(bool areAllPlayerSkillsFinished)
    {
        SetSkillState(State.Interactable, 0);
        m_selectedBorder.SetActive(false);
        if (areAllPlayerSkillsFinished)
            OnFinishPlayerSkill();
    }

    /// <summary>Lights what a cast at the cell would cover; with no cell, everyone that the spell is meant for.</summary>
    public void ApplyVisualFeedbacksOnDrag(BattleGridNode? rootNode)
    {
        (m_aimedNode, m_haveUnitsMoved) = (rootNode, false);
        ClearGridPattern();
        if (FindCandidates() is not { } candidates)
            return;
        m_unitFeedback.HideUnits(candidates);
        PaintAffectedNodes(
            rootNode is null
                ? m_grid.GetNodesByUnits(candidates)
                :
                [
                    rootNode,
                    .. m_affectedAreaService.GetAffectedNodes(SkillData!.AffectedAreaType, rootNode, AREA_PARAMETER),
                ],
            candidates
        );
    }

    public void SayItIsLoading() => m_floatingTexts.Refuse(new(m_i18N.Get("playerskill.loading")));

    public void ClearGridPattern()
    {
        foreach (var node in m_grid.AllNodes)
            node.ClearHighlight(m_highlightColor);
        RemoveOutlines();
    }

    protected override void OnCreate()
    {
        Listen<OnTapOnUnitSignal>(OnTapOnUnit);
        Listen<OnTapOnBackgroundSignal>(OnTapOnBackground);
        Listen<OnTapOnGridSignal>(OnTapOnCell);
        m_grid.OnGridAvailableStateChanged += OnBoardChanged;
    }

    protected override void OnDestroy() => m_grid.OnGridAvailableStateChanged -= OnBoardChanged;

    /// <summary>Whether the spell would touch somebody whom it is meant for. Who is falling still holds a cell.</summary>
    private bool ReachesAnybodyAt(BattleGridNode root) =>
        m_skillsManager.GetEffectData(SkillData!) is not { } effect
        || m_affectedAreaService
            .GetAffectedUnits(
                effect.AffectAreaType,
                root,
                BattleUnitType.Ally.RelativeType(effect.AffectAreaRelativeType),
                effect.AffectAreaParameter
            )
            .Exists(static unit => unit.IsAlive);

    private void OnTapOnUnit(OnTapOnUnitSignal signal)
    {
        if (CurrentState != State.PendingNode || m_grid.GetNodeOrDeathNodeByUnit(signal.BattleUnit) is not { } node)
            return;
        if (signal.BattleUnit.IsAlive || ReachesAnybodyAt(node))
            ExecuteSkill(node);
        else
            SayWhomToChoose();
    }

    private void OnTapOnCell(OnTapOnGridSignal signal)
    {
        if (CurrentState != State.PendingNode || !signal.BattleGridNode.IsEmpty)
            return;
        if (m_grid.GetNodeByUnit(FindNearlyHit()) is { } node)
            ExecuteSkill(node);
        else
            m_floatingTexts.Refuse(new(m_i18N.Get("playerskill.empty_cell")));
    }

    /// <summary>
    /// Enemies walk on between the look and the click. Help is not handed on: the next hero may not be the one in need.
    /// </summary>
    private BattleUnit? FindNearlyHit()
    {
        var point = Camera.Main!.ScreenToWorld(Pointer.Position);
        return IsHelp
            ? null
            : FindCandidates()
                ?.Where(unit => Vector2.Distance(unit.Node.Position, point) < NEAR_MISS)
                .MinBy(unit => Vector2.Distance(unit.Node.Position, point));
    }

    private void SayWhomToChoose() => m_floatingTexts.Refuse(new(m_i18N.Get($"playerskill.guide.{SkillData!.Key}")));

    private void OnTapOnBackground()
    {
        if (CurrentState == State.PendingNode)
            CancelSkill(areAllPlayerSkillsFinished: true);
    }

    private void OnBoardChanged() => m_haveUnitsMoved = true;

    // The fight goes on while the player aims. The lights must stay under those they point out, until nobody is left.
    private void FollowMovingUnits()
    {
        if (CurrentState != State.PendingNode)
            return;
        if (!m_draggableSkill.IsDragging && FindCandidates() is [])
            CancelSkill(areAllPlayerSkillsFinished: true);
        else if (m_haveUnitsMoved)
            ApplyVisualFeedbacksOnDrag(m_aimedNode);
    }

    /// <summary>Everyone whom the spell is meant for; null for a spell without effects.</summary>
    private List<BattleUnit>? FindCandidates() =>
        SkillData is not null && m_skillsManager.GetEffectData(SkillData) is { } effect
            ? m_unitFeedback.GetUnitsBasedOnRelativeTypeForPlayerSpell(effect.AffectAreaRelativeType)
            : null;

    // The light falls on everybody there, but the rim is for those whom the spell will touch.
    private void PaintAffectedNodes(List<BattleGridNode?> nodes, List<BattleUnit> candidates)
    {
        foreach (var node in nodes)
        {
            node?.Highlight(m_highlightColor);
            if (
                node?.NodeUnit is not { } unit
                || !candidates.Contains(unit)
                || (m_highlightEnemyFilter.Count > 0 && !m_highlightEnemyFilter.Contains(unit))
            )
                continue;
            m_unitFeedback.SetUnitOutLine(unit);
            m_outlinedUnits.Add(unit);
        }
    }

    private void RemoveOutlines()
    {
        m_outlinedUnits.ForEach(m_unitFeedback.DeactiveUnitOutline);
        m_outlinedUnits.Clear();
    }

    private void OnFinishPlayerSkill()
    {
        m_signalBus.Fire(new OnFinishUsePlayerSkillSignal(this));
        m_unitFeedback.ShowUnits();
        ClearGridPattern();
    }
}
