namespace Solmira.Common.Tutorial.Steps.Flow;

/// <summary>Jumps to another step of the same tutorial if a condition holds, and otherwise goes on.</summary>
internal abstract class ConditionalTutorialStep(TutorialBaseStep goTo) : InstantTutorialStep
{
    protected abstract bool CheckCondition();

    protected sealed override void Execute()
    {
        if (CheckCondition())
            JumpTo(goTo);
    }
}

/// <summary>Jumps on the answer to a question that is put to a service.</summary>
internal sealed class JumpIfTutorialStep<TService>(Predicate<TService> condition, TutorialBaseStep goTo)
    : ConditionalTutorialStep(goTo)
    where TService : class
{
    [Inject]
    private readonly TService m_service = null!;

    protected override bool CheckCondition() => condition(m_service);
}
