using System.Collections.Concurrent;
using System.Text;
using SkiaSharp;

namespace Solmira.Engine.Drawing.Text;

/// <summary>
/// The shape of one character. It is drawn as white sprites, so text shares the atlas and the batches of all other
/// art and takes any colour for free.
/// </summary>
internal sealed class Glyph
{
    private const float EM = 100;

    private readonly ConcurrentDictionary<int, Sprite> m_sprites = new();
    private readonly SKPath? m_path;

    private Glyph(SKPath? path, float advance)
    {
        m_path = path;
        Advance = advance;
    }

    /// <summary>Takes no room and shows nothing, like a line break or a joiner.</summary>
    public static Glyph None { get; } = new(null, 0);

    /// <summary>As a fraction of the type size.</summary>
    public float Advance { get; }

    public static Glyph? From(SKTypeface face, int codePoint)
    {
        using var font = new SKFont(face, EM)
        {
            Hinting = SKFontHinting.None,
            LinearMetrics = true,
            Subpixel = true,
        };
        var id = font.GetGlyph(codePoint);
        if (id == 0)
            return null;

        var advance = font.MeasureText([id]) / EM;
        if (Rune.IsWhiteSpace(new Rune(codePoint)))
            return new Glyph(null, advance);
        return font.GetGlyphPath(id) is { IsEmpty: false } path ? new Glyph(path, advance) : null;
    }

    /// <summary>One unit to the type size, pivot on the pen; null for a blank.</summary>
    /// <param name="stroke">The width of a stroke along the contour, as a fraction of the type size.</param>
    public Sprite? Shape(float stroke) =>
        m_path is null
            ? null
            : m_sprites.GetOrAdd((int)MathF.Round(stroke * EM), static (width, self) => self.MakeSprite(width), this);

    private Sprite MakeSprite(int stroke)
    {
        var margin = stroke / 2f + EM / 12;
        var area = SKRect.Inflate(m_path!.Bounds, margin, margin);
        return Sprite.FromPicture("glyph", () => Record(area, stroke), area) with
        {
            Pivot = new Vector2(-area.Left / area.Width, area.Bottom / area.Height),
            PixelsPerUnit = EM,
        };
    }

    private SKPicture Record(SKRect area, int stroke)
    {
        using var recorder = new SKPictureRecorder();
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        var canvas = recorder.BeginRecording(area);
        canvas.DrawPath(m_path!, paint);
        if (stroke > 0)
        {
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeJoin = SKStrokeJoin.Round;
            paint.StrokeWidth = stroke;
            canvas.DrawPath(m_path!, paint);
        }
        return recorder.EndRecording();
    }
}
