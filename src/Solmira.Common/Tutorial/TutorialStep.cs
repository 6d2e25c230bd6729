namespace Solmira.Common.Tutorial;

/// <summary>A step that decides by itself when it is complete.</summary>
internal abstract class TutorialStep : TutorialBaseStep
{
    public sealed override void ListenAll()
    {
        base.ListenAll();
        OnStart();
    }

    public sealed override void ForceComplete() => Complete(OnComplete, isForced: true);

    public void CompleteStep() => Complete(OnComplete, isForced: false);

    protected abstract void OnStart();

    protected virtual void OnComplete() { }

    /// <summary>Completes the step at the first signal that passes the test.</summary>
    protected void CompleteOn<TSignal>(Predicate<TSignal> test) =>
        Listen<TSignal>(signal =>
        {
            if (test(signal))
                CompleteStep();
        });
}

/// <summary>A step that does one thing and is complete at once.</summary>
internal abstract class InstantTutorialStep : TutorialStep
{
    protected abstract void Execute();

    protected sealed override void OnStart()
    {
        Execute();
        CompleteStep();
    }
}

/// <summary>A step that the first <typeparamref name="CS1"/> completes, even one that its own start fires.</summary>
internal abstract class TutorialStep<CS1> : TutorialBaseStep
    where CS1 : class
{
    public override void ListenAll()
    {
        base.ListenAll();
        Listen<CS1>(CompleteStep);
        OnStart();
    }

    public sealed override void ForceComplete() => Complete(() => OnComplete(null), isForced: true);

    public void CompleteStep(CS1 signal) => Complete(() => OnComplete(signal), isForced: false);

    protected virtual void OnStart() { }

    /// <param name="signal">Null if the step was forced.</param>
    protected virtual void OnComplete(CS1? signal) { }
}

/// <summary>
/// A step that the first <typeparamref name="SS1"/> starts and the first <typeparamref name="CS1"/> completes.
/// Nothing calls this yet.
/// </summary>
internal abstract class TutorialStep<SS1, CS1> : TutorialStep<CS1>
    where CS1 : class
{
    protected abstract void OnStart(SS1 signal);

    protected sealed override void OnStart() => Listen<SS1>(StartStep);

    private void StartStep(SS1 signal)
    {
        SignalBus.Unsubscribe<SS1>(StartStep);
        OnStart(signal);
    }
}
