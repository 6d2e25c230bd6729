using Solmira.Resort.Economy.Events;
using Solmira.Resort.Events.Screens;

namespace Solmira.Resort.Events.Hud;

/// <summary>Counts down to an event's start below its icon, until the next press anywhere.</summary>
internal sealed class HudEventBalloon : Component, IDismissible
{
    internal required Label m_eventNameText;
    internal required Label m_timerText;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    private IEvent m_event = null!;
    private bool m_isNew;

    bool IDismissible.CanBeDismissed => Node.IsActive;

    public static Node Template(out HudEventBalloon balloon) =>
        Kit.Bubble(
                Kit.Heading(out var name),
                Kit.Row(Kit.Body("screen.event.starts_in"), EventScreen.Clock(out var timer)).Gap(Theme.SMALL_GAP),
                Kit.BubbleArrow(Anchor.Top)
            )
            .Named("EventBalloon")
            .Pinned(Anchor.Bottom, 0, -96)
            .Hidden()
            .Entering(0)
            .With(balloon = new HudEventBalloon { m_eventNameText = name, m_timerText = timer });

    public void EnableBalloon(IEvent currentEvent, Node hudButton)
    {
        (m_event, m_isNew) = (currentEvent, true);
        Node.Position = Node.Position with { X = hudButton.CenterOnWorld().X };
        m_eventNameText.Text = m_i18N.GetOrDefault($"tooltip.event.{m_event.Data.Id}.name", m_i18N.NameOf(m_event));
        Node.MoveToFront();
        Node.SetActive(true);
        m_screenManager.NoteDismissible(this);
    }

    public void DisableBalloon() => Node.SetActive(false);

    void IDismissible.Dismiss() => DisableBalloon();

    protected override void OnLateUpdate()
    {
        // A quick click presses in the very frame in which it opens the balloon.
        var left = m_event.DateRange.Start - m_timeManager.UtcNow;
        if (left < TimeSpan.Zero || (Pointer.WentDown && !m_isNew))
            DisableBalloon();
        else
            m_timerText.Text = left.FormatTimeWithZeros();
        m_isNew = false;
    }
}
