using Solmira.Campaign.Battle.Rounds;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Rounds;

/// <summary>Waits for the next preparation. Nothing calls this yet.</summary>
internal sealed class WaitRoundStartTutorialStep : TutorialStep
{
    protected override void OnStart() =>
        CompleteOn<OnRoundStateStartedSignal>(signal => signal.CurrentState is PreparationState);
}

/// <summary>Waits until a round next enters a state. Unlock the player if a first-encounter card may come in between.</summary>
internal sealed class WaitRoundStateStartTutorialStep<TState>(bool unlockPlayer = false) : TutorialStep
    where TState : IState
{
    public override string Description() => $"{base.Description()} [[{typeof(TState).Name}]]";

    protected override void OnStart()
    {
        if (unlockPlayer)
            LockManager.Unlock();
        CompleteOn<OnRoundStateStartedSignal>(signal => signal.CurrentState is TState);
    }

    protected override void OnComplete() => LockManager.Lock();
}
