using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>The filters behind looks. Values are rounded to steps, so an animated look reuses a few.</summary>
internal sealed class LookFilters : IDisposable
{
    private const float STEPS = 16;
    private const float FADED_SATURATION = 0.24f;

    /// <summary>What is no lighter than the ink of outlines has no share in a glare.</summary>
    private const float INK_LUMINANCE = 0.14f;

    private static readonly Vector3 s_luminance = new(0.3f, 0.59f, 0.11f);
    private static readonly Vector3 s_fadedCast = new(0.01f, 0.05f, 0.16f);

    /// <summary>What black gains in a grey, and white does not: it leans towards the violet of the outlines' ink.</summary>
    private static readonly Vector3 s_greyCast = new(0.03f, -0.03f, 0.17f);

    private readonly Dictionary<(Vector3 Black, float Grey, float Fade, float Glare), SKColorFilter> m_tones = [];
    private readonly Dictionary<Vector4, SKColorFilter> m_silhouettes = [];
    private readonly Dictionary<float, SKPaint> m_blurs = [];

    /// <summary>Null when the picture stays as it is.</summary>
    public SKColorFilter? Tone(Color black, float flash, float grey, float fade = 0, float glare = 0)
    {
        var lifted = Vector3.Lerp(new Vector3(black.R, black.G, black.B), Vector3.One, flash);
        (Vector3 Black, float Grey, float Fade, float Glare) key = (
            Vector3.Round(lifted * STEPS) / STEPS,
            MathF.Round(grey * STEPS) / STEPS,
            MathF.Round(fade * STEPS) / STEPS,
            MathF.Round(glare * STEPS) / STEPS
        );
        if (key == default)
            return null;
        if (!m_tones.TryGetValue(key, out var filter))
            m_tones[key] = filter = MakeTone(key.Black, key.Grey, key.Fade, key.Glare);
        return filter;
    }

    /// <summary>One flat colour wherever the picture is solid. Faint parts, such as shadows, are left out.</summary>
    public SKColorFilter Silhouette(Color color)
    {
        var key = Vector4.Round(new Vector4(color.R, color.G, color.B, 0) * STEPS * 2) / (STEPS * 2);
        if (!m_silhouettes.TryGetValue(key, out var filter))
        {
            float[] matrix = new float[20];
            (matrix[4], matrix[9], matrix[14], matrix[18], matrix[19]) = (key.X, key.Y, key.Z, 1.5f, -0.5f);
            m_silhouettes[key] = filter = SKColorFilter.CreateColorMatrix(matrix);
        }
        return filter;
    }

    /// <summary>The paint of a layer that is blurred when it closes.</summary>
    public SKPaint Blur(float sigma)
    {
        sigma = MathF.Ceiling(sigma * 2) / 2;
        if (!m_blurs.TryGetValue(sigma, out var paint))
            m_blurs[sigma] = paint = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(sigma, sigma) };
        return paint;
    }

    public void Dispose()
    {
        foreach (var paint in m_blurs.Values)
            paint.Dispose();
        foreach (var filter in m_tones.Values.Concat(m_silhouettes.Values))
            filter.Dispose();
    }

    private static SKColorFilter MakeTone(Vector3 black, float grey, float fade, float glare)
    {
        var cast = s_greyCast * grey;
        grey = MathF.Max(grey, fade * (1 - FADED_SATURATION));
        var matrix = new float[20];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
                matrix[row * 5 + column] =
                    (float.Lerp(row == column ? 1 : 0, s_luminance[column], grey) - cast[row] * s_luminance[column])
                        * (1 - black[row])
                    + glare * s_luminance[column];
            matrix[row * 5 + 4] =
                black[row] + cast[row] * (1 - black[row]) + fade * s_fadedCast[row] - glare * INK_LUMINANCE;
        }
        matrix[18] = 1;
        return SKColorFilter.CreateColorMatrix(matrix);
    }
}
