namespace Solmira.Common.Debugging;

/// <summary>
/// The latest lines of the log, the newest first, and all that is known of the chosen one. The list stands still under
/// the pointer, or no line could be hit during a fight.
/// </summary>
internal sealed partial class ConsolePage : Component, IPointerEnterHandler, IPointerExitHandler
{
    private const int MOST_ROWS = 100;
    private const float SECONDS_BETWEEN_UPDATES = 0.5f;

    internal required Node m_list;
    internal required Label m_details;

    [Inject]
    private readonly DebugConsole m_console = null!;

    private string m_search = "";
    private int m_shownCount = -1;
    private double m_nextUpdate;
    private bool m_isHovered;

    private bool IsDue => m_shownCount < 0 || (!m_isHovered && Time.UnscaledNow >= m_nextUpdate);

    public void Search(string words) => (m_search, m_shownCount) = (words, -1);

    public void OnPointerEnter(PointerEvent pointer) => m_isHovered = true;

    public void OnPointerExit(PointerEvent pointer) => m_isHovered = false;

    protected override void OnEnable() => m_shownCount = -1;

    protected override void OnUpdate()
    {
        if (m_shownCount == m_console.Count || !IsDue)
            return;
        (m_shownCount, m_nextUpdate) = (m_console.Count, Time.UnscaledNow + SECONDS_BETWEEN_UPDATES);
        m_list.DestroyChildren();
        var found = m_console.Entries.Where(entry =>
            entry.Message.Contains(m_search, StringComparison.OrdinalIgnoreCase)
        );
        foreach (var entry in found.Reverse().Take(MOST_ROWS))
            m_list.Spawn<Button>(Row(entry)).Clicked += () =>
                m_details.Text = $"{entry.Type}\n\n{entry.Message}\n\n{entry.StackTrace}";
    }
}
