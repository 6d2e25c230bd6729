using System.Runtime.InteropServices;

namespace Solmira.Resort.World.Island.Ground;

/// <summary>The colour that a <see cref="ContourMesh"/> has where its height is this one.</summary>
internal readonly record struct Stop(float Height, Color Color);

/// <summary>
/// Colours an area by a height, as an atlas does: in plain triangles that are cut along the contours and cover each
/// pixel once. It needs no texture and is sharp at any zoom. Two stops close together make a smooth edge.
/// </summary>
internal sealed class ContourMesh
{
    private const int LONGEST_RUN = 8;
    private const float FORESHORTENING = 0.6f;
    private const float COLOR_TOLERANCE = 0.009f;

    private readonly Rect m_area;
    private readonly Vector2 m_step;
    private readonly Stop[] m_stops;
    private readonly Func<Vector2, Color, Color>? m_shade;

    /// <summary>Four corners for each quad, in rows from the bottom.</summary>
    private readonly List<ColoredPoint[]> m_rows = [];

    /// <summary>The same of the rims that fade to nothing.</summary>
    private readonly List<ColoredPoint[]> m_rims = [];
    private readonly bool m_isOpaque;

    /// <param name="step">The width of the squares that are cut: smaller ones follow a curve better, and cost more.</param>
    /// <param name="stops">Ascending. Nothing is drawn outside them, or between two clear ones.</param>
    /// <param name="shade">Changes a colour by its place, gradually.</param>
    public ContourMesh(
        Rect area,
        float step,
        Func<Vector2, float> height,
        Stop[] stops,
        Func<Vector2, Color, Color>? shade = null
    )
    {
        (m_area, m_step, m_stops, m_shade) = (area, new Vector2(step, step * FORESHORTENING), stops, shade);
        var below = Line(0);
        for (var row = 1; row < area.Height / m_step.Y; row++)
        {
            var above = Line(row);
            CutRow(below, above);
            below = above;
        }
        m_isOpaque = m_rows.TrueForAll(static row => row.All(static corner => corner.Color.A == 1));

        // X and Y are a place, and Z is the height there.
        Vector3[] Line(int row) =>
            [
                .. Enumerable
                    .Range(0, (int)(area.Width / m_step.X))
                    .Select(column => area.Min + m_step * new Vector2(column, row))
                    .Select(point => new Vector3(point, height(point))),
            ];
    }

    /// <param name="hasRims">False leaves out the smooth rims, which are about half of all quads where the shapes are small.</param>
    public void Draw(Painter painter, bool hasRims = true)
    {
        Draw(painter, m_rows, m_isOpaque);
        if (hasRims)
            Draw(painter, m_rims, isOpaque: false);
    }

    private void Draw(Painter painter, List<ColoredPoint[]> rows, bool isOpaque)
    {
        var view = painter.LocalWindow;
        var (left, right) = (view.Min.X - m_step.X * LONGEST_RUN, view.Max.X + m_step.X);
        var first = Math.Max(0, (int)((view.Min.Y - m_area.Min.Y) / m_step.Y));
        var last = Math.Min(rows.Count - 1, (int)((view.Max.Y - m_area.Min.Y) / m_step.Y));
        for (var row = first; row <= last; row++)
        {
            var quads = rows[row].AsSpan();
            while (quads.Length > 0 && quads[0].Point.X <= left)
                quads = quads[4..];
            var count = 0;
            while (count < quads.Length && quads[count].Point.X < right)
                count += 4;
            painter.Fill(quads[..count], isOpaque);
        }
    }

    /// <summary>The part of a shape on one side of a contour: above it for a sign of 1, below it for -1.</summary>
    private static List<Vector3> Clip(ReadOnlySpan<Vector3> shape, float height, int sign)
    {
        List<Vector3> kept = [];
        for (var i = 0; i < shape.Length; i++)
        {
            var (from, to) = (shape[i], shape[(i + 1) % shape.Length]);
            var isKept = (from.Z - height) * sign >= 0;
            if (isKept)
                kept.Add(from);
            if (isKept != (to.Z - height) * sign >= 0)
                // Exact where both ends share a line of the lattice, so that no gap opens towards the next row.
                kept.Add(from + (to - from) * ((height - from.Z) / (to.Z - from.Z)));
        }
        return kept;
    }

    private void CutRow(Vector3[] below, Vector3[] above)
    {
        List<ColoredPoint> quads = [];
        List<ColoredPoint> rims = [];
        for (int start = 0, end; start < below.Length - 1; start = end)
        {
            end = start + 1;
            var band = BandOf(below[start].Z);
            var isWhole = IsWithin(band, start) && IsWithin(band, end);
            if (isWhole && !IsDrawn(band))
                continue;
            while (isWhole && end - start < LONGEST_RUN && CanReach(band, start, end + 1))
                end++;
            ReadOnlySpan<Vector3> square = [below[start], below[end], above[end], above[start]];
            if (isWhole)
                AddShape(IsRim(band) ? rims : quads, square, band);
            else
                CutSquare(quads, rims, square);
        }
        m_rows.Add([.. quads]);
        m_rims.Add([.. rims]);

        bool IsWithin(int band, int column) => BandOf(below[column].Z) == band && BandOf(above[column].Z) == band;

        bool CanReach(int band, int start, int end) =>
            end < below.Length
            && IsWithin(band, end)
            && IsEven(below.AsSpan(start..(end + 1)), band)
            && IsEven(above.AsSpan(start..(end + 1)), band);
    }

    private void CutSquare(List<ColoredPoint> quads, List<ColoredPoint> rims, ReadOnlySpan<Vector3> square)
    {
        var heights = new[] { square[0].Z, square[1].Z, square[2].Z, square[3].Z };
        for (var (band, last) = (BandOf(heights.Min()), BandOf(heights.Max())); band <= last; band++)
        {
            if (!IsDrawn(band))
                continue;
            var upper = CollectionsMarshal.AsSpan(Clip(square, m_stops[band].Height, 1));
            AddShape(
                IsRim(band) ? rims : quads,
                CollectionsMarshal.AsSpan(Clip(upper, m_stops[band + 1].Height, -1)),
                band
            );
        }
    }

    private void AddShape(List<ColoredPoint> quads, ReadOnlySpan<Vector3> shape, int band)
    {
        for (var i = 1; i < shape.Length - 1; i += 2)
            foreach (var corner in (ReadOnlySpan<int>)[0, i, i + 1, Math.Min(i + 2, shape.Length - 1)])
                quads.Add(new ColoredPoint(shape[corner].AsVector2(), ColorAt(shape[corner], band)));
    }

    /// <summary>Whether blending the colours of a line's ends gives the one in its middle.</summary>
    private bool IsEven(ReadOnlySpan<Vector3> line, int band)
    {
        var middle = line.Length / 2;
        var blend = Color.Lerp(ColorAt(line[0], band), ColorAt(line[^1], band), middle / (line.Length - 1f));
        var (r, g, b, a) = ColorAt(line[middle], band);
        return new Vector4(r - blend.R, g - blend.G, b - blend.B, a - blend.A).Length() < COLOR_TOLERANCE;
    }

    /// <summary>The last stop at or below a height; -1 if there is none.</summary>
    private int BandOf(float height)
    {
        var band = -1;
        while (band + 1 < m_stops.Length && m_stops[band + 1].Height <= height)
            band++;
        return band;
    }

    private bool IsDrawn(int band) =>
        band >= 0 && band + 1 < m_stops.Length && m_stops[band].Color.A + m_stops[band + 1].Color.A > 0;

    private bool IsRim(int band) => m_stops[band].Color.A == 0 || m_stops[band + 1].Color.A == 0;

    private Color ColorAt(Vector3 point, int band)
    {
        var (low, high) = (m_stops[band], m_stops[band + 1]);
        var color = Color.Lerp(low.Color, high.Color, MathX.InverseLerp(low.Height, high.Height, point.Z));
        return m_shade?.Invoke(point.AsVector2(), color) ?? color;
    }
}
