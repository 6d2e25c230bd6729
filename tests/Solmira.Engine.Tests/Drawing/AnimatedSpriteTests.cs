using static Solmira.Engine.Tests.Drawing.Stage;

namespace Solmira.Engine.Tests.Drawing;

public sealed class AnimatedSpriteTests : IDisposable
{
    private const string MILL = """
        <g id='body'><rect x='40' y='70' width='20' height='30' fill='#00F'/></g>
        <g data-motion='spin' data-when='working' data-pivot='50,40'><rect x='50' y='34' width='36' height='12' fill='#F00'/></g>
        <g data-motion='pulse' data-when='working'><rect y='80' width='20' height='20' fill='#0F0'/></g>
        """;

    private readonly Stage m_stage = new();
    private readonly AnimatedSprite m_mill = new()
    {
        Sprite = Sprite.FromSvg("mill", SvgOf(MILL, "data-pivot='50,100' data-seat='70,90 0,0'")),
    };

    public AnimatedSpriteTests() => m_stage.World.Add(new Node().With(m_mill, new SpriteCollider(m_mill)));

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void WorkTurnsTheSailAndLightsTheLampAndOutOfSightNothingIsPainted()
    {
        m_mill.Node.Position = new Vector2(100, 0);
        Assert.Equal(0, m_stage.Draw().Renderer.RasterCount);

        m_mill.Node.Position = default;
        var (sail, wall, empty) = (m_stage.Draw().At(28, 60), m_stage.At(0, 15), m_stage.At(-28, 60));
        Assert.Equal(3, new[] { sail, wall, empty }.Distinct().Count());
        Assert.Equal(empty, m_stage.At(-40, 10));

        m_mill.IsWorking = true;
        HashSet<string> opposite = [];
        for (var step = 0; step < 30; step++)
        {
            m_stage.Runtime.Step(0.2);
            opposite.Add(m_stage.Draw().At(-24, 60));
            Assert.Equal(wall, m_stage.At(0, 15));
            Assert.NotEqual(empty, m_stage.At(-40, 10));
        }
        Assert.Superset(new HashSet<string> { sail, empty }, opposite);
    }

    [Fact]
    public void AGondolaGoesRoundWithItsWheelAndHangsDown()
    {
        const string WHEEL = """
            <g id='wheel' data-motion='spin' data-seconds='4' data-pivot='50,50'><circle cx='50' cy='50' r='4'/></g>
            <g data-motion='ride' data-parent='wheel' data-pivot='50,20'><path d='M46 20h8v14h-8Z' fill='#F00'/></g>
            """;
        m_mill.Sprite = Sprite.FromSvg("wheel", SvgOf(WHEEL));
        HashSet<(bool, bool)> beside = [];
        for (var step = 0; step < 80; step++)
        {
            m_stage.Runtime.Step(0.05);
            m_stage.Draw();
            beside.Add((m_stage.At(-30, -8) == "FF0000", m_stage.At(-41, 0) == "FF0000"));
        }
        Assert.Equal(new HashSet<(bool, bool)> { (false, false), (true, false) }, beside);
    }

    [Fact]
    public void ItsShapeAndItsPointsAreMirroredWithIt()
    {
        var shape = m_mill.Node.Get<SpriteCollider>();
        Assert.Equal((true, false), (shape.Contains(new(0.3f, 0.6f)), shape.Contains(new(-0.3f, 0.6f))));

        m_mill.FlipX = true;
        Assert.Equal((false, true), (shape.Contains(new(0.3f, 0.6f)), shape.Contains(new(-0.3f, 0.6f))));
        Assert.Equal(
            [new(-20, 10), new(50, 100)],
            m_mill.GetPoints("seat").Select(point => Vector2.Round(point * 100))
        );
    }
}
