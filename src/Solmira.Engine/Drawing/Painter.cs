using SkiaSharp;
using Solmira.Engine.Drawing.Rasters;

namespace Solmira.Engine.Drawing;

/// <summary>
/// What a <see cref="Visual"/> draws with, in the local space of its node (Y up). The visual's colour, its look and
/// the alpha of its groups are already applied.
/// </summary>
public sealed class Painter
{
    private const float SUBPIXELS = 64;

    private const float LARGE_FILL_PIXELS = 100_000;
    private const float NEAR_SHARE = 0.3f;

    private static readonly Rect s_whole = new(0, 0, 1, 1);

    private readonly Atlas m_atlas;
    private readonly ZoomAtlas m_zoomAtlas;
    private readonly QuadBatch m_batch;

    internal Painter(Atlas atlas, ZoomAtlas zoomAtlas, QuadBatch batch)
    {
        m_atlas = atlas;
        m_zoomAtlas = zoomAtlas;
        m_batch = batch;
    }

    /// <summary>From local space to pixels of the surface.</summary>
    internal Matrix3x2 Transform { get; set; }

    /// <summary>The pixels of the surface that the masks leave open.</summary>
    internal Rect Window { get; set; }

    /// <summary>The upright part of local space outside which nothing shows.</summary>
    public Rect LocalWindow => Matrix3x2.Invert(Transform, out var toLocal) ? Window.Transform(toLocal) : default;

    /// <summary>Pixels of the surface to a unit of local space.</summary>
    public float PixelsPerUnit => MathF.Sqrt(MathF.Abs(Transform.GetDeterminant()));

    /// <summary>The pixels of the surface that something in front will fill.</summary>
    internal Rect Hidden { get; set; }

    /// <summary>The largest part of the surface that the visual has filled without a gap, if it is large.</summary>
    internal Rect Filled { get; set; }

    /// <summary>How many times larger the visual will be at its screen's own scale, which a screen that opens has yet to reach.</summary>
    internal float Growth { get; set; } = 1;

    internal Color Tint { get; set; }
    internal SKColorFilter? Filter { get; set; }

    /// <summary>Whether sprites come from the <see cref="ZoomAtlas"/>.</summary>
    internal bool IsZoomable { get; set; }

    /// <summary>A tone that zoomable sprites have painted in, so that it does not break their batch as a filter would.</summary>
    internal SKColorFilter? PaintedTone { get; set; }

    /// <summary>The tone of <see cref="DrawFaded"/>.</summary>
    internal SKColorFilter? FadedTone { get; init; }

    /// <summary>The pixels, on the surface and around it, that panning may soon bring into view.</summary>
    internal Rect NearWindow => Window.Inflate(Window.Height * NEAR_SHARE);

    /// <summary>Draws a sprite at its size in units, with its pivot where <paramref name="placement"/> puts the origin.</summary>
    public void Draw(Sprite sprite, in Matrix3x2 placement, Color color) => Draw(sprite, s_whole, placement, color);

    /// <summary>Draws one sprite among others in the grey of <see cref="ColorCode.RedIsSaturation"/>.</summary>
    public void DrawFaded(Sprite sprite, in Matrix3x2 placement, Color color)
    {
        var before = (Filter, PaintedTone);
        (Filter, PaintedTone) = IsZoomable ? (Filter, FadedTone) : (FadedTone, PaintedTone);
        Draw(sprite, placement, color);
        (Filter, PaintedTone) = before;
    }

    /// <summary>Draws a part of a sprite, given in fractions from its bottom left corner, where it lies in the whole.</summary>
    public void Draw(Sprite sprite, Rect part, in Matrix3x2 placement, Color color) =>
        DrawPart(sprite, part, Onto(sprite.Bounds) * placement * Transform, color, color);

    /// <summary>Stretches a sprite over a rectangle.</summary>
    public void Draw(Sprite sprite, Rect target, Color color) => DrawGradient(sprite, target, color, color);

    /// <summary>Stretches a sprite over a rectangle, tinted from its bottom edge to its top.</summary>
    public void DrawGradient(Sprite sprite, Rect target, Color bottom, Color top) =>
        DrawPart(sprite, s_whole, Onto(target) * Transform, bottom, top);

    /// <summary>Stretches a part of a sprite, given in fractions from its bottom left corner, over a rectangle.</summary>
    /// <param name="detail">Local units to a pixel of the sprite, if the stretch is not to decide how fine it is painted.</param>
    public void Draw(Sprite sprite, Rect part, Rect target, Color color, float? detail = null)
    {
        if (!Matrix3x2.Invert(Onto(part), out var fromPart))
            return;
        DrawPart(sprite, part, fromPart * Onto(target) * Transform, color, color, detail * PixelsPerUnit);
    }

    /// <summary>Draws the slice of a sprite that a hand sweeps around its centre. Degrees, anticlockwise from the right.</summary>
    public void DrawSector(Sprite sprite, Rect target, float from, float sweep, Color color)
    {
        var toSurface = Onto(target) * Transform;
        if (Find(sprite, s_whole, toSurface, null) is not { } raster)
            return;

        // Half a turn at a time, which keeps the shape convex.
        var (angle, end) = sweep < 0 ? (from + sweep, from) : (from, from + sweep);
        Span<Vector2> polygon = stackalloc Vector2[Sector.MAX_CORNERS];
        var packed = Pack(color);
        for (float next; angle < end; angle = next)
        {
            next = MathF.Min(end, angle + 180);
            var corners = polygon[..Sector.Cut(raster.UsedMin, raster.UsedMax, angle, next, polygon)];
            for (var i = 2; i < corners.Length; i++)
            {
                m_batch.BeginQuad(new Brush(raster.Texture, raster.IsShared, Filter));
                foreach (var corner in (ReadOnlySpan<Vector2>)[corners[0], corners[i - 1], corners[i], corners[i]])
                    m_batch.Add(Vector2.Transform(corner, toSurface), raster.Texel(corner), packed);
            }
        }
    }

    public void Fill(Rect target, Color color)
    {
        var toSurface = Onto(target) * Transform;
        var packed = Pack(color);

        // A small fill stays in the batch by sampling the atlas's white corner; a large one is cheaper without.
        var isLarge = MathF.Abs(toSurface.GetDeterminant()) >= LARGE_FILL_PIXELS;
        m_batch.BeginQuad(
            new Brush(isLarge ? null : m_batch.Page ?? m_atlas.FirstPage, IsPage: !isLarge, Filter ?? PaintedTone)
        );
        foreach (var corner in (ReadOnlySpan<Vector2>)[new(0, 0), new(1, 0), new(1, 1), new(0, 1)])
            m_batch.Add(Vector2.Transform(corner, toSurface), AtlasPage.White + corner, packed);
    }

    /// <summary>Fills convex shapes of four corners each, blending their colours. Their edges are not smoothed.</summary>
    /// <param name="isOpaque">Whether all their colours are, which is cheaper to draw.</param>
    public void Fill(ReadOnlySpan<ColoredPoint> quads, bool isOpaque = false)
    {
        var (transform, isTinted) = (Transform, Tint != Color.White);
        var brush = new Brush(null, IsPage: false, Filter ?? PaintedTone, isOpaque && !isTinted);
        for (; quads.Length >= 4; quads = quads[4..])
        {
            if (!Hidden.IsEmpty && IsHidden(BoundsOf(quads[..4]).Transform(transform)))
                continue;
            m_batch.BeginQuad(brush);
            foreach (var corner in quads[..4])
                m_batch.Add(
                    Vector2.Transform(corner.Point, transform),
                    default,
                    isTinted ? Pack(corner.Color) : corner.Packed
                );
        }
    }

    private static Rect BoundsOf(ReadOnlySpan<ColoredPoint> quad)
    {
        var (min, max) = (quad[0].Point, quad[0].Point);
        foreach (var corner in quad)
            (min, max) = (Vector2.Min(min, corner.Point), Vector2.Max(max, corner.Point));
        return new Rect(min, max - min);
    }

    /// <summary>Maps the unit square onto a rectangle.</summary>
    private static Matrix3x2 Onto(Rect rect) => new(rect.Width, 0, 0, rect.Height, rect.Min.X, rect.Min.Y);

    private void DrawPart(Sprite sprite, Rect part, Matrix3x2 toSurface, Color bottom, Color top, float? scale = null)
    {
        if (Find(sprite, part, toSurface, scale) is not { } raster)
            return;

        // A slice is one of several, and would part from its neighbours.
        var isExact = false;
        if (scale is null && !IsZoomable && raster.Snap(toSurface) is { } snapped)
        {
            isExact = !raster.IsShared;

            // A cut stays where it was asked for, or a cropped backdrop would leave a line at the window's edge.
            if (part != s_whole && Matrix3x2.Invert(snapped, out var fromSurface))
                part = part.Transform(toSurface * fromSurface);
            toSurface = snapped;
        }
        var min = Vector2.Max(part.Min, raster.UsedMin);
        var max = Vector2.Min(part.Max, raster.UsedMax);
        if (min.X >= max.X || min.Y >= max.Y || IsHidden(new Rect(min, max - min).Transform(toSurface)))
            return;

        var isFlat = bottom == top;
        var low = Pack(isFlat ? bottom : Color.Lerp(bottom, top, min.Y));
        var high = isFlat ? low : Pack(Color.Lerp(bottom, top, max.Y));
        var isOpaque = raster.IsOpaque && (low & high) >> 24 == 0xFF;
        var brush = new Brush(raster.Texture, raster.IsShared, Filter, isOpaque, isExact);
        var isUpright = toSurface is { M12: 0, M21: 0 };

        // Turned strips would not quite meet.
        if (isFlat && isUpright && part == s_whole && raster.Strips is [_, ..] strips)
            foreach (var strip in strips)
                AddQuad(brush, raster, toSurface, strip.Min, strip.Max, low, low);
        else
            AddQuad(brush, raster, toSurface, min, max, low, high);
        if (!raster.Core.IsEmpty && (low & high) >> 24 == 0xFF && Filter is null && isUpright)
            NoteFilled(raster.Core.Intersect(part).Transform(toSurface).Intersect(Window));
    }

    private bool IsHidden(Rect area) => !Hidden.IsEmpty && Hidden.Contains(area.Min) && Hidden.Contains(area.Max);

    private void NoteFilled(Rect area)
    {
        if (area.Width * area.Height > Filled.Width * Filled.Height)
            Filled = area;
    }

    private void AddQuad(
        in Brush brush,
        Raster raster,
        in Matrix3x2 toSurface,
        Vector2 min,
        Vector2 max,
        uint low,
        uint high
    )
    {
        m_batch.BeginQuad(brush);
        AddCorner(raster, toSurface, min, low);
        AddCorner(raster, toSurface, new Vector2(max.X, min.Y), low);
        AddCorner(raster, toSurface, max, high);
        AddCorner(raster, toSurface, new Vector2(min.X, max.Y), high);
    }

    // Neighbouring slices reach their common edge by different sums. Unrounded, both can miss a row of pixel centres.
    private void AddCorner(Raster raster, in Matrix3x2 toSurface, Vector2 corner, uint color) =>
        m_batch.Add(
            Vector2.Round(Vector2.Transform(corner, toSurface) * SUBPIXELS) / SUBPIXELS,
            raster.Texel(corner),
            color
        );

    /// <summary>Null when nothing of the part would show, so that art out of sight costs a frame no painting.</summary>
    private Raster? Find(Sprite sprite, Rect part, in Matrix3x2 toSurface, float? scale)
    {
        var right = new Vector2(toSurface.M11, toSurface.M12);
        var up = new Vector2(toSurface.M21, toSurface.M22);
        var reach = (Vector2.Abs(right) * part.Width + Vector2.Abs(up) * part.Height + Window.Size) / 2;
        var offset = Vector2.Abs(Vector2.Transform(part.Center, toSurface) - Window.Center);
        var scales = new Vector2(right.Length(), up.Length()) / sprite.Size;
        var least = MathF.Min(scales.X, scales.Y);
        if (!(least > 0))
            return null;

        // A strip pulled far along one axis gains nothing from being painted that large.
        var shown = scale ?? MathF.Min(MathF.Max(scales.X, scales.Y), least * 2);
        var gap = MathF.Max(offset.X - reach.X, offset.Y - reach.Y);
        if (gap < 0)
            return IsZoomable ? m_zoomAtlas.Get(sprite, PaintedTone, shown) : m_atlas.Get(sprite, shown, Growth);
        if (IsZoomable)
            m_zoomAtlas.Prepare(sprite, PaintedTone, shown, isNearView: gap < Window.Height * NEAR_SHARE);
        return null;
    }

    private uint Pack(Color color) => (color * Tint).ToBytes();
}

/// <summary>A corner of what <see cref="Painter.Fill(ReadOnlySpan{ColoredPoint}, bool)"/> fills.</summary>
public readonly struct ColoredPoint(Vector2 point, Color color)
{
    public Vector2 Point { get; } = point;

    public Color Color => Color.Hex(Packed, (Packed >> 24) / 255f);

    internal uint Packed { get; } = color.ToBytes();
}
