using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Campaign.BattleMeta.Hud;

/// <summary>The time that the fight has left. Its last seconds beat in red; a round without a limit shows no clock.</summary>
internal sealed class TimerView : Component
{
    private const float HURRY_SECONDS = 10;

    internal required Label m_timer;

    public static Node Template() =>
        Kit.Counter("clock", out var timer).Named("Timer").Wide(240).With(new TimerView { m_timer = timer });

    public static string Format(float seconds) => $"{(int)(seconds / 60):00}:{(int)(seconds % 60):00}";

    protected override void OnCreate()
    {
        Listen<OnRoundStartedSignal>(OnRoundStarted);
        Listen<OnTimerUpdateSignal>(OnTimerUpdate);
        Listen<OnTimerEndSignal>(() => Show(0, m_timer.TextColor));
    }

    private void OnRoundStarted(OnRoundStartedSignal signal)
    {
        var duration = signal.BattleInfo.RoundSettings.Duration;
        Node.SetActive(duration > 0);
        Show(duration, Color.White);
    }

    private void OnTimerUpdate(OnTimerUpdateSignal signal)
    {
        // Every fight ends with a zero, however much time it had left, and the clock is to keep what that was.
        if (signal.CurrentTime <= 0)
            return;
        var isShort = signal.CurrentTime < HURRY_SECONDS;
        Show(signal.CurrentTime, isShort ? Theme.Danger.Light : m_timer.TextColor);
        if (isShort)
            m_timer.Node.TweenScale(1, 0.3f).From(1.25f).Unscaled();
    }

    private void Show(float seconds, Color color)
    {
        m_timer.Text = Format(seconds);
        m_timer.TextColor = color;
    }
}
