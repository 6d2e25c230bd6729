namespace Solmira.Resort.Buildings.Attractions;

/// <summary>Plays the states "idle" and "working" of an animator.</summary>
internal sealed class AttractionMecanimAnimationController(Animator animator) : AAttractionAnimationController
{
    protected override void GoToIdle(string animation) => animator.SetTrigger(IDLE_ANIMATION_KEY);

    protected override void GoToWorking(string animation) => animator.SetTrigger(WORKING_ANIMATION_KEY);
}

/// <summary>Only shows and hides props.</summary>
internal sealed class AttractionObjAnimationController : AAttractionAnimationController
{
    protected override void GoToIdle(string animation) => SetObjectsState(IDLE_ANIMATION_KEY);

    protected override void GoToWorking(string animation) => SetObjectsState(WORKING_ANIMATION_KEY);
}

/// <summary>Loops a clip of a rig, after the transition to it if the rig has one.</summary>
internal sealed class AttractionSkeletonAnimationController(Skeleton skeletonAnimation) : AAttractionAnimationController
{
    private const string TRANSITION_IN_KEY = "transition.in.{0}";
    private const string TRANSITION_OUT_KEY = "transition.out.{0}";
    private const string TRANSITION_IN_GENERIC_KEY = "transition.in.generic";
    private const string TRANSITION_OUT_GENERIC_KEY = "transition.out.generic";
    private const string ACTIVITY_PREFIX = "activity.{0}";

    private TrackEntry? m_transition;
    private string m_loop = IDLE_ANIMATION_KEY;

    public RigClip? GetAnimation(string name) => skeletonAnimation.Rig?.FindClip(name);

    protected override void GoToIdle(string animation) =>
        Go(Find(TRANSITION_OUT_KEY, animation) ?? GetAnimation(TRANSITION_OUT_GENERIC_KEY), IDLE_ANIMATION_KEY);

    protected override void GoToWorking(string animation) =>
        Go(
            Find(TRANSITION_IN_KEY, animation) ?? GetAnimation(TRANSITION_IN_GENERIC_KEY),
            Find(ACTIVITY_PREFIX, animation)?.Name ?? WORKING_ANIMATION_KEY
        );

    protected override void OnCreate()
    {
        base.OnCreate();
        skeletonAnimation.State.Completed += entry =>
        {
            if (entry == m_transition)
                Go(null, m_loop);
        };
    }

    private RigClip? Find(string pattern, string animation) => GetAnimation(string.Format(pattern, animation));

    private void Go(RigClip? transition, string loop)
    {
        var clip = transition?.Name ?? loop;
        var entry = skeletonAnimation.Play(clip, loop: transition is null);
        (m_transition, m_loop) = (transition is null ? null : entry, loop);
        SetObjectsState(clip);
    }
}
