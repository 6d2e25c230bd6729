using Solmira.Engine.Drawing;
using Solmira.Engine.Input;

namespace Solmira.Engine.UI;

/// <summary>Shows one of several options, and a list to choose from when it is clicked.</summary>
public sealed class Dropdown : Control, IPointerClickHandler, IKeyboardHandler
{
    private int m_value;

    public event Action<int>? ValueChanged;

    public required Label Caption { get; init; }

    /// <summary>Switched off until it is opened. Its own canvas lifts it over the rest of its screen.</summary>
    public required Canvas Popup { get; init; }

    /// <summary>The node in the popup that holds the options.</summary>
    public required Node List { get; init; }

    /// <summary>Builds the row for an option from its text and whether it is the chosen one; it holds a button.</summary>
    public required Func<string, bool, Node> OptionTemplate { get; init; }

    /// <summary>The texts as they are shown.</summary>
    public IReadOnlyList<string> Options
    {
        get;
        set
        {
            field = value;
            SetWithoutNotify(m_value);
        }
    } = [];

    /// <summary>The place of the chosen option.</summary>
    public int Value
    {
        get => m_value;
        set
        {
            var before = m_value;
            SetWithoutNotify(value);
            if (m_value != before)
                ValueChanged?.Invoke(m_value);
        }
    }

    public bool IsOpen => Popup.Node.IsActiveSelf;

    private static InputSystem Input => Runtime.Current.Get<InputSystem>();

    public void SetWithoutNotify(int value)
    {
        m_value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
        Caption.Text = Options.Count > 0 ? Options[m_value] : "";
    }

    public void Close()
    {
        if (IsOpen)
            Input.Focus = null;
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (IsOpen)
            Close();
        else if (IsUsable)
            Open();
    }

    public void OnKey(Key key, KeyModifiers modifiers)
    {
        if (key == Key.Escape)
            Close();
    }

    public void OnText(string text) { }

    public void OnFocusLost() => Popup.Node.SetActive(false);

    private void Open()
    {
        List.DestroyChildren();
        foreach (var (index, option) in Options.Index())
            List.Spawn<Button>(OptionTemplate(option, index == m_value)).Clicked += () =>
            {
                Close();
                Value = index;
            };

        var below = Node.FindInParents<Canvas>()!.Sorter;
        (Popup.OverrideSorting, Popup.SortingLayer, Popup.SortingOrder) = (
            true,
            below.SortingLayer,
            below.SortingOrder + 1
        );
        Popup.Node.SetActive(true);
        Hang(above: false);
        if (Popup.Node.WorldRect.Min.Y < below.Root.Node.WorldRect.Min.Y)
            Hang(above: true);
        Input.Focus = this;
    }

    private void Hang(bool above)
    {
        var (popup, edge) = (Popup.Node, above ? 1 : 0);
        (popup.AnchorMin, popup.AnchorMax, popup.Pivot) = (new(0, edge), new(1, edge), new(0.5f, 1 - edge));
        Layout.Rebuild(popup);
    }
}
