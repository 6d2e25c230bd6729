using Solmira.Engine.Drawing.Text;
using static Solmira.Engine.Tests.Drawing.Stage;

namespace Solmira.Engine.Tests.Drawing;

public sealed class LabelTests
{
    [Theory]
    [InlineData("a<color=#F00>b<color=#00FF0080>c</color>d</color>e", "a30 b30#FF0000FF c30#00FF0080 d30#FF0000FF e30")]
    [InlineData("<color=#0000>a<size=40>b</color>c</size>d", "a30#00000000 b40#00000000 c40 d30")]
    [InlineData("</color></size>a<size=50%>b<size=+2>c", "a30 b15 c32")]
    [InlineData("<<b>a<x>", "<30 a30 <30 x30 >30")]
    [InlineData("<size=>", "<30 s30 i30 z30 e30 =30 >30")]
    public void TagsMayBeNestedCrossedStrayOrOpen(string text, string expected)
    {
        var rich = new RichText();
        rich.Read(text, TextStyle.Default, literal: false);

        Assert.Equal(expected, string.Join(" ", rich.Letters.Select(l => $"{(char)l.CodePoint}{l.Size}{l.Color}")));
    }

    [Fact]
    public void LiteralTextKeepsItsTagsAndUnknownCharactersTakeRoom()
    {
        Assert.Equal("<b>x</b>", new Label { Text = "<b>x</b>", Literal = true }.PlainText);
        Assert.True(
            new Label { Text = "\U0010FF00\ud800" }
                .PreferredSize(float.PositiveInfinity)
                .X > 30
        );
    }

    [Fact]
    public void TextFitsTheSizeThatItAsksFor()
    {
        var label = new Label
        {
            Text = "Drag a hero onto the board\nto begin",
            Wrap = true,
            ShrinkToFit = true,
        };
        var node = new Node().With(label);

        foreach (var (width, lines) in new[] { (float.PositiveInfinity, 2), (250, 3) })
        {
            node.Size = label.PreferredSize(width);
            Assert.Equal(lines * 37.5f, node.Size.Y);
            Assert.Equal((30, node.Size), (label.FittedSize, label.TextBounds.Size));
        }
    }

    [Fact]
    public void NoParagraphEndsOnASingleWordWhileOthersCouldJoinIt()
    {
        var (text, lines, heights) = (new RichText(), new TextLines(), new List<float>());
        text.Read("Click the press to take the oil,\nand do look in now and then, too.", TextStyle.Default, false);
        for (var width = 200; width <= 560; width += 5)
        {
            lines.Break(text.Letters, TextStyle.Default, 1, width);
            heights.Add(lines.Size.Y);
            Assert.InRange(lines.Size.X, 0, width);
            Assert.DoesNotContain("oil,", lines.Lines.Select(line => Read(text, line)));
            Assert.DoesNotContain("too.", lines.Lines.Select(line => Read(text, line)));
        }
        Assert.Equal(heights.OrderDescending(), heights);
        Assert.Equal(2, lines.Lines.Count);
    }

    [Fact]
    public void ALastWordHasCompanyInANarrowColumn()
    {
        var (text, lines) = (new RichText(), new TextLines());
        text.Read("Something for the garden, every four hours. Six sacks grow an orchid.", TextStyle.Default, false);
        for (var width = 200; width <= 400; width += 5)
        {
            lines.Break(text.Letters, TextStyle.Default, 1, width);
            Assert.InRange(lines.Size.X, 0, width);
            Assert.Contains(text.Letters[lines.Lines[^1].Start..], letter => letter.CodePoint == ' ');
        }
    }

    [Fact]
    public void AmountsStayWithTheirGoodsAndHyphenatedWordsWholeWhereThereIsRoom()
    {
        var (text, lines) = (new RichText(), new TextLines());
        text.Read("Take 4 Axes, 12 Compasses and a power-up for 30 coins from level 15 on.", TextStyle.Default, false);
        for (var width = 220; width <= 700; width += 5)
        {
            lines.Break(text.Letters, TextStyle.Default, 1, width);
            var ends = lines.Lines.ConvertAll(line => Read(text, line).Split(' ')[^1]);
            Assert.Empty(ends.Intersect(["4", "12", "power-", "30"]));
        }
        lines.Break(text.Letters, TextStyle.Default, 1, 130);
        Assert.Contains("power-", lines.Lines.Select(line => Read(text, line)));
    }

    [Fact]
    public void OnlyCentredLinesAreMadeAlike()
    {
        var (text, lines) = (new RichText(), new TextLines());
        text.Read("When an ally falls, a nutkin joins your side for the round.", TextStyle.Default, false);
        Assert.Equal("When an ally falls, a nutkin ", FirstLine(isCentred: true));
        Assert.Equal("When an ally falls, a nutkin joins your side ", FirstLine(isCentred: false));
        text.Read("a b", TextStyle.Default, false);
        Assert.Equal("a ", FirstLine(isCentred: false, width: 0));

        string FirstLine(bool isCentred, float width = 740)
        {
            lines.Break(text.Letters, TextStyle.Default, 1, width, isCentred);
            lines.Break(text.Letters, TextStyle.Default, 1, lines.Size.X, isCentred);
            return string.Concat(text.Letters[..lines.Lines[0].End].Select(letter => (char)letter.CodePoint));
        }
    }

    [Theory]
    [InlineData("Welcome, friend! I keep the place. It is a little closed.", "Welcome, friend! I keep the place.")]
    [InlineData("Oh! I keep the place, and it is a little bit closed today.", "Oh! I keep the place")]
    public void TwoLinesPartBetweenSentencesThatFillThem(string speech, string firstLine)
    {
        var (text, lines) = (new RichText(), new TextLines());
        text.Read(speech, TextStyle.Default, false);
        lines.Break(text.Letters, TextStyle.Default, 1, 640);

        // A label is given the width that it has asked for.
        foreach (var width in new[] { 640, lines.Size.X })
        {
            lines.Break(text.Letters, TextStyle.Default, 1, width);
            Assert.Equal(2, lines.Lines.Count);
            var end = lines.Lines[0].End;
            Assert.StartsWith(firstLine, string.Concat(text.Letters[..end].Select(letter => (char)letter.CodePoint)));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ShrinkingPrefersSmallerTypeToABrokenWord(bool wrap)
    {
        var label = new Label
        {
            Text = "Congratulations",
            Wrap = wrap,
            ShrinkToFit = true,
        };
        Box(180, 200, label);

        Assert.InRange(label.TextBounds.Width, 168, 180);
        Assert.Equal(label.FittedSize * 1.25f, label.TextBounds.Height);
    }

    [Fact]
    public void CaretsAndClicksAgree()
    {
        var label = new Label
        {
            Text = "one two\n\n😀x\n",
            Literal = true,
            Align = TextAlign.Left,
        };
        Box(400, 200, label);

        Assert.All(
            [0, 3, 7, 8, 9, 11, 12, 13],
            index => Assert.Equal(index, label.IndexAt(label.CaretAt(index).Center))
        );
        Assert.Equal(7, label.IndexAt(new Vector2(999, 999)));
    }

    private static string Read(RichText text, Line line) =>
        string.Concat(text.Letters[line.Start..line.End].Select(letter => (char)letter.CodePoint)).Trim();
}
