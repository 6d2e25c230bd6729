using SkiaSharp;

namespace Solmira.Resort.World.Neighborhoods.Locking;

/// <summary>The outline of a neighborhood, filled white, with soft edges.</summary>
/// <param name="Area">What the sprite covers, in the world.</param>
internal sealed record LandShape(Sprite Sprite, Rect Area)
{
    private const float PIXELS_PER_UNIT = 16;
    private const float BLUR = 3;
    private const float ROUNDING = 11;

    private static readonly Int2[] s_corners = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];

    /// <param name="isRounded">Melts the cells' corners into a smooth, sharp coast.</param>
    public static LandShape Of(Neighborhood land, Grid grid, bool isRounded = false)
    {
        var diamonds = land.Cells.ConvertAll(cell =>
            Array.ConvertAll(s_corners, corner => grid.CellToWorld(cell + corner))
        );
        var points = diamonds.SelectMany(corners => corners).ToList();
        var area = Rect.Between(points.Aggregate(Vector2.Min), points.Aggregate(Vector2.Max)).Inflate(0.7f);
        var frame = SKRect.Create(area.Width * PIXELS_PER_UNIT, area.Height * PIXELS_PER_UNIT);
        return new LandShape(Sprite.FromPicture($"neighborhood-{land.NeighborhoodId}", Record, frame), area);

        SKPicture Record()
        {
            using var cells = new SKPathBuilder();
            foreach (var corners in diamonds)
                cells.AddPoly(Array.ConvertAll(corners, ToPixel));
            using var path = cells.Detach();
            using var edge = isRounded ? Round() : SKImageFilter.CreateBlur(BLUR, BLUR);
            using var paint = new SKPaint { Color = SKColors.White, ImageFilter = edge };
            using var recorder = new SKPictureRecorder();
            recorder.BeginRecording(frame).DrawPath(path, paint);
            return recorder.EndRecording();
        }

        // Of a wide blur, what is more than half white becomes all white.
        static SKImageFilter Round()
        {
            const float CONTRAST = 8;
            using var blur = SKImageFilter.CreateBlur(ROUNDING, ROUNDING);
            var matrix = new float[20];
            (matrix[0], matrix[6], matrix[12], matrix[18], matrix[19]) = (1, 1, 1, CONTRAST, (1 - CONTRAST) / 2);
            using var sharpen = SKColorFilter.CreateColorMatrix(matrix);
            return SKImageFilter.CreateColorFilter(sharpen, blur);
        }

        SKPoint ToPixel(Vector2 point) =>
            new((point.X - area.Min.X) * PIXELS_PER_UNIT, (area.Max.Y - point.Y) * PIXELS_PER_UNIT);
    }
}
