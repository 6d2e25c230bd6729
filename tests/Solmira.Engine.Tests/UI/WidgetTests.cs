using Solmira.Engine.Tests.Input;
using static Solmira.Engine.Tests.Input.Desk;

namespace Solmira.Engine.Tests.UI;

public sealed class WidgetTests : IDisposable
{
    private readonly Desk m_desk = new();

    // Widgets must work over a paused fight.
    public WidgetTests() => Time.Scale = 0;

    public void Dispose() => m_desk.Dispose();

    [Fact]
    public void AButtonShowsItsStateAndAnswersOnlyWhileUsable()
    {
        var (button, group, clicks) = (new Button(), new CanvasGroup(), 0);
        button.Clicked += () => clicks++;
        m_desk.Show(Box("button", 100, button, group)).Move(0, 0);
        Assert.Equal(ControlState.Hovered, button.State);
        m_desk.Press(0, 0);
        Assert.Equal(ControlState.Pressed, button.State);
        m_desk.Release(0, 0);

        button.Interactable = false;
        m_desk.Click(0, 0);
        (button.Interactable, group.Interactable) = (true, false);
        m_desk.Click(0, 0).Move(500, 0);
        Assert.Equal((1, ControlState.Normal), (clicks, button.State));
    }

    [Fact]
    public void AGroupKeepsOneToggleOn()
    {
        var group = new ToggleGroup();
        Toggle left = new() { Group = group, IsOn = true },
            right = new() { Group = group };
        List<int> chosen = [];
        group.SelectionChanged += chosen.Add;
        m_desk
            .Show(Box("left", 100, left), Box("right", 100, right).Pinned(Anchor.Center, 200))
            .Click(200, 0)
            .Click(200, 0);
        Assert.Equal((false, true), (left.IsOn, right.IsOn));
        Assert.Equal([1], chosen);
    }

    [Fact]
    public void AListIsDraggedCoastsAndStopsAtItsEnd()
    {
        var (view, began) = (ShowList(), 0);
        view.DragBegan += () => began++;
        Assert.Equal(1, view.NormalizedPosition);

        m_desk.Press(0, 0).Move(0, 50).Move(0, 100).Step(60).Release(0, 100).Step(30);
        Assert.Equal(0.9f, view.NormalizedPosition, 0.001f);
        m_desk.Press(0, 0).Move(0, 50).Move(0, 100).Release(0, 100).Step(10);
        Assert.InRange(view.NormalizedPosition, 0.01f, 0.75f);
        m_desk.Move(0, 0).Input.Scroll(new Vector2(0, -20));
        m_desk.Step(60);
        Assert.Equal((0, 3), (view.NormalizedPosition, began));
        Assert.Equal(view.Node.WorldRect.Min, view.Content.WorldRect.Min);
    }

    [Fact]
    public void APositionSetRightAfterFillingCountsTheNewContent()
    {
        var view = ShowList();
        view.Content.Add(new Node().Sized(200, 500).Out(out var last));
        view.NormalizedPosition = 0;
        m_desk.Step();
        Assert.Equal(view.Node.WorldRect.Min, last.WorldRect.Min);
    }

    [Fact]
    public void ABarDropsAtOnceAndItsTrailFollows()
    {
        var bar = new ProgressBar { Fill = new Image(), Trail = new Image() };
        m_desk.Show(
            new Node().Sized(100).With(bar).Add(new Node().With(bar.Trail).Fill(), new Node().With(bar.Fill).Fill())
        );
        bar.Value = 1;
        bar.Value = 0.5f;
        m_desk.Step(12);
        Assert.Equal(50, bar.Fill.Node.Size.X);
        Assert.Equal(75, bar.Trail.Node.Size.X, 0.5f);
        m_desk.Step(13);
        Assert.False(bar.Trail.Enabled);
    }

    [Fact]
    public void AFieldEditsSelectsAndPastesWithinItsLength()
    {
        var field = ShowField();
        field.MaxLength = 8;
        m_desk.Click(190, 0).Type("<b>x😀").Stroke(Key.Backspace);
        Assert.Equal("<b>x", field.Label.PlainText);

        m_desk.Stroke(Key.Left).Stroke(Key.Home, KeyModifiers.Shift).Stroke(Key.X, KeyModifiers.Control);
        Assert.Equal(("x", "<b>"), (field.Text, m_desk.Runtime.Host.Clipboard.Text));

        m_desk.Runtime.Host.Clipboard.Text = "abc\ndef😀";
        m_desk.Stroke(Key.V, KeyModifiers.Control);
        Assert.Equal("abcdefx", field.Text);

        m_desk.Press(190, 0).Move(-199, 0).Release(-199, 0).Type("y");
        Assert.Equal("y", field.Text);
    }

    [Fact]
    public void AFieldKeepsKeysFromTheGameAndSaysHowEditingEnded()
    {
        var field = ShowField();
        List<string> heard = [];
        field.Submitted += text => heard.Add($"submit {text}");
        field.Deselected += text => heard.Add($"end {text}");

        m_desk.Click(0, 0).Type("a").Stroke(Key.Enter).Type("lost");
        m_desk.Click(0, 0).Type("b").Click(600, 0);
        m_desk.Click(0, 0).Type("undone").Stroke(Key.Escape);
        Assert.False(Keyboard.WentDown(Key.Escape));
        Assert.Equal(["submit a", "end a", "end ab", "end ab"], heard);
    }

    [Fact]
    public void APressOnAGreyButtonTakesNoKeyboardAway()
    {
        var field = ShowField();
        var button = new Button { Interactable = false };
        m_desk.Show(Box("grey", 100, button).Pinned(Anchor.Center, 300));

        m_desk.Click(0, 0).Type("a").Click(300, 0).Type("b");
        Assert.Equal("ab", field.Text);

        button.Interactable = true;
        m_desk.Click(300, 0).Type("lost");
        Assert.Equal("ab", field.Text);
    }

    private ScrollView ShowList()
    {
        var content = new Node().With(new LinearLayout(Axis.Vertical)).Add(new Node().Sized(200, 1200));
        var view = new ScrollView(Axis.Vertical, content);
        m_desk.Show(Box("list", 200, view, new Mask()).Add(content));
        return view;
    }

    private TextField ShowField()
    {
        var field = new TextField
        {
            Line = new Node(),
            Label = new Label { Align = TextAlign.Left },
            Caret = new Image(),
            Selection = new Image(),
        };
        var line = field
            .Line.Fill()
            .Add(new Node().With(field.Label).Fill(), new Node().With(field.Caret), new Node().With(field.Selection));
        m_desk.Show(Box("field", 400, field).Add(line));
        return field;
    }
}
