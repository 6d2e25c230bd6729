using static Solmira.Engine.Tests.Drawing.Stage;

namespace Solmira.Engine.Tests.Drawing;

public sealed class WorldDrawingTests : IDisposable
{
    private readonly Stage m_stage = new();

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void GreyAndColouredSpritesOfAZoomableWorldShareABatchAndLookAsFiltered()
    {
        var (red, locked) = (Square("#E02020"), new Look { ColorCode = ColorCode.RedIsSaturation });
        Color[] codes = [Color.White, new(0, 1, 1), Color.White, Color.Black];
        foreach (var (x, code) in codes.Index())
            m_stage.World.Add(
                new Node { LocalPosition = new(x, 0) }.With(
                    new SpriteRenderer
                    {
                        Sprite = red,
                        Look = locked,
                        Color = code,
                    }
                )
            );
        var filtered = Colours();
        Assert.Equal((4, filtered[1]), (m_stage.Renderer.DrawCalls, filtered[3]));

        var camera = new Camera { IsZoomable = true, Depth = -1 };
        m_stage.World.Add(new Node().With(camera));
        Assert.Equal(filtered, Colours());
        Assert.Equal(1, m_stage.Renderer.DrawCalls);

        var rasters = m_stage.Renderer.RasterCount;
        camera.Size *= 1.2f;
        Assert.Equal(rasters, m_stage.Draw().Renderer.RasterCount);

        string[] Colours() => [m_stage.Draw().At(0, 0), m_stage.At(100, 0), m_stage.At(200, 0), m_stage.At(300, 0)];
    }

    [Fact]
    public void AQuietPicturePalesOnlyInAZoomableWorld()
    {
        var flag = SvgOf("<rect width='100' height='100' fill='#E02020'/>", "data-quiet='1'");
        m_stage.World.Add(new Node().With(new SpriteRenderer { Sprite = Sprite.FromSvg("flag", flag) }));
        Assert.Equal("E02020", m_stage.Draw().At(0, 0));

        m_stage.World.Add(new Node().With(new Camera { IsZoomable = true, Depth = -1 }));
        Assert.NotEqual("E02020", m_stage.Draw().At(0, 0));
    }

    [Fact]
    public void MovingVisualsWithinTheListGivesTheOrderOfAFreshOne()
    {
        var (random, group) = (new Random(1), new Node().With(new SortingGroup { SortingOrder = 3 }));
        var visuals = Enumerable.Range(0, 60).Select(_ => new SpriteRenderer()).ToList();
        m_stage.World.Add(group);
        foreach (var (index, visual) in visuals.Index())
            (index < 3 ? group : m_stage.World).Add(new Node().With(visual));

        for (var moves = 1; moves < 30; moves++)
        {
            for (var i = 0; i < moves; i++)
                visuals[random.Next(visuals.Count)].SortingOrder = random.Next(6);
            var moved = m_stage.Renderer.DrawList.ToList();
            m_stage.Renderer.Invalidate();
            Assert.Equal(m_stage.Renderer.DrawList, moved);
        }
    }

    [Fact]
    public void ASpriteCutToSizeKeepsThePartAtItsPivot()
    {
        var flag = Sprite.FromSvg(
            "flag",
            SvgOf(
                "<rect width='100' height='100' fill='blue'/><rect y='50' width='100' height='50' fill='red'/>",
                "data-pivot='50,100'"
            )
        );
        m_stage.World.Add(
            new Node().With(
                new SpriteRenderer
                {
                    Sprite = flag,
                    IsCutToSize = true,
                    Size = new(1, 0.6f),
                }
            )
        );

        Assert.Equal(["FF0000", "0000FF", "000000"], new[] { 45, 55, 65 }.Select(y => m_stage.Draw().At(0, y)));
    }
}
