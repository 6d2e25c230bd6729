using System.Buffers.Binary;
using System.Text;
using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>
/// Keeps parsed drawings in the data folder, named after their text. Reading one back is some 300 times faster than
/// parsing it, and a start that finds them all never loads the SVG parser. Any of the files may be deleted or damaged.
/// </summary>
internal sealed class PictureCache(string dataFolder)
{
    private const int CHECKSUM_LENGTH = sizeof(ulong);
    private const int THUMBNAIL_SIDE = 64;

    public SKPicture Load(string svg)
    {
        if (dataFolder == "")
            return SvgParser.Parse(svg);

        var file = Path.Combine(dataFolder, "cache", "pictures", $"{Hash(Encoding.UTF8.GetBytes(svg)):x16}.skp");
        if (Read(file) is { } known)
            return known;
        var picture = SvgParser.Parse(svg);
        Write(file, picture);
        return picture;
    }

    private static SKPicture? Read(string file)
    {
        try
        {
            var bytes = File.Exists(file) ? File.ReadAllBytes(file).AsSpan() : [];
            return
                BinaryPrimitives.TryReadUInt64LittleEndian(bytes, out var sum) && sum == Hash(bytes[CHECKSUM_LENGTH..])
                ? SKPicture.Deserialize(bytes[CHECKSUM_LENGTH..])
                : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static void Write(string file, SKPicture picture)
    {
        // Skia does not store everything faithfully: typefaces, and gradients whose first stop is not at 0, are lost.
        using var data = picture.Serialize();
        using var copy = SKPicture.Deserialize(data);
        if (copy is null || !Thumbnail(copy).AsSpan().SequenceEqual(Thumbnail(picture)))
            return;

        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            using var writer = new BinaryWriter(File.Create(file));
            writer.Write(Hash(data.AsSpan()));
            writer.Write(data.AsSpan());
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The drawing is parsed again next time.
        }
    }

    private static byte[] Thumbnail(SKPicture picture)
    {
        using var bitmap = new SKBitmap(THUMBNAIL_SIDE, THUMBNAIL_SIDE);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(THUMBNAIL_SIDE / picture.CullRect.Width, THUMBNAIL_SIDE / picture.CullRect.Height);
        canvas.DrawPicture(picture);
        return bitmap.Bytes;
    }

    /// <summary>FNV-1a.</summary>
    private static ulong Hash(ReadOnlySpan<byte> bytes)
    {
        var hash = 0xCBF29CE484222325;
        foreach (var value in bytes)
            hash = (hash ^ value) * 0x100000001B3;
        return hash;
    }
}
