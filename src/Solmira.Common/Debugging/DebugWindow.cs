/*
 * Connects the controls of the window to its two pages. Search words go to both pages, whichever
 * is shown, so a change of tab keeps the search; the pin switch goes to the options alone.
 */
namespace Solmira.Common.Debugging;

/// <summary>The frame around the two pages of the tester's panel, with the search that both answer to.</summary>
internal sealed partial class DebugWindow : Component
{
    internal required ToggleGroup m_tabs;
    internal required TextField m_search;
    internal required Node m_pinning;
    internal required Toggle m_pinToggle;
    internal required ConsolePage m_console;

    public required OptionsPage Options { get; init; }
    public required Button CloseButton { get; init; }

    protected override void OnCreate()
    {
        m_tabs.SelectionChanged += ShowPage;
        m_search.ValueChanged += words =>
        {
            Options.Search(words);
            m_console.Search(words);
        };
        m_pinToggle.ValueChanged += isOn => Options.IsPicking = isOn;
        ShowPage(0);
    }

    /// <summary>
    /// The numbers follow the order of the tabs in Template: 0 is the options, 1 the console.
    /// Pinning belongs to the options, so its switch goes with them.
    /// </summary>
    private void ShowPage(int page)
    {
        Options.Node.SetActive(page == 0);
        m_pinning.SetActive(page == 0);
        m_console.Node.SetActive(page == 1);
    }
}
