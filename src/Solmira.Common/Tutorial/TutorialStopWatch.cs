namespace Solmira.Common.Tutorial;

/// <summary>The game time that a step took.</summary>
internal sealed class TutorialStopWatch
{
    private double m_startTime;

    public float TimeElapsed { get; private set; }

    public void Start() => (TimeElapsed, m_startTime) = (0, Time.Now);

    public void End() => TimeElapsed = (float)(Time.Now - m_startTime);
}
