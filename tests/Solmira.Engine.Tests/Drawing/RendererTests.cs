using SkiaSharp;
using static Solmira.Engine.Tests.Drawing.Stage;

namespace Solmira.Engine.Tests.Drawing;

public sealed class RendererTests : IDisposable
{
    private readonly Stage m_stage = new();

    private string Order => string.Join(" ", m_stage.Renderer.DrawList.Select(entry => entry.Visual.Node.Name));

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void ThePointerOrdersVisualsAsTheyAreDrawn()
    {
        var random = new Random(1);
        List<Node> nodes = [m_stage.World, m_stage.Screen];
        for (var i = 0; i < 200; i++)
        {
            var order = random.Next(2);
            Component? shaper = random.Next(12) switch
            {
                0 or 1 => new SortingGroup { SortingOrder = order },
                2 => new Canvas
                {
                    Space = CanvasSpace.World,
                    OverrideSorting = true,
                    SortingOrder = order,
                },
                3 => new Mask(),
                4 => new CanvasGroup(),
                _ => null,
            };
            var node = Named($"{i}", order: random.Next(2));
            nodes[random.Next(nodes.Count)].Add(shaper is null ? node : node.With(shaper));
            nodes.Add(node);
        }

        var drawn = m_stage.Renderer.DrawList.ToList();
        foreach (var (index, entry) in drawn.Index())
        {
            Assert.Equal(entry with { Sequence = 0 }, m_stage.Renderer.EntryOf(entry.Visual));
            foreach (var behind in drawn.Take(index).Where(behind => behind.Order == entry.Order))
                Assert.Equal(
                    (true, false),
                    (DrawOrder.IsInFront(entry.Visual, behind.Visual), DrawOrder.IsInFront(behind.Visual, entry.Visual))
                );
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1.37f)]
    public void ALargePictureIsWholeThoughItsEmptyCornersAreNotFilled(float scale)
    {
        var diamond = Sprite.FromSvg(
            "diamond",
            "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 400 400'><path d='M200 0L400 200 200 400 0 200Z' fill='red'/></svg>"
        );
        m_stage.World.Add(
            new Node { LocalScale = new(scale), LocalPosition = new(0.003f) }.With(
                new SpriteRenderer { Sprite = diamond }
            )
        );
        m_stage.Draw();
        var reach = (int)(190 * scale);
        for (var y = -reach; y <= reach; y++)
            foreach (var x in (ReadOnlySpan<int>)[0, Math.Abs(y) - reach, reach - Math.Abs(y)])
                Assert.Equal("FF0000", m_stage.At(x, y));
    }

    [Fact]
    public void WhatAPictureHidesIsLeftOutOnlyWhileThePictureIsThere()
    {
        var curtain = new Image { Sprite = Square("red") };
        var node = Box(1500, 900, curtain);
        m_stage.World.Add(new Node().With(new SpriteRenderer { Sprite = Square("blue") }));
        m_stage.Screen.Add(node);
        Assert.Equal(("FF0000", 2), (m_stage.Draw().At(0, 0), m_stage.Renderer.DrawCalls));

        foreach (
            var (open, close) in new (Action Open, Action Close)[]
            {
                (() => node.AnchoredPosition = new(0, 900), () => node.AnchoredPosition = default),
                (() => curtain.Enabled = false, () => curtain.Enabled = true),
                (() => curtain.FillAmount = 0.1f, () => curtain.FillAmount = 1),
                (() => curtain.Alpha = 0, () => curtain.Alpha = 1),
                (() => curtain.Sprite = Hollow(), () => curtain.Sprite = Square("red")),
            }
        )
        {
            m_stage.Draw();
            Assert.Equal(("FF0000", 1), (m_stage.Draw().At(0, 0), m_stage.Renderer.DrawCalls));
            open();
            Assert.Equal("0000FF", m_stage.Draw().At(0, 0));
            close();
        }

        m_stage.Draw();
        (node.AnchoredPosition, node.LocalScale) = (new(50, 0), new(1.1f));
        Assert.Equal(("FF0000", 1), (m_stage.Draw().At(0, 0), m_stage.Renderer.DrawCalls));

        static Sprite Hollow() => Sprite.FromSvg("hollow", SvgOf("<rect width='100' height='9' fill='red'/>"));
    }

    [Fact]
    public void LayersOrdersGroupsAndCanvasesShareOneOrder()
    {
        m_stage.Renderer.SortingLayers = ["Ground", "Default", "Draggables"];
        var unit = new SortingGroup { SortingOrder = 2 };
        m_stage.World.Add(
            Named("tree", order: 3),
            new Node().With(unit).Add(Named("hat", order: 99), Named("body", order: -99)),
            Named("rock", order: 1),
            Named("floor", order: 50, layer: "Ground")
        );
        var tip = Named("tip").With(new Canvas { OverrideSorting = true, SortingOrder = 1 });
        m_stage.Screen.Add(tip, Named("panel", order: 9), Named("title"));
        Assert.Equal("floor rock body hat tree panel title tip", Order);

        unit.SortingLayer = "Draggables";
        tip.Get<Canvas>().OverrideSorting = false;
        m_stage.World.FindChild("rock")!.Get<Visual>().Enabled = false;
        Assert.Equal("floor tree tip panel title body hat", Order);
    }

    [Theory]
    [InlineData(1280, 720, 1920, 1080)]
    [InlineData(960, 720, 1920, 1440)]
    [InlineData(2560, 1080, 2560, 1080)]
    public void TheScreenCanvasAndAFittedCameraExpandToTheWindow(
        int width,
        int height,
        int designWidth,
        int designHeight
    )
    {
        m_stage.Camera.Fit = new Vector2(19.2f, 10.8f);
        m_stage.Camera.Node.Position = new Vector2(3, 1);
        m_stage.Runtime.ScreenSize = new Vector2(width, height);
        m_stage.Runtime.Step(0.01);

        var design = new Vector2(designWidth, designHeight);
        var corner = m_stage.Camera.ViewportToWorld(Vector2.One);
        Assert.Equal(design, Vector2.Round(m_stage.Screen.Size));
        Assert.Equal(new Vector2(width, height), Vector2.Round(m_stage.Screen.WorldRect.Max));
        Assert.Equal(design / 2 + new Vector2(300, 100), Vector2.Round(corner * 100));
        Assert.Equal(new Vector2(width, height), Vector2.Round(m_stage.Camera.WorldToScreen(corner)));
    }

    [Fact]
    public void MasksAndGroupsActOnThePictureAndOnThePointerAlike()
    {
        var group = new CanvasGroup();
        var image = new Image { Color = Red, IsPointerTarget = true };
        m_stage.Screen.Add(Box(200, 200, new Mask { CornerRadius = 80 }, group).Add(Box(900, 900, image)));
        m_stage.Draw();

        foreach (var (x, y, isInside) in new[] { (0, 0, true), (95, 0, true), (105, 0, false), (90, 90, false) })
        {
            Assert.Equal(isInside ? "FF0000" : "000000", m_stage.At(x, y));
            Assert.Equal(isInside, Assert.Single(m_stage.Renderer.PointerTargets).IsHit(new Vector2(960 + x, 540 + y)));
        }

        m_stage.Screen.AddComponent(
            new CanvasGroup
            {
                Alpha = 0.5f,
                BlocksPointer = false,
                Interactable = false,
            }
        );
        group.Alpha = 0.4f;
        Assert.Equal("330000", m_stage.Draw().At(0, 0));
        Assert.False(m_stage.Renderer.PointerTargets[0].IsHit(new Vector2(960, 540)));
        Assert.False(CanvasGroup.AllowsInteraction(image.Node));
    }

    [Theory]
    [InlineData(FillMethod.LeftToRight, "X..X")]
    [InlineData(FillMethod.RightToLeft, ".XX.")]
    [InlineData(FillMethod.BottomToTop, "..XX")]
    [InlineData(FillMethod.TopToBottom, "XX..")]
    [InlineData(FillMethod.Clockwise, ".X..")]
    [InlineData(FillMethod.Anticlockwise, "X...")]
    public void AFillUncoversItsShare(FillMethod method, string cornersClockwiseFromTopLeft)
    {
        m_stage.Screen.Add(
            Box(
                200,
                200,
                new Image
                {
                    Sprite = Square("red"),
                    FillMethod = method,
                    FillAmount = 0.3f,
                }
            )
        );
        m_stage.Draw();

        var corners = new[] { m_stage.At(-80, 80), m_stage.At(80, 80), m_stage.At(80, -80), m_stage.At(-80, -80) };
        Assert.Equal(
            cornersClockwiseFromTopLeft,
            string.Concat(corners.Select(color => color == "FF0000" ? 'X' : '.'))
        );
    }

    [Fact]
    public void ASlicedSpriteKeepsItsRimsAndHasNoSeams()
    {
        var frame =
            "<rect width='100' height='100' fill='red'/><rect x='10' y='20' width='80' height='70' fill='blue'/>";
        m_stage.Screen.Add(
            Box(801, 401, new Image { Sprite = Sprite.FromSvg("frame", SvgOf(frame, "data-slice='30,30,30,30'")) })
        );
        m_stage.Draw();

        Assert.All(
            [m_stage.At(-395, 0), m_stage.At(0, 185), m_stage.At(0, -195)],
            color => Assert.Equal("FF0000", color)
        );
        Assert.All(Enumerable.Range(-385, 770), x => Assert.Equal("0000FF", m_stage.At(x, -185)));
    }

    [Fact]
    public void LooksRecolourAndOutline()
    {
        var shared = new Look { ColorCode = ColorCode.GreenIsBrightness };
        var sprite = new SpriteRenderer
        {
            Sprite = Square("#00FF00"),
            Look = shared,
            Color = new Color(1, 0, 1),
        };
        m_stage.World.Add(new Node().With(sprite));
        Assert.Equal("008C00", m_stage.Draw().At(0, 0));

        sprite.Color = Color.White;
        sprite.OwnLook.OutlineWidth = 8;
        sprite.OwnLook.SetColor("_OutlineColor", Blue);
        sprite.OwnLook.SetColor("_Black", Red);
        m_stage.Draw();
        Assert.Equal(["FFFF00", "0000FF", "000000"], [m_stage.At(45, 0), m_stage.At(55, 0), m_stage.At(61, 0)]);
        Assert.Equal(0, shared.OutlineWidth);

        sprite.Look = new Look { Grey = 1 };
        Assert.Equal("9A93A8", m_stage.Draw().At(0, 0));
    }

    [Fact]
    public void AVisualHearsWhenItEntersAndLeavesTheViewWithoutAnythingBeingDrawn()
    {
        var sprite = m_stage.World.Spawn<SpriteRenderer>(
            new Node().With(new SpriteRenderer { Sprite = Square("red") })
        );
        List<bool> heard = [];
        sprite.VisibilityChanged += heard.Add;

        foreach (var x in new[] { 0, 10, 11, 12, 0 })
        {
            sprite.Node.Position = new Vector2(x, 0);
            m_stage.Runtime.Step(0.01);
        }

        Assert.Equal([true, false, true], heard);
        Assert.Equal(0, m_stage.Renderer.RasterCount);
    }

    [Fact]
    public void ABusyFrameIsOneBatchAndNeitherAllocatesNorRasterises()
    {
        var label = new Label
        {
            Style = new TextStyle { Outline = Color.Black },
            Text = "-0123456789",
        };
        var sprite = new SpriteRenderer { Sprite = Square("red") };
        m_stage.World.Add(new Node().With(sprite), new Node().With(new Image()));
        m_stage.Screen.Add(Box(300, 50, new Image { Color = Green }, label));
        using var surface = SKSurface.Create(new SKImageInfo(64, 64));
        m_stage.Renderer.Draw(surface.Canvas);
        var canvas = surface.Canvas;
        var rasters = m_stage.Renderer.RasterCount;

        var allocated = long.MaxValue;
        for (var frame = 0; frame < 20; frame++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            label.SetNumber(frame * 37, "-");
            sprite.SortingOrder = frame;
            sprite.Node.LocalScale = new Vector2(1 + frame / 100f);
            m_stage.Renderer.Draw(canvas);
            allocated = Math.Min(allocated, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        Assert.Equal((0, 1, rasters), (allocated, m_stage.Renderer.DrawCalls, m_stage.Renderer.RasterCount));
    }

    [Theory]
    [InlineData(170, 260)]
    [InlineData(380, 60)]
    [InlineData(2000, 5)]
    public void ArtThatLeftTheScreenMakesRoomAndIsPaintedAgainOnReturn(int side, int others)
    {
        var first = Square("red");
        var image = m_stage.Screen.Spawn<Image>(Box(side, side, new Image { Sprite = first }));
        for (var i = 0; i < others; i++)
        {
            m_stage.Draw();
            image.Sprite = Square("blue");
        }
        Assert.Equal("0000FF", m_stage.Draw().At(0, 0));

        image.Sprite = first;
        Assert.Equal("FF0000", m_stage.Draw().At(0, 0));
        Assert.Equal(others + 2, m_stage.Renderer.RasterCount);
    }

    [Fact]
    public void ParticlesRunOutOnTheirOwnClockAndLeaveTheGamesChanceAlone()
    {
        var emitter = new ParticleEmitter
        {
            Sprites = [Square("red")],
            Burst = 5,
            Rate = 10,
            Lifetime = 2,
            UnscaledTime = true,
        };
        var finishes = 0;
        emitter.Finished += () => finishes++;
        Time.Scale = 0;
        m_stage.World.Add(new Node().With(emitter));

        Run(frames: 6);
        Assert.Equal((15, false), (emitter.ParticleCount, emitter.IsEmitting));
        Run(frames: 10);
        Assert.Equal((false, 1), (emitter.IsPlaying, finishes));
        Assert.Equal(new Random(0).NextSingle(), Rng.Value);

        void Run(int frames)
        {
            while (frames-- > 0)
                m_stage.Runtime.Step(0.25);
        }
    }

    private static Node Named(string name, int order = 0, string layer = "Default") =>
        new Node(name).With(new Image { SortingOrder = order, SortingLayer = layer });
}
