using Solmira.Common.Services.Analytics;
using Solmira.Common.Services.Benchmarks;
using static Solmira.Common.Services.Analytics.LoadingStepAnalyticsSignal;

namespace Solmira.Common.Startup.Loading;

/// <summary>A running group as its scene sees it. The texts and callbacks are those of the current step.</summary>
public interface ILoadingOperationGroup : ILoadingStatus
{
    ILoadingOperation? FailedLoadingOperation { get; }
}

/// <summary>A group as the object that runs it sees it.</summary>
public interface ILoadingOperationHandler
{
    bool IsDone { get; }

    IEnumerator<Wait> Begin();
}

/// <summary>Runs steps one after another, at most one a frame, until one fails. A group is used once.</summary>
public sealed class LoadingOperationGroup(
    LoadingArguments arguments,
    ILoadingOperation[] steps,
    IBenchmarkManager benchmarks,
    SignalBus signalBus
) : ILoadingOperationGroup, ILoadingOperationHandler
{
    // A step that takes longer waits for the network or the player, which quicker frames cannot help.
    private const double LONGEST_HURRY = 0.25;

    private readonly LoadingTimeout m_timeout = new();
    private int m_current;
    private double m_hurryUntil;

    public bool IsDone { get; private set; }
    public bool IsSuccess { get; private set; }
    public string FailMessage { get; private set; } = "";
    public ILoadingOperation? FailedLoadingOperation { get; private set; }
    public string DisplayMessage => Current?.DisplayMessage ?? "";
    public string FailTitle => Current?.FailTitle ?? "";
    public string FailDescription => Current?.FailDescription ?? "";
    public Action? FailRetryCallback => Current?.FailRetryCallback;
    public Action? FailCancelCallback => Current?.FailCancelCallback;

    public float Progress
    {
        get
        {
            if (Current is { HasOwnBar: true } own)
                return own.Progress;
            var sum = 0f;
            foreach (var step in steps)
                sum += step.Progress;
            return steps.Length == 0 ? 0 : sum / steps.Length;
        }
    }

    internal IEnumerable<ILoadingOperation> SucceededSteps => steps.Take(m_current);

    private ILoadingOperation? Current => m_current < steps.Length ? steps[m_current] : null;

    public IEnumerator<Wait> Begin()
    {
        var (scene, start) = (Runtime.Current.Scenes.Active.Name, Time.RealSinceStart);
        m_hurryUntil = start + LONGEST_HURRY;
        yield return NextFrame();
        for (var lastStart = Time.FrameCount; Current is { } step; m_current++)
        {
            // A step that had to wait has let its frame pass already.
            if (Time.FrameCount == lastStart)
                yield return NextFrame();
            (lastStart, m_hurryUntil) = (Time.FrameCount, Time.RealSinceStart + LONGEST_HURRY);
            var key = $"{scene}::{step.GetType().FullName}";
            Report(LoadingStepStatus.Start, seconds: 0);
            benchmarks.StartNew(key);
            yield return Wait.For(Run(step));
            benchmarks.Stop(key);
            if (IsDone)
                yield break;
            Report(LoadingStepStatus.Completed, benchmarks.ElapsedTime(key) / 1000f);
        }
        LoadingTimeout.Reset();
        (IsDone, IsSuccess) = (true, true);
        Runtime.Current.Hurry();
        signalBus.Fire(new LoadingCompleteAnalyticsSignal((float)(Time.RealSinceStart - start), scene));

        void Report(LoadingStepStatus status, float seconds) =>
            signalBus.Fire(new LoadingStepAnalyticsSignal(status, scene, Current!.GetType().Name, seconds, m_current));
    }

    private IEnumerator<Wait> Run(ILoadingOperation step)
    {
        m_timeout.Start(Progress);
        var routine = Coroutiner.DoCoroutine(step.Load(arguments));
        while (!step.IsDone && routine.Error is null)
        {
            if (step.HasTimeout && m_timeout.HasRunOut(Progress))
            {
                m_timeout.Lengthen();
                step.OnTimedOut();
                Fail(step, step.FailMessage);
                yield break;
            }
            yield return NextFrame();
        }
        if (step is { IsDone: true, IsSuccess: true })
            yield break;
        LoadingTimeout.Reset();
        Fail(step, step.IsDone ? step.FailMessage : routine.Error!.Message);
    }

    private Wait NextFrame()
    {
        if (Time.RealSinceStart < m_hurryUntil)
            Runtime.Current.Hurry();
        return Wait.Frame;
    }

    private void Fail(ILoadingOperation step, string message) =>
        (IsDone, FailedLoadingOperation, FailMessage) = (true, step, message);
}
