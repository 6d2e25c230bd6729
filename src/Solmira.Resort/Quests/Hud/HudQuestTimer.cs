namespace Solmira.Resort.Quests.Hud;

/// <summary>The clock of a timed quest's entry: hours, then minutes, then seconds, and at last a tick or a cross.</summary>
internal sealed class HudQuestTimer : Component
{
    internal required Image m_clock;
    internal required Image m_timerBackground;
    internal required Label m_timerText;

    private TimerStatus m_timerStatus = TimerStatus.New;

    public static Node Template(out HudQuestTimer timer) =>
        Kit.Row(
                Kit.Icon(out var clock, 42).Named("Clock"),
                Kit.Plate(Color.White, Kit.Text(Theme.Small with { Size = 22 }, out var text))
                    .Padded(6, 0)
                    .Out(out Image background)
            )
            .Named("Timer")
            .Gap(-4)
            .With(
                timer = new HudQuestTimer
                {
                    m_clock = clock,
                    m_timerBackground = background,
                    m_timerText = text,
                }
            );

    public void UpdateTimer(DateTime now, Quest quest)
    {
        var (status, left) = (quest.TimerStatusAt(now), quest.TimeLimit - now);
        if (status != TimerStatus.OnGoing)
            ChangeTimerState(status);
        else if (left.TotalHours >= 1)
            CountDown(TimerStatus.OnGoing, left.FormatTimeTotalHours());
        else
            CountDown(TimerStatus.Close, left.Minutes < 1 ? $"{left.Seconds}s" : $"{left.Minutes}m");
    }

    private void CountDown(TimerStatus status, string text)
    {
        ChangeTimerState(status);
        m_timerText.Text = text;
    }

    private void ChangeTimerState(TimerStatus status)
    {
        if (status == m_timerStatus)
            return;
        m_timerStatus = status;
        m_clock.Sprite = Art.Get($"{QuestAssets.ART}clock-{status}".ToLowerInvariant());
        m_timerBackground.Node.SetActive(status is TimerStatus.OnGoing or TimerStatus.Close);
        m_timerBackground.Color = status == TimerStatus.Close ? Theme.Danger.Shade : Theme.Secondary.Shade;
    }
}
