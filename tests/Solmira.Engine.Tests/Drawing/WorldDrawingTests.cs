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

    [Fact]
    public void WhatStandsStillIsPaintedAnewOnlyWhereTheViewReachesIt()
    {
        var (board, camera) = (new Board(), new Camera { IsZoomable = true, Depth = -1 });
        m_stage.World.Add(new Node().With(camera), new Node().With(board));
        for (var frame = 0; frame < 12; frame++)
            AssertShown();
        var painted = board.Paintings;
        AssertShown();
        Assert.Equal(painted, board.Paintings);

        // Far enough for the picture to repeat itself both ways.
        for (var step = 0; step < 60; step++)
        {
            camera.Node.Position += new Vector2(0.613f, -0.391f);
            AssertShown();
        }
        Assert.InRange(board.Paintings - painted, 60, 300);

        board.Version++;
        AssertShown();
        camera.Size *= 1.5f;
        AssertShown();

        void AssertShown()
        {
            m_stage.Draw();
            foreach (var offset in (ReadOnlySpan<Vector2>)[new(-4, 2), new(0, 0), new(5, 1), new(3, -3)])
            {
                var square = Vector2.Round(camera.Node.Position + offset);
                var place = (square - camera.Node.Position) * camera.PixelsPerUnit;
                Assert.Equal(board.ColorAt(square), m_stage.At((int)place.X, (int)place.Y));
            }
        }
    }

    /// <summary>Squares of one unit, which change their colours with each version.</summary>
    private sealed class Board : Visual
    {
        public int Version { get; set; }
        public int Paintings { get; private set; }

        protected internal override int? StillVersion => Version;

        public string ColorAt(Vector2 square) => IsRed(square) ? "FF0000" : "0000FF";

        protected internal override void Draw(Painter painter)
        {
            Paintings++;
            var view = painter.LocalWindow.Inflate(1);
            for (var x = MathF.Floor(view.Min.X); x < view.Max.X; x++)
            for (var y = MathF.Floor(view.Min.Y); y < view.Max.Y; y++)
                painter.Fill(Rect.Around(new(x, y), Vector2.One), IsRed(new(x, y)) ? Red : Blue);
        }

        private bool IsRed(Vector2 square) => (((int)square.X + (int)square.Y + Version) & 1) == 0;
    }
}
