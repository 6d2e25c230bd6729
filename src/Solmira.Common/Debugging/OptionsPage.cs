using INotifyPropertyChanged = System.ComponentModel.INotifyPropertyChanged;

namespace Solmira.Common.Debugging;

/// <summary>The options by category, of which a search shows some, with those that are pinned on top.</summary>
internal sealed partial class OptionsPage : Component
{
    internal required Node m_list;
    internal required Node m_pinnedGroup;
    internal required Node m_pinnedCells;

    private readonly List<Option> m_pinned = [];
    private string m_search = "";

    /// <summary>While true, a tap on an option pins it, or takes it off again.</summary>
    public bool IsPicking
    {
        get;
        set
        {
            field = value;
            ShowPicking();
        }
    }

    private List<OptionCell> Cells => Node.FindAll<OptionCell>(includeInactive: true);

    /// <summary>Adds an object's options. If it says when code changes a value, that is shown at once.</summary>
    public void Add(object source)
    {
        foreach (var category in Option.Of(source).GroupBy(option => option.Category))
            m_list.Spawn<CategoryCollapse>(Group(category.Key, [.. category.Select(Cell)], () => IsPicking));
        if (source is INotifyPropertyChanged notifier)
            notifier.PropertyChanged += (_, change) =>
                Cells.FindAll(cell => cell.Option.Name == change.PropertyName).ForEach(cell => cell.Refresh());
    }

    public void Refresh() => Cells.ForEach(cell => cell.Refresh());

    /// <summary>Shows only the options whose name or category holds the words, also in a folded category.</summary>
    public void Search(string words)
    {
        m_search = words.Replace(" ", "");
        ShowPinned();
        foreach (var category in m_list.FindAll<CategoryCollapse>(includeInactive: true))
        {
            var cells = category.Node.FindAll<OptionCell>(includeInactive: true);
            cells.ForEach(cell => cell.Node.SetActive(IsWanted(cell.Option)));
            category.Node.SetActive(cells.Exists(cell => IsWanted(cell.Option)));
            category.SetObjectsVisibility(m_search != "" || !category.IsCollapsed);
        }
    }

    private bool IsWanted(Option option) =>
        (option.Category.Replace(" ", "") + '\n' + option.Name).Contains(m_search, StringComparison.OrdinalIgnoreCase);

    private Node Cell(Option option)
    {
        var node = OptionCell.Template(option).Out(out OptionCell cell);
        cell.Used += Refresh;
        cell.Picked += Pin;
        return node;
    }

    private void Pin(Option option)
    {
        if (!m_pinned.Remove(option))
            m_pinned.Add(option);
        ShowPinned();
        m_pinnedCells.DestroyChildren();
        foreach (var pinned in m_pinned)
            m_pinnedCells.Spawn<OptionCell>(Cell(pinned));
        ShowPicking();
    }

    private void ShowPinned() => m_pinnedGroup.SetActive(m_pinned.Count > 0 && m_search == "");

    private void ShowPicking()
    {
        foreach (var cell in Cells)
            cell.ShowPicking(IsPicking, m_pinned.Contains(cell.Option));
    }
}
