using Solmira.Engine.Drawing;
using Solmira.Engine.Input;

namespace Solmira.Engine.UI;

/// <summary>A line that the player types in. What is typed is shown as it stands and never read as tags.</summary>
public sealed class TextField : Control, IDragHandler, IKeyboardHandler
{
    private const double BLINK_SECONDS = 1;

    private readonly TextEditor m_editor = new();
    private string m_textBefore = "";
    private double m_lastEditTime;
    private float m_scroll;

    public event Action<string>? ValueChanged;

    /// <summary>Raised by Enter, just before the field loses the keyboard, if it does.</summary>
    public event Action<string>? Submitted;

    /// <summary>Raised whenever editing ends: by Enter, a press elsewhere, or Escape, which first undoes it.</summary>
    public event Action<string>? Deselected;

    /// <summary>Slides sideways inside a mask.</summary>
    public required Node Line { get; init; }

    /// <summary>Left-aligned and unwrapped. It fills the line.</summary>
    public required Label Label { get; init; }

    /// <summary>Like the selection, a sibling of the label that is anchored to the left of the line.</summary>
    public required Visual Caret { get; init; }
    public required Visual Selection { get; init; }
    public Label? Placeholder { get; init; }

    /// <summary>Limits what the player enters, not what code sets.</summary>
    public int MaxLength { get; set; } = 200;

    /// <summary>Whether the press that gives it the keyboard selects the whole text, for typing to replace.</summary>
    public bool SelectsAllOnFocus { get; set; }

    /// <inheritdoc/>
    /// <remarks>For a dialog that is all about its field: leaving that is leaving the dialog, and Enter leaves neither.</remarks>
    public bool SharesEscape { get; set; }

    public bool IsFocused => Input.Focus == this;

    public string Text
    {
        get => m_editor.Text;
        set => Edit(editor => editor.Reset(value));
    }

    private static InputSystem Input => Runtime.Current.Get<InputSystem>();
    private static IClipboard Clipboard => Runtime.Current.Host.Clipboard;

    public void SetWithoutNotify(string text)
    {
        m_editor.Reset(text);
        Show();
    }

    /// <summary>Takes the keyboard, with the whole text selected.</summary>
    public void Focus()
    {
        TakeKeyboard();
        Edit(editor => editor.SelectAll());
    }

    public void Unfocus()
    {
        if (IsFocused)
            Input.Focus = null;
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (!IsUsable)
            return;
        if (SelectsAllOnFocus && !IsFocused)
        {
            Focus();
            return;
        }
        TakeKeyboard();
        MoveCaret(pointer, select: false);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (IsFocused)
            MoveCaret(pointer, select: true);
    }

    /// <inheritdoc/>
    /// <remarks>Nothing comes of a press on what is switched off, so the player can go on typing.</remarks>
    public bool OutlastsPressOn(Node? pressed) => pressed?.FindInParents<Control>() is { Interactable: false };

    public void OnText(string text) => Edit(editor => editor.Insert(text, MaxLength));

    public void OnKey(Key key, KeyModifiers modifiers)
    {
        var select = modifiers.HasFlag(KeyModifiers.Shift);
        switch (key)
        {
            case Key.Enter:
                Submitted?.Invoke(Text);
                if (!SharesEscape)
                    Unfocus();
                break;
            case Key.Escape:
                Text = m_textBefore;
                Unfocus();
                break;
            case Key.Tab:
                Unfocus();
                break;
            case Key.Left or Key.Right:
                Edit(editor => editor.Step(key == Key.Right, select));
                break;
            case Key.Home or Key.End:
                Edit(editor => editor.MoveTo(key == Key.End ? Text.Length : 0, select));
                break;
            case Key.Backspace or Key.Delete:
                Edit(editor => editor.Erase(key == Key.Delete));
                break;
            case var _ when modifiers.HasFlag(KeyModifiers.Control):
                OnShortcut(key);
                break;
        }
    }

    public void OnFocusLost()
    {
        Edit(editor => editor.MoveTo(0, select: false));
        Deselected?.Invoke(Text);
    }

    protected override void OnCreate() => Label.Literal = true;

    protected override void OnEnable() => Show();

    protected internal override void OnUpdate()
    {
        if (!IsFocused)
            return;
        Caret.Enabled =
            !m_editor.HasSelection && (Time.UnscaledNow - m_lastEditTime) % BLINK_SECONDS < BLINK_SECONDS / 2;
        if (!IsUsable)
            Unfocus();
    }

    private void TakeKeyboard()
    {
        if (!IsFocused)
            m_textBefore = Text;
        Input.Focus = this;
    }

    private void OnShortcut(Key key)
    {
        if (key is Key.C or Key.X && m_editor.HasSelection)
            Clipboard.Text = m_editor.Selection;
        if (key == Key.X)
            OnText("");
        else if (key == Key.V)
            OnText(Clipboard.Text);
        else if (key == Key.A)
            Edit(editor => editor.SelectAll());
    }

    private void MoveCaret(PointerEvent pointer, bool select) =>
        Edit(editor => editor.MoveTo(Label.IndexAt(pointer.PositionIn(Label.Node)), select));

    private void Edit(Action<TextEditor> change)
    {
        var before = Text;
        change(m_editor);
        m_lastEditTime = Time.UnscaledNow;
        Show();
        if (Text != before)
            ValueChanged?.Invoke(Text);
    }

    private void Show()
    {
        Label.Text = Text;
        Placeholder?.Enabled = Text.Length == 0;
        Caret.Enabled = IsFocused && !m_editor.HasSelection;
        Selection.Enabled = IsFocused && m_editor.HasSelection;

        var caret = PlaceOf(m_editor.Caret);
        var room = MathF.Max(0, Label.Node.Size.X);
        var overflow = MathF.Max(0, PlaceOf(Text.Length) - room);
        m_scroll = IsFocused ? MathF.Min(overflow, Math.Clamp(m_scroll, caret - room, caret)) : 0;
        Line.AnchoredPosition = new Vector2(-m_scroll, 0);

        Caret.Node.AnchoredPosition = new Vector2(caret, 0);
        Selection.Node.AnchoredPosition = new Vector2(PlaceOf(m_editor.Start), 0);
        Selection.Node.Size = Selection.Node.Size with { X = PlaceOf(m_editor.End) - PlaceOf(m_editor.Start) };
    }

    /// <summary>How far from the label's left edge the caret stands before a character.</summary>
    private float PlaceOf(int index) => Label.CaretAt(index).Min.X - Label.Node.Rect.Min.X;
}
