namespace Solmira.Engine.Drawing;

/// <summary>Shows a sprite over its node's rectangle; without a sprite, a stretched one is plain <see cref="Visual.Color"/>.</summary>
public sealed class Image : Visual, ILayoutElement
{
    private static readonly Rect s_whole = new(0, 0, 1, 1);

    public Sprite? Sprite
    {
        get;
        set
        {
            var oldSize = NativeSize;
            field = value;
            if (NativeSize != oldSize)
                Node?.InvalidateLayout();
        }
    }

    public ImageMode Mode { get; set; }

    /// <summary>Which part of a covering picture is kept, from its lower left at 0 to its upper right at 1.</summary>
    public Vector2 Focus { get; set; } = new(0.5f);

    /// <summary>Scales the rims of a sliced sprite and the tiles of a tiled one.</summary>
    public float SpriteScale { get; set; } = 1;

    /// <summary>How much is shown, from 0 to 1.</summary>
    public float FillAmount
    {
        get;
        set => field = float.IsNaN(value) ? 0 : MathX.Clamp01(value);
    } = 1;

    public FillMethod FillMethod { get; set; }

    public Vector2 NativeSize => Sprite?.Size ?? Vector2.Zero;

    public Vector2 PreferredSize(float availableWidth) => NativeSize;

    protected internal override void Draw(Painter painter)
    {
        var rect = Node.Rect;
        if (rect.IsEmpty || FillAmount == 0)
            return;
        if (Sprite is not { } sprite)
        {
            // A picture that waits for its sprite shows nothing.
            if (Mode is not (ImageMode.Fit or ImageMode.Cover))
                painter.Fill(Filled(rect), Color.White);
            return;
        }

        var scales = rect.Size / sprite.Size;
        var target = Mode switch
        {
            ImageMode.Fit => Rect.Around(rect.Center, sprite.Size * MathF.Min(scales.X, scales.Y)),
            ImageMode.Cover => Covering(rect, sprite.Size * MathF.Max(scales.X, scales.Y)),
            _ => rect,
        };
        var window = Filled(target.Intersect(rect));
        if (FillAmount < 1 && FillMethod is FillMethod.Clockwise or FillMethod.Anticlockwise)
            painter.DrawSector(
                sprite,
                target,
                90,
                FillAmount * (FillMethod == FillMethod.Clockwise ? -360 : 360),
                Color.White
            );
        else if (Mode == ImageMode.Tile)
            DrawTiles(painter, sprite, rect, window);
        else if (Mode == ImageMode.Stretch && !sprite.Slice.IsEmpty)
            DrawSlices(painter, sprite, rect, window);
        else
            DrawWithin(painter, sprite, s_whole, target, window);
    }

    private static void DrawWithin(
        Painter painter,
        Sprite sprite,
        Rect part,
        Rect target,
        Rect window,
        float? detail = null
    )
    {
        var shown = target.Intersect(window);
        if (shown.IsEmpty)
            return;
        var shownPart = new Rect(part.At((shown.Min - target.Min) / target.Size), part.Size * shown.Size / target.Size);
        painter.Draw(sprite, shownPart, shown, Color.White, detail);
    }

    private Rect Covering(Rect rect, Vector2 size) => new(rect.Min + (rect.Size - size) * Focus, size);

    private Rect Filled(Rect rect)
    {
        var share = FillMethod switch
        {
            FillMethod.LeftToRight => new Rect(0, 0, FillAmount, 1),
            FillMethod.RightToLeft => new Rect(1 - FillAmount, 0, FillAmount, 1),
            FillMethod.BottomToTop => new Rect(0, 0, 1, FillAmount),
            FillMethod.TopToBottom => new Rect(0, 1 - FillAmount, 1, FillAmount),
            _ => s_whole,
        };
        return new Rect(rect.At(share.Min), rect.Size * share.Size);
    }

    private void DrawTiles(Painter painter, Sprite sprite, Rect rect, Rect window)
    {
        var tile = Vector2.Max(sprite.Size * SpriteScale, Vector2.One);
        for (var top = rect.Max.Y; top > rect.Min.Y; top -= tile.Y)
        for (var left = rect.Min.X; left < rect.Max.X; left += tile.X)
            DrawWithin(painter, sprite, s_whole, new Rect(new Vector2(left, top - tile.Y), tile), window);
    }

    private void DrawSlices(Painter painter, Sprite sprite, Rect rect, Rect window)
    {
        var low = new Vector2(sprite.Slice.Left, sprite.Slice.Bottom);
        var high = new Vector2(sprite.Slice.Right, sprite.Slice.Top);

        // Rims that do not fit shrink together, so that round corners stay round.
        var room = rect.Size / (low + high);
        var scale = MathF.Min(SpriteScale, MathF.Min(room.X, room.Y));

        // The caps of a ribbon, which is sliced only across, follow its height to keep their shape.
        if (float.IsInfinity(room.Y))
            scale = MathF.Min(rect.Height / sprite.Size.Y, room.X);

        ReadOnlySpan<Vector2> from = [Vector2.Zero, low / sprite.Size, Vector2.One - high / sprite.Size, Vector2.One];
        ReadOnlySpan<Vector2> to = [rect.Min, rect.Min + low * scale, rect.Max - high * scale, rect.Max];
        for (var row = 0; row < 3; row++)
        for (var column = 0; column < 3; column++)
            DrawWithin(painter, sprite, Cell(from, column, row), Cell(to, column, row), window, scale);

        static Rect Cell(ReadOnlySpan<Vector2> lines, int column, int row) =>
            Rect.Between(
                new Vector2(lines[column].X, lines[row].Y),
                new Vector2(lines[column + 1].X, lines[row + 1].Y)
            );
    }
}
