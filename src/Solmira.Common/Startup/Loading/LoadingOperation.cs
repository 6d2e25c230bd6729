namespace Solmira.Common.Startup.Loading;

/// <summary>The usual step: it has a time-out, shows no line, and ends with <see cref="Succeed"/> or <see cref="Fail"/>.</summary>
public abstract class LoadingOperation : ILoadingOperation
{
    /// <summary>How most failure descriptions end.</summary>
    protected const string TRY_AGAIN = " Please try again. If the error persists, contact the support.";

    [Inject(Optional = true)]
    private readonly IFriendMode? m_friendMode = null;

    public virtual float Progress => IsDone ? 1 : 0;
    public virtual bool HasOwnBar => false;
    public virtual bool HasTimeout => true;
    public bool IsDone { get; private set; }
    public bool IsSuccess { get; private set; }
    public string FailMessage { get; protected set; } = "";
    public virtual string DisplayMessage => "";
    public virtual Action? FailRetryCallback => null;

    /// <summary>Leads home from a visit, since another player's save may fail any step.</summary>
    public Action? FailCancelCallback =>
        m_friendMode is { IsFriendMode: true } visit ? visit.LoadGameAsDefaultMode : null;

    public abstract string FailTitle { get; }
    public abstract string FailDescription { get; }

    [Inject]
    protected I18N Texts { get; private set; } = null!;
    protected bool HasTimedOut { get; private set; }

    public abstract IEnumerator<Wait> Load(LoadingArguments args);

    void ILoadingOperation.OnTimedOut() => HasTimedOut = true;

    protected void Succeed() => (IsDone, IsSuccess) = (true, true);

    protected void Fail(string message = "") => (IsDone, IsSuccess, FailMessage) = (true, false, message);

    /// <summary>Fails the step for want of something that an earlier one should have done; the caller throws the result.</summary>
    protected InvalidOperationException BrokenPrecondition(string message)
    {
        Fail(message);
        return new InvalidOperationException(message);
    }
}

/// <summary>A step without waits of its own: it ends inside <see cref="Start"/>, or in a callback that it hands out there.</summary>
public abstract class SimpleLoadingOperation : LoadingOperation
{
    public sealed override IEnumerator<Wait> Load(LoadingArguments args)
    {
        Start(args);
        yield break;
    }

    protected abstract void Start(LoadingArguments args);
}
