namespace Solmira.Common.Startup.Loading;

/// <summary>What the loading screen and its failure dialog need to know of a step, or of a whole group.</summary>
public interface ILoadingStatus
{
    /// <summary>From 0 to 1.</summary>
    float Progress { get; }
    bool IsDone { get; }
    bool IsSuccess { get; }

    /// <summary>The technical cause of a failure, for the log.</summary>
    string FailMessage { get; }

    /// <summary>The line under the progress bar.</summary>
    string DisplayMessage { get; }

    /// <summary>Runs on "Retry" instead of a new attempt.</summary>
    Action? FailRetryCallback { get; }

    /// <summary>Gives the failure dialog a cancel button.</summary>
    Action? FailCancelCallback { get; }
    string FailTitle { get; }
    string FailDescription { get; }
}

/// <summary>One step of a loading group. It is made and injected anew for every attempt.</summary>
public interface ILoadingOperation : ILoadingStatus
{
    /// <summary>Whether the bar shows this step's progress alone while it runs.</summary>
    bool HasOwnBar { get; }

    /// <summary>Whether the group gives up on the step when its progress stands still for too long.</summary>
    bool HasTimeout { get; }

    IEnumerator<Wait> Load(LoadingArguments args);

    /// <summary>The group has given up on the step. Its routine runs on, and a retry makes a second step beside it.</summary>
    void OnTimedOut();
}

/// <summary>The groups that a step is written for. Which steps a group runs is up to <see cref="LoadingSettings"/>.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class LoadingGroupAttribute(params string[] names) : Attribute
{
    public IReadOnlyList<string> Names => names;
}

public static class GroupNames
{
    public const string LOADING = "loading";
    public const string BATTLE = "battle";
    public const string GAME = "game";
    public const string FRIEND_LOAD = "friendLoad";
}
