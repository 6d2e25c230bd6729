/*
 * Converts the engine's rectangles and matrices for Skia.
 */
using SkiaSharp;

namespace Solmira.Engine.Drawing;

internal static class SkiaShapes
{
    public static SKRect ToSkia(this Rect rect) => new(rect.Min.X, rect.Min.Y, rect.Max.X, rect.Max.Y);

    /// <summary>
    /// Skia takes rows of a column-vector matrix, hence the transposed order.
    /// </summary>
    public static SKMatrix ToSkia(this in Matrix3x2 matrix) =>
        new(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0, 0, 1);
}
