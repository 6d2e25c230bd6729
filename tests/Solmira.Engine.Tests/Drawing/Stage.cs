using SkiaSharp;

namespace Solmira.Engine.Tests.Drawing;

/// <summary>A small game to draw: one design pixel to a pixel unless resized, black, with a camera and a screen canvas.</summary>
internal sealed class Stage : IDisposable
{
    public static readonly Color Red = new(1, 0, 0);
    public static readonly Color Green = new(0, 1, 0);
    public static readonly Color Blue = new(0, 0, 1);

    private SKBitmap? m_bitmap;

    public Stage(string folder = "")
    {
        Runtime = new Runtime(
            new HostServices
            {
                ContentFolder = folder,
                DataFolder = folder,
                WriteLog = Logged.Add,
            }
        );
        World.Add(new Node().With(Camera), Screen);
    }

    public Runtime Runtime { get; }
    public List<LogEntry> Logged { get; } = [];
    public Camera Camera { get; } = new();
    public Node Screen { get; } = new Node().With(new Canvas());
    public Node World => Runtime.Scenes.Active.Root;
    public Renderer Renderer => Runtime.Get<Renderer>();

    public static string SvgOf(string body, string attributes = "") =>
        $"<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 100 100' {attributes}>{body}</svg>";

    public static Sprite Square(string fill) =>
        Sprite.FromSvg(fill, SvgOf($"<rect width='100' height='100' fill='{fill}'/>"));

    public static Node Box(float width, float height, params Component[] components) =>
        new Node { Size = new Vector2(width, height) }.With(components);

    public Stage Draw()
    {
        m_bitmap?.Dispose();
        m_bitmap = new SKBitmap((int)Runtime.ScreenSize.X, (int)Runtime.ScreenSize.Y);
        using var canvas = new SKCanvas(m_bitmap);
        Renderer.Draw(canvas);
        return this;
    }

    /// <summary>The pixel this far right of and above the middle of the last picture, as "RRGGBB".</summary>
    public string At(int x, int y) =>
        $"{(uint)m_bitmap!.GetPixel(m_bitmap.Width / 2 + x, m_bitmap.Height / 2 - y) & 0xFFFFFF:X6}";

    public void Dispose()
    {
        Runtime.Dispose();
        m_bitmap?.Dispose();
    }
}
