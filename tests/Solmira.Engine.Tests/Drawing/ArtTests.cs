using static Solmira.Engine.Tests.Drawing.Stage;

namespace Solmira.Engine.Tests.Drawing;

public sealed class ArtTests : IDisposable
{
    private const string RED_SQUARE = "<rect width='100' height='100' fill='red'/>";

    private readonly string m_folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    [Fact]
    public void SizePivotAndSliceComeFromTheRootAlone()
    {
        var root = "width='200' height='200' data-pivot='25,100' data-slice='1,2,3,4' data-ppu='50'";
        var sprite = Sprite.FromSvg("hut", SvgOf("<never closed", root));

        Assert.Equal(new Rect(-1, 0, 4, 4), sprite.Bounds);
        Assert.Equal(new Slice(2, 4, 6, 8), sprite.Slice);
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("../outside")]
    [InlineData("not-svg")]
    [InlineData("cut-short")]
    public void ABadPictureShowsTheFallbackAndIsLoggedOnce(string key)
    {
        Write("outside.svg", SvgOf(RED_SQUARE));
        Write("art/not-svg.svg", "hello");
        Write("art/cut-short.svg", SvgOf(RED_SQUARE)[..^20]);
        using var stage = new Stage(m_folder);

        stage.Screen.Add(
            Box(30, 30, new Image { Sprite = Art.Get(key) }),
            Box(300, 300, new Image { Sprite = Art.Get(key) })
        );

        Assert.Equal("ABA5C2", stage.Draw().Draw().At(0, 100));
        Assert.Contains(key, Assert.Single(stage.Logged).Message);
    }

    [Fact]
    public void StoredPicturesFollowTheArtAndSurviveDamage()
    {
        Write("art/icons/gem.svg", SvgOf(RED_SQUARE));
        Assert.Equal("FF0000", StartAndLook());
        Assert.Equal("FF0000", StartAndLook());

        var stored = Assert.Single(Directory.GetFiles(m_folder, "*.skp", SearchOption.AllDirectories));
        File.WriteAllBytes(stored, File.ReadAllBytes(stored)[..^9]);
        Assert.Equal("FF0000", StartAndLook());

        Write("art/icons/gem.svg", SvgOf(RED_SQUARE.Replace("red", "blue")));
        Assert.Equal("0000FF", StartAndLook());
    }

    [Fact]
    public void APictureLooksTheSameOnTheSecondStart()
    {
        var glow =
            "<linearGradient id='g'><stop offset='0.6' stop-color='red'/><stop offset='1' stop-color='blue'/></linearGradient>";
        Write("art/icons/gem.svg", SvgOf(glow + RED_SQUARE.Replace("red", "url(#g)")));

        Assert.Equal(["FF0000", "FF0000"], [StartAndLook(), StartAndLook()]);
    }

    private string StartAndLook()
    {
        using var stage = new Stage(m_folder);
        stage.World.Add(new Node().With(new SpriteRenderer { Sprite = Art.Get("icons/gem") }));
        return stage.Draw().At(0, 0);
    }

    private void Write(string name, string text)
    {
        var file = Path.Combine(m_folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
