using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Effects.Triggers;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units.Figure;
using Solmira.Campaign.Battle.Units.Hud;
using Solmira.Common.Core.Animation;
using Solmira.Common.UI.Dragging;
using Solmira.Common.UI.Feedback;
using Solmira.Engine.Behaviours;
using static Solmira.Campaign.Battle.Units.BattleUnitStatistics;

namespace Solmira.Campaign.Battle.Units;

/// <summary>
/// One fighter: a record joined to its live state. Its behaviour tree decides what it does, its animations say when a
/// blow lands, and effects change its stats. It never dies by itself: the tree notices that its health is gone.
/// </summary>
internal sealed partial class BattleUnit : Component, IPointerClickHandler
{
    private static readonly float s_giantBarsMargin = BattleSpace.Pixels(24, 0).X;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly Container m_instantiator = null!;

    [Inject]
    private readonly BattleEffectsManager m_battleEffectsManager = null!;

    internal required BattleUnitView m_battleUnitView;
    internal required BattleEffectsController m_battleEffectsController;
    internal required ProjectileController m_projectileController;
    internal required Node m_hitPosition;
    internal required GenericBar m_healthbar;
    internal required GenericBar m_energyBar;
    internal required GenericBar m_shieldBar;
    internal required Node m_invulnerabilityBar;
    internal required SpriteRenderer m_disc;
    internal required Node m_touchArea;

    /// <summary>The units that this one has marked, once for each mark.</summary>
    public readonly List<BattleUnit> markedTargets = [];

    private UnitSpecialSkillTriggerManager? m_triggerManager;
    private Routine? m_energyRoutine;

    public BattleUnitData BattleUnitData { get; private set; } = null!;
    public BattleUnitStatsData CurrentMergeStatsData { get; private set; } = null!;
    public BattleUnitType UnitType { get; private set; }

    /// <summary>The values of the stats entry in use, untouched by effects.</summary>
    public BattleUnitStats BaseStats { get; } = new();
    public BattleUnitStats CurrentStats { get; } = new();
    public BattleUnitConditions Conditions { get; private set; } = new();
    public BattleUnitStatistics Statistics { get; private set; } = new();
    public BattleUnit? Target { get; set; }

    /// <summary>Where the unit stands when a round starts.</summary>
    public BattleGridNode? InitialGridNode { get; set; }

    /// <summary>Where the unit has fallen, or has been shown on its feet since.</summary>
    public BattleGridNode? DeathGridNode { get; set; }

    /// <summary>True between <see cref="ProcessDeath"/> and <see cref="Die"/>.</summary>
    public bool IsProcessingDeath { get; private set; }
    public bool IsPlayingSpecialUltimateAnimation { get; set; }

    /// <summary>Has health left. A dying unit is neither alive nor <see cref="IsDead"/>.</summary>
    public bool IsAlive => GetCurrentStat(Stats.Health) > 0;
    public bool IsDead => Conditions.Has(UnitConditions.Dead);
    public bool IsFighting => BehaviorTree.Enabled;

    public BehaviourTree BehaviorTree => field ??= Node.Get<BehaviourTree>();

    /// <summary>The handle by which the player moves the unit.</summary>
    public DragNDrop DraggableUnit => field ??= Node.Get<DragNDrop>();
    public BattleUnitView BattleUnitView => m_battleUnitView;
    public UnitAnimationController AnimationController => m_battleUnitView.UnitAnimationController;
    public Node HudView => m_battleUnitView.FloatTextPositionTransform;

    /// <summary>What no number is to cover. A boss's bars are so large that even those beside them would seem to be his.</summary>
    public FighterSight Sight =>
        new(
            m_battleUnitView.Face.WorldRect,
            m_healthbar
                .Node.WorldRect.Union(m_energyBar.Node.WorldRect)
                .Inflate(m_battleUnitView.IsGiant ? s_giantBarsMargin : 0)
        );
    public BattleEffectsController EffectsController => m_battleEffectsController;
    public ProjectileController ProjectileController => m_projectileController;
    public UnitSpecialSkillTriggerManager SpecialSkillTriggerManager => m_triggerManager!;

    /// <summary>Where the pointer finds the unit.</summary>
    public Collider Collider => field ??= m_touchArea.Get<Collider>();

    public Node GetHitPosition() => m_hitPosition;

    public GenericBar GetHealthBar() => m_healthbar;

    public GenericBar GetEnergyBar() => m_energyBar;

    public void Initialize(BattleUnitData record, BattleUnitType team, BattleUnitStatsData entry)
    {
        (BattleUnitData, UnitType, CurrentMergeStatsData) = (record, team, entry);
        m_disc.Sprite = Art.Get(team == BattleUnitType.Ally ? "units/disc-ally" : "units/disc-enemy");
        if (team == BattleUnitType.Ally && record is EnemyBattleUnitData)
            m_battleUnitView.ChangeSides();
        RestartUnit();
        m_battleUnitView.UpdateStars();
        m_battleUnitView.OnInitializeUnit();
        m_triggerManager = m_instantiator.Create<UnitSpecialSkillTriggerManager>(this);
    }

    /// <summary>Puts the unit, dead or alive, back as it is at the start of a round.</summary>
    public void RestartUnit()
    {
        StopFighting();
        ClearEffectsAndMarks();
        (Target, IsProcessingDeath) = (null, false);
        (Statistics, Conditions) = (new(), new());
        AnimationController.ForceAnimation(UnitClips.IDLE, isLoop: true);
        AnimationController.ResetToDefaultRotation(UnitType);
        SetStats(CurrentMergeStatsData);
        SetInvulnerabilityBar(false);
        m_disc.Node.SetActive(true);
        m_touchArea.SetActive(true);
    }

    public void SetStats(BattleUnitStatsData entry)
    {
        CurrentMergeStatsData = entry;
        BaseStats.SetStats(entry);
        CurrentStats.SetStats(entry);

        m_healthbar.SetColor(UnitType);
        m_healthbar.SetMaxValue(entry.Health, isHealthRelated: true);
        m_healthbar.SetCurrentValue(entry.Health, isHealthRelated: true);
        m_healthbar.Node.SetActive(true);
        m_energyBar.MaxValue = entry.UltimateEnergy;
        m_energyBar.Node.SetActive(HasUltimate());
        RefreshBars();
    }

    public void OnMerge(BattleUnitStatsData entry)
    {
        SetStats(entry);
        m_battleUnitView.UpdateStars();
        m_battleUnitView.OnMergeUnit();
    }

    /// <summary>Starts or stops the unit's fight.</summary>
    /// <param name="isReady">Whether it fights from now on.</param>
    /// <param name="overrideAnimation">What it loops instead of idling.</param>
    public void SetReadyToBattle(bool isReady, string overrideAnimation = "")
    {
        if (isReady)
            StartFighting();
        else
            StopFighting();
        AnimationController.ForceAnimation(overrideAnimation == "" ? UnitClips.IDLE : overrideAnimation, isLoop: true);
        ClearEffectsAndMarks();
    }

    public float GetCurrentStat(Stats stat) => CurrentStats.GetStat(stat);

    public void AddCurrentStats(Stats stat, float value) => CurrentStats.AddStats(stat, value);

    /// <summary>A loss of health counts as a hit taken, even one of 0.</summary>
    public void DecreaseCurrentStats(Stats stat, float value)
    {
        CurrentStats.DecreaseStats(stat, value);
        if (stat != Stats.Health)
            return;
        OnDamageTaken();
        if (value > 0)
            m_battleUnitView.OnHit();
    }

    public bool HasUltimate() => GetCurrentStat(Stats.UltimateEnergy) != 0;

    public bool HasEnoughEnergyForUltimate() => GetCurrentStat(Stats.UltimateEnergy) <= GetCurrentStat(Stats.Energy);

    public void OnNormalAttack(BattleUnit? defender)
    {
        Cast(CurrentMergeStatsData.NormalAttackKey, defender, BattleEffectContext.BasicAttack);
        SpecialSkillTriggerManager.TryActivateTriggerByContext(BattleSpecialSkillTriggerEnum.AttackDone);
        Statistics.AddStatistic(Info.BasicAttackActivations, 1);
    }

    /// <summary>Whether the special skill would find anybody now, and not go off in vain.</summary>
    public bool WouldSpecialSkillReachAnyone(BattleUnit defender) =>
        m_battleEffectsManager.WouldReachAnyone(CurrentMergeStatsData.SpecialAttackKey, this, defender);

    public void OnSpecialSkill(BattleUnit? defender)
    {
        Cast(CurrentMergeStatsData.SpecialAttackKey, defender, BattleEffectContext.SpecialAttack);
        Statistics.AddStatistic(Info.SpecialSkillActivations, 1);
    }

    public void OnUltimate(BattleUnit? defender)
    {
        Cast(CurrentMergeStatsData.UltimateAttackKey, defender, BattleEffectContext.UltimateAttack);
        Statistics.AddStatistic(Info.EnergySpent, GetCurrentStat(Stats.Energy));
        SetEnergy(0);
        Statistics.AddStatistic(Info.UltimateSkillActivations, 1);
    }

    /// <summary>The first step of dying: the unit still holds its cell, but nothing affects it any more.</summary>
    public void ProcessDeath()
    {
        if (IsProcessingDeath)
            return;

        Conditions.Add(UnitConditions.ImmuneToEffects);
        IsProcessingDeath = true;
        m_energyRoutine?.Stop();
        m_battleEffectsController.RemoveAllEffects();
        SpecialSkillTriggerManager.TryActivateTriggerByContext(BattleSpecialSkillTriggerEnum.Death);
        m_battleUnitView.ArcilaMarkViewController.RemoveAllMarks();
        m_battleUnitView.OnDie();
        m_signalBus.Fire(new OnBattleUnitFallSignal(this));
        m_healthbar.Node.SetActive(false);
        m_energyBar.Node.SetActive(false);
        m_disc.Node.SetActive(false);
        m_touchArea.SetActive(false);
    }

    /// <summary>The second step of dying, once the body has fallen.</summary>
    public void Die()
    {
        IsProcessingDeath = false;
        Conditions.Add(UnitConditions.Dead);
        SpecialSkillTriggerManager.Stop();
        m_battleEffectsController.RemoveAllEffects();
        m_signalBus.Fire(new OnBattleUnitDieSignal(this));
    }

    /// <summary>Shows a fallen unit hale and on its feet again, looping a clip. It still counts as fallen.</summary>
    public void StandUp(BattleGridNode cell, string animation)
    {
        DeathGridNode = cell;
        Node.Position = cell.WorldPosition;
        m_battleUnitView.ChangeSortValue(cell.NodeSortOrder);
        m_disc.Node.SetActive(true);
        AnimationController.ResetToDefaultRotation(UnitType);
        AnimationController.ForceAnimation(animation, isLoop: true);
        m_battleUnitView.OnInitializeUnit();
        m_healthbar.SetCurrentValue(m_healthbar.MaxValue, isHealthRelated: true);
        m_healthbar.Node.SetActive(true);
        m_energyBar.Node.SetActive(HasUltimate());
        m_signalBus.Fire(new OnFallenHeroStoodUpSignal(this));
    }

    public void RefreshBars()
    {
        m_healthbar.CurrentValue = GetCurrentStat(Stats.Health);
        m_energyBar.CurrentValue = GetCurrentStat(Stats.Energy);
        RefreshShieldBar();
    }

    public void RefreshShieldBar() => m_shieldBar.CurrentValue = GetCurrentStat(Stats.Shield);

    public void SetShieldBar(float value) => m_shieldBar.CurrentValue = m_shieldBar.MaxValue = value;

    public void SetInvulnerabilityBar(bool isInvunerable) => m_invulnerabilityBar.SetActive(isInvunerable);

    public void OnPointerClick(PointerEvent pointer) => m_signalBus.Fire(new OnTapOnUnitSignal(this));

    protected override void OnDestroy() => m_triggerManager?.Dispose();

    private void OnDamageTaken()
    {
        SpecialSkillTriggerManager.TryActivateTriggerByContext(BattleSpecialSkillTriggerEnum.AttackReceived);
        m_healthbar.SetCurrentValue(GetCurrentStat(Stats.Health), isHealthRelated: true);
    }

    private void StartFighting()
    {
        SpecialSkillTriggerManager.Setup();
        m_energyRoutine?.Stop();
        if (GetCurrentStat(Stats.UltimateEnergy) > 0)
            m_energyRoutine = StartRoutine(GenerateEnergy());
        BehaviorTree.Enabled = true;
    }

    private void StopFighting()
    {
        m_triggerManager?.Stop();
        m_energyRoutine?.Stop();
        BehaviorTree.Enabled = false;
    }

    private void ClearEffectsAndMarks()
    {
        m_battleEffectsController.RemoveAllEffects();
        markedTargets.Clear();
        m_battleUnitView.ArcilaMarkViewController.RemoveAllMarks();
    }

    private void Cast(string skillKey, BattleUnit? defender, BattleEffectContext context)
    {
        if (defender.Exists())
            m_battleEffectsManager.ExecuteSkill(skillKey, this, defender, context);
    }

    private IEnumerator<Wait> GenerateEnergy()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            if (Conditions.Has(UnitConditions.Paused))
                continue;

            var rate = GetCurrentStat(Stats.EnergyPerSecond);
            SetEnergy(
                MathF.Min(GetCurrentStat(Stats.Energy) + rate * Time.Scale, GetCurrentStat(Stats.UltimateEnergy))
            );
            Statistics.AddStatistic(Info.EnergyGained, rate);
        }
    }

    private void SetEnergy(float energy)
    {
        CurrentStats.SetStats(Stats.Energy, energy);
        m_energyBar.CurrentValue = energy;
    }
}
