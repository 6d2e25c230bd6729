using Solmira.Resort.Buildings.Actors.Walking;

namespace Solmira.Resort.Buildings.Actors.Visits;

/// <summary>One seat, on which guests rest for a while: those who came for it, and some who pass by.</summary>
internal sealed class BenchInteractionHandler : InteractionHandler
{
    private const float APPROACH_SECONDS = 0.7f;
    private const float TURN_SECONDS = 0.3f;
    private const float SETTLE_SECONDS = 0.666f;
    private const float STAND_UP_SECONDS = 0.5f;
    private const float MIN_TIME_SITTED = 8;
    private const float MAX_TIME_SITTED = 16;

    /// <summary>The sitter faces along its X axis.</summary>
    internal required Node m_sitTarget;

    private ActorView? m_actorView;
    private ActorView? m_previousActorView;

    public override int CharacterLimit => 1;

    public override void DoInteraction(ActorView actorView)
    {
        Receive(actorView);
        m_actorView = actorView;
        StartRoutine(Sit(actorView));
    }

    public override void LeaveInteraction(ActorView actorView)
    {
        StandUp(actorView);
        StartRoutine(FreeSoon());
    }

    public override void LeaveImmediate()
    {
        if (m_actorView is null)
            return;
        StandUp(m_actorView);
        FreeSitter();
    }

    protected override bool Admits(ActorView guest, bool isByManager) =>
        m_actorView is null
        && guest != m_previousActorView
        && (guest.CurrentGoingInteraction is BenchInteractionHandler || DrawChance());

    private IEnumerator<Wait> Sit(ActorView guest)
    {
        var (start, timer) = (guest.Node.Position, 0f);
        while (timer < APPROACH_SECONDS)
        {
            guest.LookAtTarget(m_sitTarget.Position);
            yield return MoveOn();
        }

        start = guest.Node.Position;
        guest.SetTriggerAnimation(CharacterAnimations.Sit);
        guest.m_animator.Face(m_sitTarget.ToWorld(Vector2.UnitX) - m_sitTarget.Position);
        while (timer < APPROACH_SECONDS + TURN_SECONDS + SETTLE_SECONDS)
            yield return MoveOn();

        yield return Wait.Seconds(Rng.Range(MIN_TIME_SITTED, MAX_TIME_SITTED));
        LeaveInteraction(guest);

        Wait MoveOn()
        {
            timer += Time.Delta;
            guest.Node.Position = Vector2.Lerp(start, m_sitTarget.Position, MathF.Min(timer, 1));
            return Wait.Frame;
        }
    }

    private void StandUp(ActorView guest)
    {
        StopAllRoutines();
        guest.ResetTrigger(CharacterAnimations.Sit);
        guest.SetAnimation(CharacterAnimations.Walking);
    }

    private IEnumerator<Wait> FreeSoon()
    {
        yield return Wait.Seconds(STAND_UP_SECONDS);
        FreeSitter();
    }

    private void FreeSitter()
    {
        m_actorView?.LeaveInteraction();
        (m_previousActorView, m_actorView) = (m_actorView, null);
    }
}
