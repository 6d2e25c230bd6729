namespace Solmira.Engine.Drawing.Rasters;

/// <summary>Cuts a pie slice, centred on the unit square, out of a rectangle.</summary>
internal static class Sector
{
    public const int MAX_CORNERS = 8;

    /// <summary>The angles are at most half a turn apart. Returns the number of corners written.</summary>
    public static int Cut(Vector2 min, Vector2 max, float from, float to, Span<Vector2> corners)
    {
        Span<Vector2> half = stackalloc Vector2[MAX_CORNERS];
        var count = KeepSide([min, new(max.X, min.Y), max, new(min.X, max.Y)], from + 90, half);
        return KeepSide(half[..count], to - 90, corners);
    }

    private static int KeepSide(ReadOnlySpan<Vector2> polygon, float facing, Span<Vector2> kept)
    {
        var (sin, cos) = float.SinCosPi(facing / 180);
        var normal = new Vector2(cos, sin);
        var count = 0;
        for (var i = 0; i < polygon.Length; i++)
        {
            var (a, b) = (polygon[i], polygon[(i + 1) % polygon.Length]);
            var depthA = Vector2.Dot(a - new Vector2(0.5f), normal);
            var depthB = Vector2.Dot(b - new Vector2(0.5f), normal);
            if (depthA >= 0)
                kept[count++] = a;
            if (depthA * depthB < 0)
                kept[count++] = Vector2.Lerp(a, b, depthA / (depthA - depthB));
        }
        return count;
    }
}
