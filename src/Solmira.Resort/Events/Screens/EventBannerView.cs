using Solmira.Common.UI.Feedback;
using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Events.Screens;

/// <summary>A poster of the first running event, which leads to its screen.</summary>
internal sealed class EventBannerView : Component
{
    internal required Label m_eventNameText;
    internal required Label m_seasonText;
    internal required Label m_timeRemainingText;
    internal required Image m_eventBanner;
    internal required Button m_eventButton;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private IEvent? m_currentEvent;

    public static Node Template(out EventBannerView view)
    {
        var texts = Kit.Column(
            Kit.Text(Theme.Title, out var name),
            Kit.Number(out var season),
            EventScreen.Clock(out var time)
        );
        var poster = Kit.Stack(Kit.Picture(out var banner).Fill(), texts.Gap(-2).AtMost(420)).Sized(880, 220);
        return Kit.Tappable(out var button, poster)
            .Named("EventBanner")
            .Hidden()
            .With(
                view = new EventBannerView
                {
                    m_eventNameText = name,
                    m_seasonText = season,
                    m_timeRemainingText = time,
                    m_eventBanner = banner,
                    m_eventButton = button,
                }
            );
    }

    /// <summary>Hides the banner if no event is running.</summary>
    public void CheckForActiveEvents()
    {
        m_currentEvent = m_eventManager.GetCurrentEvents().FirstOrDefault();
        Node.SetActive(m_currentEvent is not null);
        if (m_currentEvent is not { } shown)
            return;
        m_eventNameText.Text = m_i18N.NameOf(shown);
        m_seasonText.Text = m_i18N.SeasonOf(shown);
        m_assetService.ChangeFontByPreset(m_seasonText, shown.Data.TextStyle);
        m_eventBanner.Sprite = m_assetService.GetEventBannerResourceSprite(shown.Data.ScreenUpperBanner);
        OnUpdate();
    }

    public void OnEventButtonClick()
    {
        if (m_currentEvent is not null)
            m_screenManager.GetScreen<EventScreen>().Show(new EventScreenController(m_currentEvent));
    }

    protected override void OnCreate() => m_eventButton.Clicked += OnEventButtonClick;

    protected override void OnUpdate()
    {
        if (m_currentEvent is not null)
            m_timeRemainingText.Text = m_i18N.TimeLeftOf(m_currentEvent, m_timeManager.UtcNow);
    }
}
