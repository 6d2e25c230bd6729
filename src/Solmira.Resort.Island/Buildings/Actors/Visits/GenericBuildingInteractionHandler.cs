using Solmira.Resort.Buildings.Actors.Walking;
using Solmira.Resort.Buildings.Views;

namespace Solmira.Resort.Buildings.Actors.Visits;

/// <summary>A building's door: guests who were sent here step up to it, applaud, and step back.</summary>
internal sealed class GenericBuildingInteractionHandler : InteractionHandler
{
    private const float WAIT_TO_LEAVE = 5;
    private const float TRANSITION_DURATION = 0.3f;

    private readonly OrderedDictionary<ActorView, (Vector2 Start, Routine Routine)> m_currentCharacters = [];

    public override int CharacterLimit => 3;

    public override void DoInteraction(ActorView actorView)
    {
        Receive(actorView);
        var start = actorView.Node.Position;
        m_currentCharacters[actorView] = (start, StartRoutine(Visit(actorView, start)));
    }

    public override void LeaveInteraction(ActorView actorView)
    {
        actorView.LeaveInteraction();
        if (m_currentCharacters.Remove(actorView, out var visit))
            visit.Routine.Stop();
    }

    public override void LeaveImmediate()
    {
        foreach (var (guest, visit) in m_currentCharacters.ToArray())
        {
            guest.SetAnimation(CharacterAnimations.Walking);
            guest.Node.Position = visit.Start;
            LeaveInteraction(guest);
        }
    }

    protected override bool Admits(ActorView guest, bool isByManager) =>
        BuildingView.Building is not { Level: < 1 }
        && !m_currentCharacters.ContainsKey(guest)
        && m_currentCharacters.Count < CharacterLimit
        && (guest.CurrentGoingInteraction == this || (isByManager && DrawChance()));

    /// <summary>A second from close by, and up to three and a third from afar.</summary>
    private static IEnumerator<Wait> Walk(ActorView guest, Vector2 target)
    {
        var start = guest.Node.Position;
        var speed = 1 - 0.7f * MathF.Min(Vector2.Distance(start, target) / 3.5f, 1);
        for (var t = 0f; t < 1; )
        {
            t += Time.Delta * speed;
            guest.Node.Position = Vector2.Lerp(start, target, MathF.Min(t, 1));
            guest.m_animator.Face(target - start);
            yield return Wait.Frame;
        }
    }

    private IEnumerator<Wait> Visit(ActorView guest, Vector2 start)
    {
        yield return Wait.For(Walk(guest, EntranceTarget.Position));
        guest.LookAtTarget(BuildingView.CenterBuildingViewWithZ());
        guest.SetTriggerAnimation(CharacterAnimations.Clapping);
        yield return Wait.Seconds(WAIT_TO_LEAVE);

        guest.ResetTrigger(CharacterAnimations.Clapping);
        guest.SetAnimation(CharacterAnimations.Walking);
        yield return Wait.Seconds(TRANSITION_DURATION);
        yield return Wait.For(Walk(guest, start));
        LeaveInteraction(guest);
    }
}
