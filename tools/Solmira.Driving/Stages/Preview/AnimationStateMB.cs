/*
 * Turns key presses into animation requests and lets a state machine follow them. A request goes
 * from Request to the listener, whose event reaches the machine's own handler and any other
 * subscriber alike. The states only log that they were entered, so playing a clip is up to another
 * subscriber.
 */
using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Driving.Stages.Preview;

/// <summary>The animations that the preview's keys ask for.</summary>
internal enum EnumAnimations
{
    None,
    Idle,
    Attack,
}

/// <summary>Passes requests for an animation on to whoever listens.</summary>
internal sealed class AnimationStateListener : Component
{
    public event Action<EnumAnimations>? newAnimationEvent;

    /// <summary>
    /// Does nothing while nobody is subscribed.
    /// </summary>
    public void UpdateNewAnimation(EnumAnimations value) => newAnimationEvent?.Invoke(value);
}

/// <summary>A state machine that the keys 1 and 2 switch between attacking and idling.</summary>
internal sealed class AnimationStateMB(AnimationStateListener animationStateListener) : StateMachine
{
    public IState AttackState { get; } = new AttackAnimState();
    public IState IdleState { get; } = new IdleAnimState();

    /// <summary>
    /// Paired with OnDisable, so a disabled machine ignores requests and one enabled again isn't
    /// subscribed twice.
    /// </summary>
    protected override void OnEnable() => animationStateListener.newAnimationEvent += OnNewAnimationStateChange;

    protected override void OnDisable() => animationStateListener.newAnimationEvent -= OnNewAnimationStateChange;

    /// <summary>
    /// Goes straight to the state without raising the event, so other subscribers don't hear of
    /// this first idle.
    /// </summary>
    protected override void OnStart() => ChangeState(IdleState);

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // The keys are checked one after the other: if both go down in one frame, both requests
        // are sent and idle, the later, wins.
        if (Keyboard.WentDown(Key.Digit1))
            Request(EnumAnimations.Attack, "Attacking");
        if (Keyboard.WentDown(Key.Digit2))
            Request(EnumAnimations.Idle, "Idle");
    }

    /// <summary>
    /// Doesn't change the state itself. The machine hears its own request through the listener, as
    /// the other subscribers do.
    /// </summary>
    private void Request(EnumAnimations animation, string button)
    {
        Log.Info($"Animation Btn: {button}");
        animationStateListener.UpdateNewAnimation(animation);
    }

    private void OnNewAnimationStateChange(EnumAnimations animation)
    {
        // None leaves the state as it is.
        if (animation != EnumAnimations.None)
            ChangeState(animation == EnumAnimations.Attack ? AttackState : IdleState);
    }

    private abstract class AnimState(EnumAnimations animation) : IState
    {
        public void Enter() => Log.Info($"STATE CHANGE - {animation}");

        public void Tick() { }

        public void Exit() { }
    }

    private sealed class AttackAnimState() : AnimState(EnumAnimations.Attack);

    private sealed class IdleAnimState() : AnimState(EnumAnimations.Idle);
}
