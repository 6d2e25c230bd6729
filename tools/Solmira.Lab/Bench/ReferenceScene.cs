using System.Diagnostics;
using SkiaSharp;
using Solmira.Desktop;

namespace Solmira.Lab.Bench;

/// <summary>The yardstick for drawing: 1,500 turning sprites and 60 outlined labels, straight through Skia.</summary>
internal sealed class ReferenceScene : IDisposable
{
    private const int SPRITES = 1500;
    private const int LABELS = 60;
    private const int SIDE = 64;

    private static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear);

    private readonly GameWindow m_window;
    private readonly SKPoint[] m_places;
    private readonly SKImage m_sprite = PaintSprite();
    private readonly SKFont m_font = new(
        SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", "OpenSans-ExtraBold.ttf")),
        24
    );
    private readonly SKPaint m_fill = new() { Color = SKColors.White, IsAntialias = true };
    private readonly SKPaint m_outline = new()
    {
        IsStroke = true,
        StrokeWidth = 4,
        IsAntialias = true,
    };

    public ReferenceScene(GameWindow window)
    {
        var (random, size) = (new Random(1), window.Size);
        m_window = window;
        m_places = [.. Enumerable.Range(0, SPRITES).Select(_ => new SKPoint(random.Next(size.X), random.Next(size.Y)))];
    }

    public Timings Frames { get; } = new();

    public void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            Draw(m_window.BeginFrame(m_window.Size));
            m_window.Present();
            Frames.AddSince(start);
        }
    }

    public void Dispose()
    {
        foreach (var part in (IDisposable[])[m_sprite, m_font, m_fill, m_outline])
            part.Dispose();
    }

    private static SKImage PaintSprite()
    {
        using var surface = SKSurface.Create(new SKImageInfo(SIDE, SIDE));
        using var paint = new SKPaint { Color = SKColors.Gold, IsAntialias = true };
        surface.Canvas.DrawRoundRect(2, 2, SIDE - 4, SIDE - 4, 16, 16, paint);
        return surface.Snapshot();
    }

    private void Draw(SKCanvas canvas)
    {
        canvas.Clear(SKColors.SteelBlue);
        for (var i = 0; i < SPRITES; i++)
        {
            canvas.Save();
            canvas.Translate(m_places[i]);
            canvas.RotateDegrees(i + Frames.Count);
            canvas.DrawImage(m_sprite, -SIDE / 2, -SIDE / 2, s_smooth);
            canvas.Restore();
        }
        for (var i = 0; i < LABELS; i++)
        {
            using var text = SKTextBlob.Create($"Label {i}", m_font);
            canvas.DrawText(text, m_places[i].X, m_places[i].Y, m_outline);
            canvas.DrawText(text, m_places[i].X, m_places[i].Y, m_fill);
        }
    }
}
