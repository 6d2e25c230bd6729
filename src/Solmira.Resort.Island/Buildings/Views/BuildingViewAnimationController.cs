using Solmira.Common.Core.Animation;

namespace Solmira.Resort.Buildings.Views;

/// <summary>Moves one building's look: its squash and its drop, its idle and working loops, and its construction.</summary>
internal sealed partial class BuildingViewAnimationController(BuildingView buildingView)
{
    public const string CLICK_ANIMATION_KEY = "click_squash";
    public const string IDLE_ANIMATION_KEY = "idle";
    public const string WORKING_ANIMATION_KEY = "working";
    public const string DROPING_FROM_SKY_ANIMATION_KEY = "DropingFromSky";
    public const string GIFT_DROPING_FROM_SKY_ANIMATION_KEY = "GiftDropingFromSky";

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly SpineEventsManager m_spineEventsManager = null!;

    private Animator? m_animator;
    private SpineAnimationState m_currentAnimation;
    private bool m_isAnimationsLocked;

    /// <summary>The loop that the look is known to play.</summary>
    public enum SpineAnimationState
    {
        None,
        Idle,
        Working,
    }

    private Animator Animator
    {
        get
        {
            if (!m_animator.Exists())
                FillMyAnimator(null);
            return m_animator!;
        }
    }

    public void OnLoadCompleted()
    {
        // The skeleton dies with the view, and this subscription with it.
        buildingView.SkeletonAnimation?.State.EventRaised -= HandleEvent;
        buildingView.SkeletonAnimation?.State.EventRaised += HandleEvent;
    }

    /// <summary>Takes the animator of a new look, which is given one if it has none.</summary>
    public void FillMyAnimator(Node? look)
    {
        look ??= buildingView.Renderers.FirstOrDefault()?.Node ?? buildingView.RendererParent;
        m_animator = look.FindInChildren<Animator>() ?? look.AddComponent(new Animator());
        m_assetService.GetBuildingAnimator()?.Fill(m_animator);
        m_currentAnimation = SpineAnimationState.None;
    }

    public bool AnimationExists(string name) => Animator.HasClip(name);

    /// <summary>Plays a state unless it is the current one; an unknown one is ignored.</summary>
    /// <returns>The seconds that it lasts.</returns>
    public float DoAnimation(string name)
    {
        if (m_isAnimationsLocked || !AnimationExists(name))
            return 0;
        if (Animator.CurrentState != name)
            Animator.Play(name);
        return Animator.CurrentLength;
    }

    public void AnimateClick()
    {
        if (m_currentAnimState != AnimationStates.WaitingForUnlock)
            DoAnimation(CLICK_ANIMATION_KEY);
    }

    /// <summary>Shows it at work.</summary>
    public void Animate()
    {
        OnLoadCompleted();
        if (!Loop(WORKING_ANIMATION_KEY, SpineAnimationState.Working))
            DoAnimation(AnimationExists(WORKING_ANIMATION_KEY) ? WORKING_ANIMATION_KEY : CLICK_ANIMATION_KEY);
    }

    public void IdleAnimation()
    {
        if (!Loop(IDLE_ANIMATION_KEY, SpineAnimationState.Idle) && buildingView.SkeletonAnimation is null)
            DoAnimation(IDLE_ANIMATION_KEY);
    }

    public void LockBuildingViewAnimations() => m_isAnimationsLocked = true;

    public void SetCurrentSpineAnimationState(SpineAnimationState state) => m_currentAnimation = state;

    /// <summary>An event "BONE_PARTICLE_play" or "BONE_PARTICLE_stop" starts or stops that particle at that bone.</summary>
    public void HandleEvent(TrackEntry entry, ClipEvent clipEvent)
    {
        if (
            clipEvent.Name.ToLowerInvariant().Split('_') is not [var bone, var particle, var action, ..]
            || buildingView.SkeletonAnimation is not { Rig: { } rig } skeleton
            || !rig.HasPoint(bone)
        )
            return;
        if (action.Contains("play"))
            m_spineEventsManager.PlayParticle(particle, skeleton.GetPoint(bone), skeleton.Node);
        else if (action.Contains("stop"))
            m_spineEventsManager.StopParticle(particle, skeleton.Node);
    }

    /// <returns>Whether the look has a skeleton with that clip.</returns>
    private bool Loop(string clip, SpineAnimationState state)
    {
        (var previous, m_currentAnimation) = (m_currentAnimation, state);
        if (buildingView.SkeletonAnimation is not { } skeleton || skeleton.Rig?.FindClip(clip) is null)
            return false;
        if (previous != state)
            skeleton.Play(clip, loop: true);
        return true;
    }
}
