namespace Solmira.Common.UI;

public static partial class Kit
{
    /// <summary>An on-off switch.</summary>
    public static Node Toggle(out Toggle toggle)
    {
        var lit = Picture("kit/switch-on").Fill();
        toggle = new Toggle { ShownWhenOn = lit };
        var knob = Picture("kit/knob").Anchored(Anchor.Left).With(new SwitchKnob(toggle));
        var face = Stack(Picture("kit/switch-off"), lit, knob);
        return Stack(face).Named("Toggle").Padded(4).With(new PointerArea(), toggle, new PressScale(face));
    }

    /// <summary>A tab for each key, on a rail. The first is chosen.</summary>
    public static Node Tabs(out ToggleGroup group, params ReadOnlySpan<string> keys)
    {
        group = new ToggleGroup();
        var tabs = Row().Named("Tabs").With(group).Gap(2).Padded(new Edges(24, 0, 24, 8));
        foreach (var key in keys)
            tabs.Add(Tab(group, key));
        group.Selected = 0;
        return tabs.Add(Sliced("kit/tab-rail").Tall(16).Docked(Anchor.Bottom));
    }

    /// <summary>Give it its <see cref="Dropdown.Options"/> as localised texts.</summary>
    public static Node Dropdown(out Dropdown dropdown)
    {
        // The area behind the list reaches over the whole screen, so that a click beside the list only closes it.
        var list = Column().Gap(2);
        var popup = Stack(
                new Node("Outside").With(new PointerArea()).Fill(-4000),
                Scroll(Axis.Vertical, out _, list, hasScrollbar: false)
            )
            .Named("Options")
            .On("kit/bubble")
            .Padded(new Edges(12, 12, 12, 18))
            .AtMost(height: 520)
            .Docked(Anchor.Bottom)
            .With(new Canvas())
            .Hidden();
        var box = Row(
            Text(Theme.Subheading with { Color = Theme.Ink }, out var caption).LeftAligned().Flex(),
            Icon("arrow-down", 44).Tinted(Theme.Reward.Base),
            popup
        );
        dropdown = new Dropdown
        {
            Caption = caption,
            Popup = popup.Get<Canvas>(),
            List = list,
            OptionTemplate = Option,
        };
        return box.Named("Dropdown")
            .On("kit/paper")
            .Solid()
            .With(dropdown)
            .Padded(new Edges(24, 0, 18, 8))
            .Sized(320, 80);
    }

    /// <summary>A line to type in, with a hint while it is empty.</summary>
    public static Node Field(out TextField field, string? hintKey = null)
    {
        var style = Theme.Body with { Color = Theme.Ink };
        var label = new Label { Style = style, Align = TextAlign.Left };
        var hint = new Label { Style = style with { Color = Theme.Stone.Base }, Align = TextAlign.Left };
        var caret = new Image { Color = Theme.Ink };
        var selection = new Image { Color = Theme.Secondary.Light };
        var line = new Node("Line")
            .Fill(Edges.Symmetric(4, 0))
            .Add(
                Marker("Selection", selection),
                new Node("Hint").With(hint).Fill(),
                new Node("Text").With(label).Fill(),
                Marker("Caret", caret)
            );
        if (hintKey is not null)
            hint.Node.With(new I18NText(hintKey));
        field = new TextField
        {
            Line = line,
            Label = label,
            Caret = caret,
            Selection = selection,
            Placeholder = hint,
        };
        return Stack(new Node("Window").With(new Mask()).Fill(new Edges(18, 10, 18, 4)).Add(line))
            .Named("Field")
            .On("kit/field")
            .Solid()
            .With(field)
            .Tall(80)
            .AtLeast(320)
            .Stretched();

        static Node Marker(string name, Image image) =>
            new Node(name)
            {
                AnchorMin = new(0, 0.5f),
                AnchorMax = new(0, 0.5f),
                Pivot = new(0, 0.5f),
                Size = new(3, 40),
            }.With(image);
    }

    private static Node Tab(ToggleGroup group, string key)
    {
        var label = Caption(key);
        var (on, off) = (Sliced("kit/tab-on").Fill(), Sliced("kit/tab-off").Fill());
        var toggle = new Toggle
        {
            ShownWhenOn = on,
            ShownWhenOff = off,
            Group = group,
        };
        return Stack(off, on, label)
            .Named(key)
            .With(new PointerArea(), toggle, new PressScale(label))
            .Padded(new Edges(28, 16, 28, 0))
            .Tall(76)
            .AtLeast(208);
    }

    private static Node Option(string text, bool isChosen) =>
        Tappable(
                out _,
                Plate(
                        isChosen ? Theme.Reward.Base : Color.Clear,
                        Verbatim(Theme.Subheading with { Color = Theme.Ink }, text)
                    )
                    .Justified(Align.Start)
            )
            .Named("Option")
            .Stretched();
}
