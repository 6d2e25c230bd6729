namespace Solmira.Engine.Tweens;

/// <summary>Tweens laid out on one clock. No step or call is skipped, however long a frame is.</summary>
public sealed class Sequence : Tween
{
    private readonly List<(float Start, Tween Tween)> m_steps = [];
    private float m_lastStart;
    private float m_position;

    internal Sequence()
        : base(null, 0, Tweens.Ease.Linear) { }

    public Sequence Append(Tween step) => Insert(Duration, step);

    /// <summary>Starts a step together with the one added last.</summary>
    public Sequence Join(Tween step) => Insert(m_lastStart, step);

    public Sequence Insert(float start, Tween step)
    {
        if (step.IsEndless)
            throw new ArgumentException("A step of a sequence must end; loop the sequence instead.", nameof(step));

        step.IsNested = true;
        var index = m_steps.Count;
        while (index > 0 && m_steps[index - 1].Start > start)
            index--;
        m_steps.Insert(index, (start, step));
        m_lastStart = start;
        Duration = Math.Max(Duration, start + step.TotalDuration);
        return this;
    }

    private protected override void Apply(float progress)
    {
        var previous = m_position;
        m_position = (progress > 1 ? 1 : progress) * Duration;
        if (m_position >= previous)
            PlayForwards();
        else
            PlayBackwards();
    }

    private protected override void Undo()
    {
        m_position = 0;
        for (var i = m_steps.Count - 1; i >= 0; i--)
            m_steps[i].Tween.Rewind();
    }

    private protected override void EndPass(float progress, bool restarts)
    {
        Apply(progress);
        if (restarts)
            Undo();
    }

    private void PlayForwards()
    {
        // A step's callback may kill or rewind the sequence, so both are looked at anew for each step.
        for (var i = 0; i < m_steps.Count && IsAlive && m_steps[i].Start <= m_position; i++)
        {
            if (!m_steps[i].Tween.IsComplete)
                m_steps[i].Tween.Seek(TimeWithin(i));
        }
    }

    private void PlayBackwards()
    {
        for (var i = m_steps.Count - 1; i >= 0 && IsAlive; i--)
        {
            var (start, step) = m_steps[i];
            if (m_position < start)
                step.Rewind();
            else if (TimeWithin(i) < step.TotalDuration)
                step.Seek(TimeWithin(i));
        }
    }

    /// <summary>Compares with the same sum that gave the duration, so rounding cannot leave a step unfinished.</summary>
    private float TimeWithin(int index)
    {
        var (start, step) = m_steps[index];
        return m_position >= start + step.TotalDuration ? step.TotalDuration : m_position - start;
    }
}
