using System.Collections.ObjectModel;
using System.Globalization;
using SkiaSharp;
using Solmira.Engine.Drawing.Rasters;

namespace Solmira.Engine.Drawing;

/// <summary>
/// A vector picture with a size and a pivot. Making one is cheap: the drawing is not parsed until it is first shown.
/// </summary>
public sealed record Sprite
{
    private Sprite(string name, PictureSource source, SKRect area)
    {
        Name = name;
        Source = source;
        Area = area;
    }

    /// <summary>Shown in place of a picture that is missing or broken.</summary>
    public static Sprite Fallback { get; } =
        FromPicture("fallback", () => FallbackPicture.Record(FallbackPicture.Area), FallbackPicture.Area);

    public string Name { get; init; }

    /// <summary>In pixels of the 1920x1080 design.</summary>
    public Vector2 Size => new(Area.Width, Area.Height);

    /// <summary>The point that lies on the node: (0,0) is the bottom left corner, (1,1) the top right.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);

    /// <summary>The margins that keep their size when an <see cref="Image"/> stretches the sprite.</summary>
    public Slice Slice { get; init; }

    public float PixelsPerUnit { get; init; } = 100;

    /// <summary>The <c>data-</c> attributes of the drawing's root, by the rest of their names.</summary>
    public IReadOnlyDictionary<string, string> Data { get; private init; } = ReadOnlyDictionary<string, string>.Empty;

    /// <summary>What the sprite covers in world units, around its pivot.</summary>
    public Rect Bounds
    {
        get
        {
            var size = Size / PixelsPerUnit;
            return new Rect(-Pivot.X * size.X, -Pivot.Y * size.Y, size.X, size.Y);
        }
    }

    /// <summary>The part of the picture that is shown, in its own coordinates.</summary>
    internal SKRect Area { get; private init; }

    internal PictureSource Source { get; }

    /// <summary>From the picture's pixels, with Y turned up, to units from the pivot.</summary>
    internal Matrix3x2 PixelsToUnits =>
        Matrix3x2.CreateTranslation(new Vector2(-Area.Left, Area.Bottom) - Pivot * Size)
        * Matrix3x2.CreateScale(1 / PixelsPerUnit);

    /// <summary>
    /// Reads the size and the root's optional <c>data-pivot="x,y"</c>, <c>data-slice="l,t,r,b"</c> and
    /// <c>data-ppu</c>. The first two are in the drawing's coordinates.
    /// </summary>
    /// <exception cref="FormatException">The text does not begin like an SVG with a size.</exception>
    public static Sprite FromSvg(string name, string svg) => FromSvg(name, new StringReader(svg), () => svg);

    /// <summary>The <paramref name="area"/> (Y down) of a picture that is made when first needed, on any thread.</summary>
    public static Sprite FromPicture(string name, Func<SKPicture> picture, SKRect area) =>
        new(name, new PictureSource(_ => new ParsedPicture(picture())), area);

    internal static Sprite FromSvg(string name, TextReader head, Func<string> svg) =>
        FromSvg(name, head, new PictureSource(cache => cache.Load(svg())) { ReadSvg = svg });

    /// <summary>One that is never taken apart itself, so its text is forgotten once it has been parsed.</summary>
    internal static Sprite FromLayers(string name, string svg) =>
        FromSvg(name, new StringReader(svg), new PictureSource(cache => cache.Load(svg)));

    private static Sprite FromSvg(string name, TextReader head, PictureSource source)
    {
        var header = SvgHeader.Read(head);
        return new Sprite(name, source, SKRect.Create(header.Size.X, header.Size.Y))
        {
            Pivot = header.Pivot,
            Slice = header.Slice,
            PixelsPerUnit = header.PixelsPerUnit,
            Data = header.Data,
        };
    }

    /// <summary>A part of this sprite, measured from its top left corner as in the drawing, with a centred pivot.</summary>
    public Sprite Crop(float left, float top, float width, float height) =>
        this with
        {
            Area = SKRect.Create(Area.Left + left, Area.Top + top, width, height),
            Pivot = new Vector2(0.5f),
            Slice = default,
        };

    /// <summary>The points "x,y x,y" of one of the <see cref="Data"/>, in units from the pivot.</summary>
    public IEnumerable<Vector2> GetPoints(string name) =>
        ReadPoints(Data.GetValueOrDefault(name))
            .Select(point => Vector2.Transform(point * new Vector2(1, -1), PixelsToUnits));

    public override string ToString() => Name;

    internal static IEnumerable<Vector2> ReadPoints(string? text) =>
        (text ?? "")
            .Split([',', ' '], StringSplitOptions.RemoveEmptyEntries)
            .Select(word => float.Parse(word, CultureInfo.InvariantCulture))
            .Chunk(2)
            .Select(pair => new Vector2(pair[0], pair[^1]));
}

/// <summary>The four margins of a nine-sliced sprite, in its pixels.</summary>
public readonly record struct Slice(float Left, float Top, float Right, float Bottom)
{
    public bool IsEmpty => this == default;
}
