using Solmira.Common.Hud.Processing;

namespace Solmira.Resort.UI.Widgets;

/// <summary>Covers a screen while it waits for the backend.</summary>
internal sealed class InternalLoadingView : Component
{
    internal required Node m_container;
    internal required Label m_processingText;

    [Inject]
    private readonly I18N m_i18N = null!;

    // Null while hidden.
    private WaitingDots? m_dots;

    public bool IsShown => m_dots is not null;

    /// <summary>Fills its parent.</summary>
    /// <param name="dims">False where the parent is empty meanwhile, and has no edge for the dusk to end at.</param>
    public static Node Template(out InternalLoadingView view, bool dims = true)
    {
        var sign = Kit.Column(Kit.Icon("resort/icons/appeal", 140).Spinning(3), Kit.Number(out var text));
        var container = Kit.Screen(dims ? ResortKit.Dusk() : Kit.Screen().Solid(), sign).Hidden();
        return Kit.Screen(container)
            .Named("Waiting")
            .With(view = new InternalLoadingView { m_container = container, m_processingText = text });
    }

    public void Show()
    {
        m_dots = new(m_i18N.Get("screen.in_game_loading.loading"));
        m_processingText.Text = m_dots.Text;
        m_container.SetActive(true);
    }

    public void Hide()
    {
        m_dots = null;
        m_container.SetActive(false);
    }

    protected override void OnLateUpdate()
    {
        if (m_dots is null)
            return;
        m_processingText.Text = m_dots.Text;
        m_dots.Advance(Time.Delta);
    }
}
