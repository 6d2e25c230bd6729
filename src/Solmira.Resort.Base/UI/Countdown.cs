namespace Solmira.Resort.UI;

/// <summary>The time left of something, which keeps itself up to date while it is shown.</summary>
internal sealed class Countdown : Component
{
    internal required Label m_text;
    internal ProgressBar? m_bar;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    private DateTime? m_end;
    private TimeSpan m_total;
    private long m_shownSeconds = -1;

    /// <summary>Another second is shown: the moment to price a speed-up again.</summary>
    public event Action? Ticked;

    /// <summary>Raised once, in the first frame that it is shown with no time left.</summary>
    public event Action? Finished;

    /// <summary>How the time is written.</summary>
    public Func<TimeSpan, string> Format { get; set; } = static left => left.FormatTimeWithZeros();

    /// <summary>Null while it stands still.</summary>
    public DateTime? End => m_end;
    public TimeSpan Left { get; private set; }

    /// <summary>For what lasts for days: "1d4h", and nothing once it is over.</summary>
    public static string LongForm(TimeSpan left) =>
        left.ToDisplayableDateTimeRelevantParts(relevantParts: 2, useSpace: false);

    /// <param name="total">The whole wait, by which the bar is measured.</param>
    public void Run(DateTime end, TimeSpan total = default)
    {
        m_end = end;
        Write(end - m_timeManager.UtcNow, total);
    }

    /// <summary>Shows a time that stands still.</summary>
    public void Show(TimeSpan left, TimeSpan total = default)
    {
        m_end = null;
        Write(left, total);
    }

    protected override void OnUpdate()
    {
        if (m_end is not { } end)
            return;
        if (Write(end - m_timeManager.UtcNow, m_total))
            Ticked?.Invoke();
        if (Left > TimeSpan.Zero || m_end != end)
            return;
        m_end = null;
        Finished?.Invoke();
    }

    /// <returns>Whether the text has changed.</returns>
    private bool Write(TimeSpan left, TimeSpan total)
    {
        (Left, m_total) = (left > TimeSpan.Zero ? left : TimeSpan.Zero, total);
        m_bar?.Jump(total > TimeSpan.Zero ? MathX.Clamp01(1 - (float)(Left / total)) : 0);
        var seconds = (long)Math.Ceiling(Left.TotalSeconds);
        if (seconds == m_shownSeconds)
            return false;
        m_shownSeconds = seconds;
        m_text.Text = Format(TimeSpan.FromSeconds(seconds));
        return true;
    }
}
