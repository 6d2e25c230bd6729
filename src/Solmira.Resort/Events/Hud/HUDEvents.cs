using Solmira.Resort.Economy.Events;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Events.Hud;

/// <summary>The strip of icons for the events that wait to be closed, that run, and that are about to start.</summary>
internal sealed class HUDEvents : HUDWidget
{
    private const int DEFAULT_EVENT_HUD_ICONS_LIMIT = 2;
    private const int DEFAULT_EVENT_HUD_ICONS_THRESHOLD_TIME = 24;

    internal required HudEventBalloon m_hudEventBallon;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    private readonly List<HUDEvent> m_hudEventPool = [];
    private int m_maxEventButtons;
    private int m_minTimeToShowEvent;

    public IReadOnlyList<HUDEvent> HUDEventPool => m_hudEventPool;

    public static Node Template(out HUDEvents strip) =>
        Kit.Row(HudEventBalloon.Template(out var balloon))
            .Gap(0)
            .Tall(HUDEvent.HEIGHT)
            .AsWidget("Events", strip = new HUDEvents { m_hudEventBallon = balloon });

    public List<HUDEvent> GetActiveHUDEvents() => m_hudEventPool.FindAll(icon => icon.IsVisible);

    public override void Visible() => Visible(enableChildren: true);

    public override void Invisible() => Invisible(disableChildren: true);

    public void Visible(bool enableChildren)
    {
        base.Visible();
        foreach (var icon in m_hudEventPool.Where(icon => enableChildren && icon.Event is not null))
            icon.Visible();
    }

    public void Invisible(bool disableChildren)
    {
        base.Invisible();
        if (disableChildren)
            m_hudEventPool.ForEach(icon => icon.Invisible());
    }

    public bool CanLoadEvent(IEvent upcoming) =>
        (upcoming.DateRange.Start - m_timeManager.UtcNow).TotalMinutes < m_minTimeToShowEvent * 60;

    public void LoadEvents()
    {
        var ended = m_eventManager.GetPreviousEvents().ToLookup(WaitsToBeClosed);
        foreach (var over in ended[false])
            over.OnEventFinished();

        IEvent[] all =
        [
            .. ended[true],
            .. m_eventManager.GetCurrentEvents(),
            .. m_eventManager.GetNextEvents().Where(CanLoadEvent),
        ];
        var shown = all.Where(one => one.Data.HasHudButton).Take(m_maxEventButtons).ToList();
        while (m_hudEventPool.Count < shown.Count)
            m_hudEventPool.Add(Node.Spawn<HUDEvent>(HUDEvent.Template(this)));
        foreach (var (index, icon) in m_hudEventPool.Index())
        {
            icon.SetEvent(shown.ElementAtOrDefault(index));
            if (icon.Event is null)
                icon.Invisible();
            else
                icon.Visible();
        }
    }

    protected override void Wire()
    {
        m_maxEventButtons = m_settings.Get("", "limit_of_event_hud_icons", DEFAULT_EVENT_HUD_ICONS_LIMIT);
        m_minTimeToShowEvent = m_settings.Get(
            "",
            "event_icon_hud_threshold_time",
            DEFAULT_EVENT_HUD_ICONS_THRESHOLD_TIME
        );
        m_eventManager.OnEventStarted += UpdateEvents;
        m_eventManager.OnEventFinished += UpdateEvents;
        LoadEvents();
    }

    private void UpdateEvents(IEvent changed) => LoadEvents();

    /// <summary>One that was closed stays so, even if a later table holds a prize that would have been won.</summary>
    private bool WaitsToBeClosed(IEvent ended) =>
        !m_eventManager.WasClosed(ended.InstanceId)
        && (ended.HasRewardToCollect() || m_eventManager.UncollectedEvents.Contains(ended.InstanceId));
}
