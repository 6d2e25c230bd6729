using SkiaSharp;
using Solmira.Engine.Drawing.Rasters;

namespace Solmira.Engine.Drawing.Motion;

/// <summary>A coarse map of where a picture has paint. Its measures are the picture's pixels, Y down.</summary>
internal sealed class Silhouette
{
    private const int GRAIN = 6;

    /// <summary>Shadows and glows are fainter than this.</summary>
    private const byte SOLID = 100;

    private readonly byte[] m_alphas;
    private readonly int m_width;
    private readonly int m_height;

    public Silhouette(Sprite sprite, PictureCache cache)
    {
        using var drawing = sprite.Source.Open(cache);
        var picture = drawing.Picture;
        (m_width, m_height) = ((int)(picture.CullRect.Width / GRAIN) + 1, (int)(picture.CullRect.Height / GRAIN) + 1);
        using var bitmap = new SKBitmap(m_width, m_height, SKColorType.Alpha8, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(1f / GRAIN);
        canvas.DrawPicture(picture);
        m_alphas = bitmap.Bytes;
        Used = FindUsed(picture.CullRect);
    }

    /// <summary>A box round all the paint; the whole picture if there is none.</summary>
    public SKRect Used { get; }

    /// <summary>Paint close by counts, so that a thin pole or a railing is not hard to hit.</summary>
    public bool Covers(Vector2 point)
    {
        var (column, row) = ((int)MathF.Floor(point.X / GRAIN), (int)MathF.Floor(point.Y / GRAIN));
        for (var y = Math.Max(0, row - 1); y <= Math.Min(m_height - 1, row + 1); y++)
        for (var x = Math.Max(0, column - 1); x <= Math.Min(m_width - 1, column + 1); x++)
            if (m_alphas[y * m_width + x] >= SOLID)
                return true;
        return false;
    }

    private SKRect FindUsed(SKRect whole)
    {
        SKRect? used = null;
        for (var i = 0; i < m_alphas.Length; i++)
        {
            if (m_alphas[i] == 0)
                continue;
            var patch = SKRect.Create((i % m_width - 1) * GRAIN, (i / m_width - 1) * GRAIN, 3 * GRAIN, 3 * GRAIN);
            used = SKRect.Union(used ?? patch, patch);
        }
        return SKRect.Intersect(used ?? whole, whole);
    }
}
