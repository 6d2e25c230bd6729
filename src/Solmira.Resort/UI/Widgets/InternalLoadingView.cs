namespace Solmira.Resort.UI.Widgets;

/// <summary>Covers a screen while it waits for the backend.</summary>
internal sealed class InternalLoadingView : Component
{
    private const int DOTS = 3;
    private const float SECONDS_A_DOT = 0.5f;

    internal required Node m_container;
    internal required Label m_processingText;

    [Inject]
    private readonly I18N m_i18N = null!;

    private float m_dotCount;

    public bool IsShown { get; private set; }

    private string[] Texts => field ??= [.. Enumerable.Range(0, DOTS + 1).Select(TextWith)];

    /// <summary>Fills its parent.</summary>
    public static Node Template(out InternalLoadingView view)
    {
        var sign = Kit.Column(Kit.Icon("resort/icons/appeal", 140).Spinning(3), Kit.Number(out var text));
        var container = Kit.Screen(ResortKit.Dusk(), sign).Hidden();
        return Kit.Screen(container)
            .Named("Waiting")
            .With(view = new InternalLoadingView { m_container = container, m_processingText = text });
    }

    public void Show()
    {
        m_dotCount = 0;
        m_processingText.Text = Texts[0];
        m_container.SetActive(IsShown = true);
    }

    public void Hide() => m_container.SetActive(IsShown = false);

    protected override void OnLateUpdate()
    {
        if (!IsShown)
            return;
        m_processingText.Text = Texts[(int)(m_dotCount / SECONDS_A_DOT) % Texts.Length];
        m_dotCount += Time.Delta;
    }

    // The dots still to come are there but invisible, so that the text keeps its width.
    private string TextWith(int dots) =>
        $"{m_i18N.Get("screen.in_game_loading.loading")} {new string('.', dots)}"
        + (dots < DOTS ? $"<color=#0000>{new string('.', DOTS - dots)}</color>" : "");
}
