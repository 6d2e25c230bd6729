/*
 * Keeps started routines in one list and resumes them in two passes a frame, one for those that
 * are due and one for those waiting for the end of the frame, which then drops the finished ones.
 */
namespace Solmira.Engine.Routines;

/// <summary>Resumes a game's routines in the order in which they were started.</summary>
internal sealed class RoutineRunner
{
    private readonly List<Routine> m_routines = [];
    private readonly FrameTime m_time;

    public RoutineRunner(Runtime runtime)
    {
        m_time = runtime.FrameTime;
        runtime.EveryFrame(FramePhase.Routines, ResumeDue);
        runtime.EveryFrame(FramePhase.EndOfFrame, ResumeAtEndOfFrame);
    }

    public void Start(Routine routine)
    {
        m_routines.Add(routine);
        routine.Run(m_time);
    }

    private void ResumeDue()
    {
        // The count is taken first, so routines started during the pass wait for a later one.
        for (int i = 0, count = m_routines.Count; i < count; i++)
            m_routines[i].RunIfDue(m_time);
    }

    private void ResumeAtEndOfFrame()
    {
        for (int i = 0, count = m_routines.Count; i < count; i++)
            if (m_routines[i].WaitsForEndOfFrame)
                m_routines[i].Run(m_time);
        m_routines.RemoveAll(static routine => routine.IsDone);
    }
}
