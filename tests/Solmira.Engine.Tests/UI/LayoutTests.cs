using Solmira.Engine.Tests.Input;

namespace Solmira.Engine.Tests.UI;

public sealed class LayoutTests : IDisposable
{
    private const string LONG_TEXT = "A line of text that is much too long to fit into a narrow place";

    private readonly Desk m_desk = new();

    public void Dispose() => m_desk.Dispose();

    [Fact]
    public void ARowFitsItsContentAndClosesUpOverHiddenChildren()
    {
        var row = Row(Box(100, 40).Out(out var first), Box(50, 20).Out(out var middle), Box(30, 60).Out(out var last));
        m_desk.Show(row.Gap(10).Padded(5).Anchored(Anchor.BottomLeft));
        Assert.Equal(new Rect(0, 0, 210, 70), row.WorldRect);
        Assert.Equal(new Rect(5, 15, 100, 40), first.WorldRect);

        middle.SetActive(false);
        row.Reversed().Aligned(Align.Start);
        m_desk.Step();
        Assert.Equal(new Rect(5, 5, 30, 60), last.WorldRect);
        Assert.Equal(new Rect(45, 25, 100, 40), first.WorldRect);
    }

    [Fact]
    public void FlexibleChildrenShareWhatIsLeftAndFollowTheWindow()
    {
        var bar = Row(Box(120, 50), new Node().Flex().Out(out var one), new Node().Flex(2).Out(out var two));
        m_desk.Show(Column(bar).Docked(Anchor.Top));
        Assert.Equal((600, 1200), (one.Size.X, two.Size.X));

        m_desk.Runtime.ScreenSize = new Vector2(2520, 1080);
        m_desk.Step();
        Assert.Equal((800, 1600), (one.Size.X, two.Size.X));
    }

    [Fact]
    public void TheLongestTextWrapsAndItsColumnGrowsInTheSameFrame()
    {
        var column = Column(Row(Box(60, 20), Text("Short", out var brief), Text("", out var lengthy))).Wide(400);
        m_desk.Show(column);
        var (line, width) = (column.Size.Y, brief.Node.Size.X);

        lengthy.Text = LONG_TEXT;
        m_desk.Step();
        Assert.Equal(width, brief.Node.Size.X);
        Assert.InRange(column.Size.Y, 3 * line, 6 * line);
        Assert.True(lengthy.Node.WorldRect.Max.X <= column.WorldRect.Max.X + 0.1f);
        Assert.True(lengthy.TextBounds.Height <= lengthy.Node.Size.Y + 0.1f);
    }

    [Theory]
    [InlineData(0, Align.Start, 0, 0)]
    [InlineData(2, Align.Center, 120, 0)]
    [InlineData(5, Align.Start, 440, 0)]
    public void AGridFillsRowByRow(int columns, Align align, float lastX, float lastY)
    {
        var grid = new Node().With(
            new GridLayout
            {
                Columns = columns,
                Gap = 10,
                Align = align,
            }
        );
        grid.Add([.. Enumerable.Range(0, columns == 0 ? 4 : 5).Select(_ => Box(100, 50))]);
        m_desk.Show(grid.Wide(340).Anchored(Anchor.BottomLeft));
        Assert.Equal(new Rect(lastX, lastY, 100, 50), grid.Children[^1].WorldRect);
    }

    [Fact]
    public void AChildThatWasMovedStaysUntilARebuild()
    {
        var column = Column(Box(900, 50).Out(out var card), Text("1", out var timer));
        m_desk.Show(column);
        var home = card.Position;

        card.Position = default;
        timer.Text = "22";
        m_desk.Step();
        Assert.Equal(default, card.Position);
        Layout.Rebuild(column);
        Assert.Equal(home, card.Position);
    }

    [Fact]
    public void WhatChangedWhileHiddenIsLaidOutOnShowing()
    {
        var column = Column(Row(Text("a", out var label)));
        m_desk.Show(column);
        column.SetActive(false);
        label.Text = LONG_TEXT;
        column.SetActive(true);
        m_desk.Step();
        Assert.Equal(label.PreferredSize(float.PositiveInfinity), column.Size);
    }

    [Fact]
    public void AChildThatWasLentOutWhileHiddenComesBackToItsPlace()
    {
        var shelf = Row(Box(50, 50), Box(50, 50).Out(out var crate));
        var table = Column(Box(50, 50)).Padded(200);
        m_desk.Show(new Node().Add(shelf, table));
        var home = crate.Position;

        shelf.SetActive(false);
        crate.SetParent(table);
        m_desk.Step();
        crate.SetParent(shelf);
        shelf.SetActive(true);
        m_desk.Step();
        Assert.Equal(home, crate.Position);
    }

    private static Node Box(float width, float height) => new Node().Sized(width, height);

    private static Node Text(string text, out Label label) =>
        new Node().With(label = new Label { Text = text, Wrap = true });

    private static Node Row(params Node[] children) => new Node().With(new LinearLayout(Axis.Horizontal)).Add(children);

    private static Node Column(params Node[] children) =>
        new Node().With(new LinearLayout(Axis.Vertical)).Add(children);
}
