namespace Solmira.Common.Hud;

/// <summary>A button that widens a panel and shows its tray, and narrows it again. Nothing calls this yet.</summary>
internal sealed class ExpandableSubMenu : Component
{
    private const float SECONDS = 0.35f;

    internal required float retractedSize;
    internal required float expandedSize;
    internal required Node m_panel;
    internal required Node m_tray;
    internal required Button m_button;

    private bool m_isExpanded;

    public void Expand() => AnimateSubMenu(isExpanded: true);

    public void Retract() => AnimateSubMenu(isExpanded: false);

    protected override void OnStart() => m_button.Clicked += () => AnimateSubMenu(!m_isExpanded);

    // The button changes its meaning only at the end, so a double click opens the menu and leaves it open.
    private void AnimateSubMenu(bool isExpanded)
    {
        this.KillTweens();
        m_tray.SetActive(isExpanded);
        Tween
            .Value(m_panel.Size.X, isExpanded ? expandedSize : retractedSize, SECONDS, width => m_panel.Wide(width))
            .Ease(Ease.OutCubic)
            .For(this)
            .OnComplete(() => m_isExpanded = isExpanded);
    }
}
