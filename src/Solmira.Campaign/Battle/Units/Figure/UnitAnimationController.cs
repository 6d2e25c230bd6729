using Solmira.Common.Core.Animation;

namespace Solmira.Campaign.Battle.Units.Figure;

/// <summary>Plays a unit's clips, turns it towards its target, and makes the clips' action events its blows.</summary>
internal sealed class UnitAnimationController : Component
{
    [Inject]
    private readonly SpineService m_spineService = null!;

    internal required Skeleton m_skeleton;

    /// <summary>Holds the points that change sides with the figure.</summary>
    internal required Node m_mirror;

    public bool IsFacingToRight => !m_skeleton.FlipX;
    public Skeleton SkeletonAnimation => m_skeleton;

    private BattleUnit Unit => field ??= Node.Get<BattleUnit>();

    /// <summary>Waits behind a clip that is protected, and leaves the same clip looping as it is.</summary>
    public void PlayAnimation(string name, bool isLoop, bool isToProcess = false) =>
        m_spineService.Core.PlayAnimation(m_skeleton, name, isLoop, isToProcess);

    /// <summary>Plays a clip at a number of cycles a second.</summary>
    public void PlayAnimationWithSpeed(string name, float speed, bool isLoop, bool isToProcess = false) =>
        m_spineService.Core.PlayAnimationWithSpeed(
            m_skeleton,
            name,
            GetAnimationSpeed(name, speed),
            isLoop,
            isToProcess
        );

    public void ForceAnimation(string name, bool isLoop, bool isToProcess = false) =>
        m_spineService.Core.ForcePlayAnimation(m_skeleton, name, isLoop, isToProcess);

    public void UpdateAnimationSpeed(string targetAnimation, float speed)
    {
        var timeScale = GetAnimationSpeed(targetAnimation, speed);
        foreach (var entry in m_spineService.Core.GetEntityEnqueuedAnimation(m_skeleton, targetAnimation))
            m_spineService.Core.SetSpecificTrackSpeed(m_skeleton, entry, timeScale);
        Unit.BattleUnitView.OnUpdateAttackSpeed(timeScale);
    }

    public float GetAnimationTime(string name) => m_spineService.Core.GetAnimationTime(m_skeleton, name);

    /// <summary>The time scale at which a clip plays <paramref name="speed"/> times a second.</summary>
    public float GetAnimationSpeed(string name, float speed) =>
        m_spineService.Core.CalculateTimeScaleBySpeed(m_skeleton, name, speed);

    /// <summary>The pace of all clips, 1 unless set.</summary>
    public float EntitySpeed => m_skeleton.State.TimeScale;

    public void SetEntitySpeed(float speed) => m_spineService.Core.SetEntityAnimationSpeed(m_skeleton, speed);

    public void ResetToDefaultRotation(BattleUnitType team) => Face(right: team == BattleUnitType.Ally);

    // The callbacks are held by the skeleton's own handler, and so end with the unit.
    protected override void OnStart()
    {
        var events = m_spineService.Events;
        events.RegisterAnimationEventsCallback(
            m_skeleton,
            SpineEventType.Action,
            UnitClips.BASIC_ATTACK,
            ProcessSkillAnimation
        );
        events.RegisterAnimationEventsCallback(
            m_skeleton,
            SpineEventType.Action,
            UnitClips.SPECIAL_SKILL,
            ProcessSpecialSkillAnimation
        );
        events.RegisterEntityAnimationLoopCompleteCallback(m_skeleton, OnAnimationComplete);
    }

    protected override void OnUpdate()
    {
        if (!Unit.IsProcessingDeath && !Unit.IsDead)
            FaceToTarget();
    }

    private void FaceToTarget()
    {
        // A healer who tends to itself has nowhere to turn.
        if (Unit.Target is { IsDestroyed: false } target && target != Unit)
            Face(right: target.Node.Position.X >= Node.Position.X);
    }

    private void Face(bool right)
    {
        if (right == IsFacingToRight)
            return;
        m_skeleton.FlipX = !right;
        m_mirror.LocalScale = new Vector2(right ? 1 : -1, 1);
        Unit.BattleUnitView.OnChangeFaceDirection();
    }

    private void ProcessSkillAnimation(Skeleton skeleton, string key)
    {
        if (Unit.Target.Exists())
            Unit.OnNormalAttack(Unit.Target);
    }

    private void ProcessSpecialSkillAnimation(Skeleton skeleton, string key)
    {
        if (Unit.Target.Exists())
            Unit.OnSpecialSkill(Unit.Target);
    }

    private void OnAnimationComplete(TrackEntry entry)
    {
        if (entry.Clip.Name == UnitClips.BASIC_ATTACK)
            Unit.BattleUnitView.OnCompleteAutoAttackAnimation();
    }
}
