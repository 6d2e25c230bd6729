/*
 * Hides or shows what lies below a category's header and stores the choice under the category's
 * name. OnCreate takes that name from the header's label, collects the nodes to hide, hooks up the
 * tap and then applies the stored choice.
 */
namespace Solmira.Common.Debugging;

/// <summary>Folds a category of the tester's panel down to its header, and remembers that.</summary>
internal sealed class CategoryCollapse : Component
{
    private const string PREFERENCE = "sroptions_category_collapsed_";
    private const string EXPANDED = " -";
    private const string COLLAPSED = " +";

    private readonly List<Node> m_objects = [];
    private string m_categoryName = "";
    private string m_state = EXPANDED;

    internal required Label m_headerText;
    internal required Button m_header;

    /// <summary>Says whether taps now choose what to pin.</summary>
    internal required Func<bool> m_isPicking;

    public bool IsCollapsed => m_state == COLLAPSED;

    public void SwitchState()
    {
        var collapses = !IsCollapsed;
        m_state = collapses ? COLLAPSED : EXPANDED;
        m_headerText.Text = m_categoryName + m_state;
        SetObjectsVisibility(!collapses);
        SetCollapsed(collapses);
    }

    /// <summary>Only for the next start.</summary>
    public void SetCollapsed(bool value) => FennickPlayerPrefs.Set(PREFERENCE + m_categoryName, value);

    /// <summary>
    /// Touches neither the state nor the stored choice, so a search can open a folded category and
    /// later fold it again from IsCollapsed.
    /// </summary>
    public void SetObjectsVisibility(bool visible) => m_objects.ForEach(shown => shown.SetActive(visible));

    protected override void OnCreate()
    {
        // Must be read before the suffix is added, as the name is also part of the preference's
        // key.
        m_categoryName = m_headerText.Text;
        m_headerText.Text += m_state;
        m_objects.AddRange(Node.Children.Skip(1));
        m_header.Clicked += () =>
        {
            if (!m_isPicking())
                SwitchState();
        };
        // Switching folds here only because the state starts as expanded.
        if (FennickPlayerPrefs.GetBool(PREFERENCE + m_categoryName))
            SwitchState();
    }
}
