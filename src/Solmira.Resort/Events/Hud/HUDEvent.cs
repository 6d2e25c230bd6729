using Solmira.Common.Hud;
using Solmira.Common.UI.Raycasting;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Events.Screens;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Events.Hud;

/// <summary>An event's icon. The strip gives it another event whenever it is rebuilt.</summary>
internal sealed class HUDEvent(HUDEvents strip) : HUDBase
{
    public const float HEIGHT = 140;

    internal required Button m_button;
    internal required Image m_iconImage;
    internal required Label m_timeText;
    internal required Node m_notificationIcon;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly EventFinishFlow m_finishFlow = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private double m_nextRefresh;

    public IEvent? Event { get; private set; }
    public Node ExplosionTarget => m_iconImage.Node;

    private DateTime Now => m_timeManager.UtcNow;

    public static Node Template(HUDEvents strip)
    {
        var medal = Kit.Stack(
            Kit.Skill(ButtonStyle.Magic, out var icon, 108),
            Kit.Tag(out var time).AtLeast(108).AtMost(122).Pinned(Anchor.Bottom, 0, 2),
            Kit.Alert().Pinned(Anchor.TopRight, -14, -20).Pulsing(1.15f, 0.5f).Out(out var mark)
        );
        icon.Node.Sized(78);
        return Kit.Tappable(out var button, medal)
            .With(new PaleWhileLocked())
            .Padded(new Edges(8, 0, 8, 24))
            .AsWidget(
                "Event",
                new HUDEvent(strip)
                {
                    m_button = button,
                    m_iconImage = icon,
                    m_timeText = time,
                    m_notificationIcon = mark,
                }
            );
    }

    public void SetEvent(IEvent? shown)
    {
        Event = shown;
        if (shown is null)
            return;
        var tokens = shown.Modules.Select(module => module.EventItem).OfType<IItem>();
        m_iconImage.Sprite =
            tokens.Select(token => m_assetService.GetItemSprite(token, "_bigger")).OfType<Sprite>().FirstOrDefault()
            ?? m_assetService.GetEventEmblem(shown.Data)
            ?? m_assetService.GetEventIcon();
        Refresh(shown);
    }

    public void CheckForNotification() => m_notificationIcon.SetActive(Event?.HasRewardToCollect() == true);

    public void OnButtonClicked()
    {
        if (Event is null)
            return;
        if (Event.DateRange.IsTimeInBetween(Now))
        {
            Event.OnHUDInteraction();
            m_screenManager.GetScreen<EventScreen>().Show(new EventScreenController(Event));
        }
        else if (Event.DateRange.Start > Now)
            strip.m_hudEventBallon.EnableBalloon(Event, Node);
        else
            FinishIfEnded(isAskedFor: true);
    }

    /// <summary>Closes an event for good. It need not be the one that the icon holds by now.</summary>
    public void FinishEvent(IEvent ended)
    {
        ended.OnEventFinished();
        m_eventManager.RemoveCollectedEvent(ended.InstanceId);
        strip.LoadEvents();
    }

    protected override void OnCreate()
    {
        m_button.Clicked += OnButtonClicked;
        Listen<OnCollectMilestoneSignal>(CheckForNotification);
        Listen<OnScreenAfterHideSignal>(OnScreenAfterHide);

        // Not at once: the event's modules may hear of the gain after this icon does.
        Listen<OnStorageAddItemSignal>(() => m_nextRefresh = 0);
    }

    protected override void OnUpdate()
    {
        if (Event is not null && Time.Now >= m_nextRefresh)
            Refresh(Event);
    }

    private void Refresh(IEvent shown)
    {
        m_nextRefresh = Time.Now + 1;
        m_timeText.Text = shown.DateRange.Start > Now ? m_i18N.Get("word.soon") : m_i18N.TimeLeftOf(shown, Now);
        CheckForNotification();
    }

    private void OnScreenAfterHide(OnScreenAfterHideSignal signal)
    {
        if (signal.Screen is not EventScreen)
            return;
        CheckForNotification();
        FinishIfEnded(isAskedFor: false);
    }

    private void FinishIfEnded(bool isAskedFor)
    {
        if (Event?.DateRange.End < Now)
            m_finishFlow.Start(Event, this, isAskedFor);
    }
}
