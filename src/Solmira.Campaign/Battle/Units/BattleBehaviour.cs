using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Grid.Navigation;
using Solmira.Campaign.Battle.Units.Targets;
using Solmira.Common.Core.Animation;

namespace Solmira.Campaign.Battle.Units;

/// <summary>
/// Tells the behaviour trees who is left to fight, and stages a hero's ultimate: the field darkens and all but stops
/// while the caster alone moves on. One that the player has seen in this stage, or that follows close upon another, only
/// holds the field for a moment, and leaves it light if it has just been dark.
/// </summary>
internal sealed class BattleBehaviour : Component
{
    public const string BATTLE_BEHAVIOUR_CONTROL_ANIMATION_SPEED_VFX = "BattleBehaviour.ControlAnimationSpeedVFX";
    private const double ULTIMATE_TIME_SCALE = 0.001;

    private const float BRIEF_SECONDS = 0.4f;

    /// <summary>How long others are brief after one that was staged in full, and brief ones light after a dark one.</summary>
    private const double SECONDS_BETWEEN = 6;

    [Inject]
    private readonly BattleGridService m_battleGridService = null!;

    [Inject]
    private readonly BattleUnitManager m_battleUnitManager = null!;

    [Inject]
    private readonly TimeScaleService m_timeScaleService = null!;

    internal required TargetManager m_targetManager;
    internal required UltimateOverlay m_spriteOverlayForVFX;

    private readonly HashSet<string> m_seenUltimates = [];
    private BattleUnit? m_unitPerformingSpecialSkill;
    private double m_briefUntil;
    private double m_lightUntil;

    /// <summary>True while a unit of either team plays its ultimate. The presentation ends when it drops.</summary>
    public bool HasAnyUnitDoingSpecialOrUltimateSkill { get; set; }

    /// <summary>True while a hero's ultimate is presented.</summary>
    public bool IsUnityDoingVFXSpecialOrUltimateSkill => m_unitPerformingSpecialSkill is not null;

    /// <summary>While true, nobody starts a special skill or another ultimate.</summary>
    public bool IsUltimateUnderWay => HasAnyUnitDoingSpecialOrUltimateSkill || IsUnityDoingVFXSpecialOrUltimateSkill;
    public TargetManager TargetManager => m_targetManager;
    public BattleUnitManager BattleUnitManager => m_battleUnitManager;

    /// <summary>The battle manager: the one object that the behaviour trees turn to.</summary>
    public static Node Template()
    {
        var targets = new TargetManager();
        var shade = UltimateOverlay.Template(out var overlay);
        var behaviour = new BattleBehaviour { m_targetManager = targets, m_spriteOverlayForVFX = overlay };
        return new Node("BattleManager") { Tag = "GameController" }
            .Add(shade)
            .With(new BattleGridNavigationService(), targets, behaviour, new BossFall(behaviour, overlay));
    }

    public static bool IsAliveOpponent(BattleUnit unit, BattleUnitType team) => unit.UnitType != team && unit.IsAlive;

    /// <summary>Holds for one who is still dying, too.</summary>
    public static bool IsOfTeam(BattleUnit unit, BattleUnitType team) => unit.UnitType == team && !unit.IsDead;

    public List<BattleUnit> GetListOfAliveOponnents(BattleUnitType team) =>
        m_battleUnitManager.AllUnits.FindAll(unit => IsAliveOpponent(unit, team));

    /// <summary>Includes those who are still dying.</summary>
    public List<BattleUnit> GetListOfAliveUnits(BattleUnitType team) =>
        m_battleUnitManager.AllUnits.FindAll(unit => IsOfTeam(unit, team));

    /// <summary>Refills the caller's list, since every tree asks in every frame.</summary>
    public void GetListOfAliveOponnentsObjects(BattleUnitType team, List<Node> opponents)
    {
        opponents.Clear();
        foreach (var unit in m_battleUnitManager.AllUnits)
            if (IsAliveOpponent(unit, team))
                opponents.Add(unit.Node);
    }

    public List<BattleUnit> GetListOfAllUnitsAlive() =>
        [.. GetListOfAliveUnits(BattleUnitType.Ally), .. GetListOfAliveOponnents(BattleUnitType.Ally)];

    public BattleGridNode? GetUnitNode(BattleUnit unit) => m_battleGridService.GetNodeByUnit(unit, false);

    /// <summary>Presents a hero's ultimate. An enemy's gets no presentation.</summary>
    public void StartAnimationSpeedVFX(BattleUnit? unit)
    {
        if (!unit.Exists() || unit.IsDead || unit.UnitType == BattleUnitType.Enemy)
            return;

        EndPresentation();
        Log.Info("Start Animation VFX for Special or Ultimate Skill");
        m_unitPerformingSpecialSkill = unit;
        m_timeScaleService.AddTimeScaler(BATTLE_BEHAVIOUR_CONTROL_ANIMATION_SPEED_VFX, ULTIMATE_TIME_SCALE);
        unit.BattleUnitView.IsInSpotlight = true;

        // One that is cut short because of another does not count as seen.
        var isBrief = Time.Now < m_briefUntil || !m_seenUltimates.Add(unit.BattleUnitData.Key);
        var isDark = !isBrief || Time.Now >= m_lightUntil;
        m_spriteOverlayForVFX.Show(unit, isDark);
        if (isDark)
            m_lightUntil = Time.Now + SECONDS_BETWEEN;
        if (isBrief)
            unit.AnimationController.SetEntitySpeed(
                unit.AnimationController.GetAnimationTime(UnitClips.ULTIMATE_SKILL) / BRIEF_SECONDS
            );
        else
            m_briefUntil = Time.Now + SECONDS_BETWEEN;
    }

    /// <summary>For a new stage, in which every ultimate is new again.</summary>
    public void ForgetUltimates()
    {
        m_seenUltimates.Clear();
        m_briefUntil = m_lightUntil = 0;
    }

    protected override void OnCreate() =>
        Listen<OnFightStartedSignal>(() =>
        {
            HasAnyUnitDoingSpecialOrUltimateSkill = false;
            EndPresentation();
        });

    protected override void OnUpdate()
    {
        if (!HasAnyUnitDoingSpecialOrUltimateSkill)
            EndPresentation();
    }

    protected override void OnDestroy() => EndPresentation();

    private void EndPresentation()
    {
        if (m_unitPerformingSpecialSkill is not { } caster)
            return;

        m_unitPerformingSpecialSkill = null;
        caster.BattleUnitView.IsInSpotlight = false;
        caster.AnimationController.SetEntitySpeed(1);
        m_spriteOverlayForVFX.Hide();
        if (m_timeScaleService.HasTimeScaler(BATTLE_BEHAVIOUR_CONTROL_ANIMATION_SPEED_VFX))
            m_timeScaleService.RemoveTimeScaler(BATTLE_BEHAVIOUR_CONTROL_ANIMATION_SPEED_VFX);
    }
}
