/*
 * Steps an enumerator from wait to wait, keeping the callers of nested enumerators on a stack so
 * that they act as one routine. Run takes steps until TakeStep reports a wait that still has to
 * pass; RoutineRunner resumes it later. An exception from a step or a condition ends the whole
 * routine, callers included.
 */
namespace Solmira.Engine.Routines;

/// <summary>The handle of running steps, from <see cref="Component.StartRoutine"/>.</summary>
public sealed class Routine
{
    private Stack<IEnumerator<Wait>>? m_callers;
    private IEnumerator<Wait> m_current;
    private Wait m_wait;
    /// <summary>
    /// The frame in which the latest wait began. RunIfDue skips the routine until a later one, so
    /// even Frames(0) lasts until the next frame.
    /// </summary>
    private long m_waitFrame;
    private double m_due;

    internal Routine(IEnumerator<Wait> steps) => Steps = m_current = steps;

    /// <summary>Whether the routine has finished, thrown or been stopped.</summary>
    public bool IsDone { get; private set; }

    /// <summary>What ended the routine, if it threw. It has been logged.</summary>
    public Exception? Error { get; private set; }

    /// <summary>
    /// Stays the outermost enumerator while m_current moves into nested ones, so StopRoutine can
    /// find the routine by it.
    /// </summary>
    internal IEnumerator<Wait> Steps { get; }
    internal bool WaitsForEndOfFrame => m_wait.Kind == WaitKind.EndOfFrame;

    /// <summary>No further step runs. A routine may stop itself.</summary>
    public void Stop() => IsDone = true;

    internal void RunIfDue(FrameTime time)
    {
        if (!IsDone && time.Count > m_waitFrame)
            Run(time, onlyIfDue: true);
    }

    internal void Run(FrameTime time, bool onlyIfDue = false)
    {
        try
        {
            if (onlyIfDue && !IsDue(time))
                return;
            while (!IsDone && TakeStep(time)) { }
        }
        catch (Exception exception)
        {
            (IsDone, Error) = (true, exception);
            Log.Exception(exception);
        }
    }

    /// <returns>Whether another step follows at once.</returns>
    private bool TakeStep(FrameTime time)
    {
        if (!m_current.MoveNext())
        {
            // A finished nested enumerator hands control back to its caller, which goes on in the
            // same frame.
            if (m_callers is { Count: > 0 })
                m_current = m_callers.Pop();
            else
                IsDone = true;
            return true;
        }

        m_wait = m_current.Current;
        if (m_wait.Subject is IEnumerator<Wait> nested)
        {
            (m_callers ??= new()).Push(m_current);
            m_current = nested;
            return true;
        }

        m_waitFrame = time.Count;
        // Frames(1) begun at frame 10 is due at 11.
        m_due = Reading(time) + m_wait.Amount;
        return m_wait.Kind == WaitKind.Condition && IsDue(time);
    }

    /// <summary>
    /// An end-of-frame wait is never due here, because RoutineRunner resumes it by calling Run
    /// without the check.
    /// </summary>
    private bool IsDue(FrameTime time) =>
        m_wait.Kind switch
        {
            WaitKind.Condition => ((Func<bool>)m_wait.Subject!)(),
            WaitKind.Task => ((Task)m_wait.Subject!).IsCompleted,
            WaitKind.EndOfFrame => false,
            _ => Reading(time) >= m_due,
        };

    private double Reading(FrameTime time) =>
        m_wait.Kind switch
        {
            WaitKind.Seconds => time.Now,
            WaitKind.RealSeconds => time.UnscaledNow,
            _ => time.Count,
        };
}
