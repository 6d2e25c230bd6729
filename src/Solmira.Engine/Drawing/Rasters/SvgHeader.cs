using System.Globalization;
using System.Xml;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>What the root element of an SVG says, read without touching the drawing below it.</summary>
internal readonly record struct SvgHeader(
    Vector2 Size,
    Vector2 Pivot,
    Slice Slice,
    float PixelsPerUnit,
    IReadOnlyDictionary<string, string> Data
)
{
    public static SvgHeader Read(TextReader text)
    {
        try
        {
            using var root = XmlReader.Create(text, new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore });
            root.MoveToContent();
            return Read(root);
        }
        catch (XmlException error)
        {
            throw new FormatException(error.Message, error);
        }
    }

    private static SvgHeader Read(XmlReader root)
    {
        var box = Numbers(root, "viewBox", 4);
        var size = new Vector2(
            Numbers(root, "width", 1)?[0] ?? box?[2] ?? 0,
            Numbers(root, "height", 1)?[0] ?? box?[3] ?? 0
        );
        if (root.LocalName != "svg" || !(size.X > 0 && size.Y > 0))
            throw new FormatException("The root is not an <svg> with a size.");

        box ??= [0, 0, size.X, size.Y];
        var scale = size / new Vector2(box[2], box[3]);
        return new SvgHeader(
            size,
            Numbers(root, "data-pivot", 2) is [var x, var y]
                ? new Vector2((x - box[0]) / box[2], 1 - (y - box[1]) / box[3])
                : new Vector2(0.5f),
            Numbers(root, "data-slice", 4) is [var left, var top, var right, var bottom]
                ? new Slice(left * scale.X, top * scale.Y, right * scale.X, bottom * scale.Y)
                : default,
            Numbers(root, "data-ppu", 1)?[0] ?? 100,
            ReadData(root)
        );
    }

    private static Dictionary<string, string> ReadData(XmlReader root)
    {
        const string PREFIX = "data-";
        Dictionary<string, string> data = [];
        while (root.MoveToNextAttribute())
            if (root.Name.StartsWith(PREFIX, StringComparison.Ordinal))
                data[root.Name[PREFIX.Length..]] = root.Value;
        return data;
    }

    private static float[]? Numbers(XmlReader root, string attribute, int count)
    {
        if (root.GetAttribute(attribute) is not { } text)
            return null;
        var words = text.Replace("px", "").Split([',', ' '], StringSplitOptions.RemoveEmptyEntries);
        return words.Length == count
            ? Array.ConvertAll(words, word => float.Parse(word, CultureInfo.InvariantCulture))
            : throw new FormatException($"{attribute} takes {count} number(s).");
    }
}
