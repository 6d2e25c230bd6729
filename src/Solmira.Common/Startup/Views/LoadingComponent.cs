using Solmira.Common.UI.Feedback;

namespace Solmira.Common.Startup.Views;

/// <summary>
/// Shields the screen while a request runs. After a time it gives up and says so, but cancels nothing.
/// Nothing calls this yet.
/// </summary>
internal sealed class LoadingComponent : Component
{
    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly FloatingText.PoolManager m_floatingTexts = null!;

    internal required Label m_loadingText;

    private float m_timeOut;
    private float m_timer;

    public static Node Template() =>
        Kit.Screen(Kit.Scrim(), Kit.Column(Kit.Icon("clock", 120), Kit.Text(Theme.Number, out var text)))
            .Hidden()
            .With(new LoadingComponent { m_loadingText = text });

    public void Show(string messageKey)
    {
        (m_timer, m_loadingText.Text) = (0, m_i18N.Get(messageKey));
        Node.SetActive(true);
    }

    public void Hide() => Node.SetActive(false);

    protected override void OnStart() => m_timeOut = m_settings.Get("", "server_time_out", 15f);

    protected override void OnUpdate()
    {
        m_timer += Time.Delta;
        if (m_timer < m_timeOut)
            return;
        m_floatingTexts.Create(new(m_i18N.Get("loading.time_out")));
        Hide();
    }
}
