using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Feedback;

namespace Solmira.Campaign.Battle.Spells;

internal sealed partial class PlayerSkillUIItem
{
    private const int AREA_PARAMETER = 1;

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

    /// <summary>Such help would be wasted. Harm may be thrown ahead of an enemy who walks.</summary>
    private bool HelpsNobodyAt(BattleGridNode root) =>
        m_skillsManager.GetEffectData(SkillData!) is { AffectAreaRelativeType: BattleUnitRelativeType.Partner } help
        && m_affectedAreaService
            .GetAffectedUnits(help.AffectAreaType, root, BattleUnitType.Ally, help.AffectAreaParameter)
            .Count == 0;

    private void OnTapOnUnit(OnTapOnUnitSignal signal)
    {
        if (CurrentState == State.PendingNode && m_grid.GetNodeOrDeathNodeByUnit(signal.BattleUnit) is { } node)
            ExecuteSkill(node);
    }

    private void OnTapOnCell(OnTapOnGridSignal signal)
    {
        if (CurrentState == State.PendingNode && signal.BattleGridNode.IsEmpty)
            m_floatingTexts.Refuse(new(m_i18N.Get("playerskill.empty_cell")));
    }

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
