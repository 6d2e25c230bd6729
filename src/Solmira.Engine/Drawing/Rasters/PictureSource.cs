using System.Runtime.ExceptionServices;
using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>The drawing behind a sprite and its crops, made once by whichever thread asks first.</summary>
internal sealed class PictureSource(Func<PictureCache, ParsedPicture> make)
{
    private readonly Lock m_lock = new();
    private Func<PictureCache, ParsedPicture>? m_make = make;
    private ParsedPicture? m_picture;
    private ExceptionDispatchInfo? m_failure;

    /// <summary>Null for a picture that was not made from SVG text.</summary>
    public Func<string>? ReadSvg { get; init; }

    /// <summary>A coarse painting of a large area, made ahead of time, that stands in until the fine one is ready.</summary>
    public Sketch? Sketch { get; set; }

    /// <summary>Throws, every time, if the drawing is broken.</summary>
    public OpenPicture Open(PictureCache cache) => Load(cache).Open();

    private ParsedPicture Load(PictureCache cache)
    {
        lock (m_lock)
        {
            m_failure?.Throw();
            try
            {
                m_picture ??= m_make!(cache);

                // It may hold the drawing's text.
                m_make = null;
                return m_picture;
            }
            catch (Exception error)
            {
                m_failure = ExceptionDispatchInfo.Capture(error);
                throw;
            }
        }
    }
}

/// <summary>Kept packed, since most of them wait long for their screen.</summary>
internal sealed class Sketch(SKPicture picture, SKRect area, float scale)
{
    private readonly byte[] m_packed = Paint(picture, area, scale);

    public SKRect Area => area;

    public Pixels Unpack() => new(m_packed, area, scale);

    private static byte[] Paint(SKPicture picture, SKRect area, float scale)
    {
        using var pixels = new Pixels(picture, area, scale);
        return pixels.Pack();
    }
}
