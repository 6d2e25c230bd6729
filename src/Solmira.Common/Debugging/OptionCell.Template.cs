/*
 * Builds the cell for one option, with a control that suits its type. Face returns the control
 * together with an action that shows the current value, which the cell keeps for Refresh. In the
 * other direction, each control passes its change to the cell's Use, which runs it and raises
 * Used; the page then refreshes its cells. Showing a value must therefore not count as a change,
 * or the two would call each other in a circle.
 */
using System.Globalization;

namespace Solmira.Common.Debugging;

internal sealed partial class OptionCell
{
    private const float HEIGHT = 100;
    private const float CONTROL_WIDTH = 236;

    public static Node Template(Option option)
    {
        // The face needs the cell and the cell needs the face. The lambda captures the variable,
        // not its null, and reads it only when a control is used, after the assignment below.
        OptionCell cell = null!;
        var (face, show) = Face(option, change => cell.Use(change));
        var pinned = Kit.Icon("star", 44).Pinned(Anchor.TopRight, -24, -24);
        // Comes after the face in the stack and covers it, so that a tap while picking pins the
        // option instead of changing it. ShowPicking brings it out.
        var picker = Kit.Stack(Kit.Icon("star-empty", 44).Pinned(Anchor.TopRight, -24, -24), pinned)
            .Named("Pin")
            .On("kit/highlight")
            .Solid()
            .With(new Button())
            .Fill(-4)
            .Hidden();
        cell = new OptionCell
        {
            Option = option,
            m_show = show,
            m_picker = picker,
            m_pickButton = picker.Get<Button>(),
            m_pinnedMark = pinned,
        };
        return Kit.Stack(face.Stretched(), picker).Named(option.Name).With(cell).Tall(HEIGHT);
    }

    private static (Node Face, Action Show) Face(Option option, Action<Action> use)
    {
        if (option.Type is not { } type)
        {
            var face = Kit.SmallButton(
                ButtonStyle.Secondary,
                out var button,
                Kit.Verbatim(Theme.Caption, option.Title)
            );
            button.Clicked += () => use(option.Invoke);
            return (face, () => { });
        }

        // The order matters: a read-only bool or enum must end as plain text before its type is
        // asked for. Typing takes the rest, strings and numbers.
        var (control, show) =
            option.IsReadOnly ? Reading(option)
            : type == typeof(bool) ? Switch(option, use)
            : type.IsEnum ? Choice(option, type, use)
            : Typing(option, use);
        var title = Kit.Verbatim(Theme.Subheading, option.Title).LeftAligned().Flex();
        return (Kit.Entry(title, control).Gap(Theme.SMALL_GAP).Padded(new Edges(20, 6, 14, 14)), show);
    }

    private static (Node Control, Action Show) Reading(Option option)
    {
        var text = Kit.PlayerText(Theme.Subheading with { Color = Theme.Ink }, out var label);
        return (text.Wide(CONTROL_WIDTH + 60), () => label.Text = TextOf(option));
    }

    private static (Node Control, Action Show) Switch(Option option, Action<Action> use)
    {
        var control = Kit.Toggle(out var toggle);
        toggle.ValueChanged += isOn => use(() => option.Value = isOn);
        return (control, () => toggle.SetWithoutNotify((bool)option.Value!));
    }

    private static (Node Control, Action Show) Choice(Option option, Type type, Action<Action> use)
    {
        var control = Kit.Dropdown(out var dropdown).Sized(CONTROL_WIDTH, 72);
        // GetValues and GetNames sort alike, so a place in the dropdown is also the index of its
        // value. A value without a name of its own shows as place -1.
        var values = Enum.GetValues(type);
        dropdown.Options = Enum.GetNames(type);
        dropdown.ValueChanged += place => use(() => option.Value = values.GetValue(place));
        return (control, () => dropdown.SetWithoutNotify(Array.IndexOf(values, option.Value)));
    }

    private static (Node Control, Action Show) Typing(Option option, Action<Action> use)
    {
        var control = Kit.Field(out var field).AtLeast(90).Flex().Tall(72);
        field.SelectsAllOnFocus = true;

        // Leaving a field as it was must not store what it only showed in place of a value.
        field.Deselected += text =>
            use(() =>
            {
                if (text != TextOf(option))
                    option.Enter(text);
            });
        var row = option.Step > 0 ? Kit.Row(Nudge("minus", -1), control, Nudge("plus", 1)) : Kit.Row(control);
        return (
            row.Gap(4).Wide(CONTROL_WIDTH),
            () =>
            {
                // Use of any cell refreshes the others too, which must not overwrite a text that
                // is still being typed.
                if (!field.IsFocused)
                    field.SetWithoutNotify(TextOf(option));
            }
        );

        Node Nudge(string icon, int steps)
        {
            var node = Kit.IconButton(ButtonStyle.Stone, icon, out var button, 60);
            button.Clicked += () => use(() => option.Nudge(steps));
            return node;
        }
    }

    /// <summary>
    /// Uses the invariant culture, as Enter does when it parses, so a shown "0.5" reads back as the
    /// same number on every system. Null shows as an empty text.
    /// </summary>
    private static string TextOf(Option option) => Convert.ToString(option.Value, CultureInfo.InvariantCulture) ?? "";
}
