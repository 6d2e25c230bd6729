using System.Buffers.Binary;
using System.Text;
using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>
/// Finds parsed drawings, which are named after their text, among those that came with the game, and keeps any others in the
/// data folder. Reading one back is some 300 times faster than parsing it, and a start that finds them all never loads the
/// SVG parser. Any of the files may be deleted or damaged.
/// </summary>
internal sealed class PictureCache(HostServices host)
{
    private const string FOLDER = "cache/pictures";
    private const int CHECKSUM_LENGTH = sizeof(ulong);
    private const int THUMBNAIL_SIDE = 64;

    public ParsedPicture Load(string svg)
    {
        var name = $"{Hash(Encoding.UTF8.GetBytes(svg)):x16}.skp";
        if (Read(Path.Combine(ParsedArt.FolderIn(host.ContentFolder), FOLDER, name)) is { } supplied)
            return supplied;
        if (host.DataFolder == "")
            return new ParsedPicture(SvgParser.Parse(svg));

        var file = Path.Combine(host.DataFolder, FOLDER, name);
        return Read(file) ?? Store(file, SvgParser.Parse(svg));
    }

    private static ParsedPicture? Read(string file)
    {
        try
        {
            var bytes = File.Exists(file) ? File.ReadAllBytes(file).AsSpan() : [];
            return
                BinaryPrimitives.TryReadUInt64LittleEndian(bytes, out var sum) && sum == Hash(bytes[CHECKSUM_LENGTH..])
                ? ParsedPicture.Of(bytes[CHECKSUM_LENGTH..].ToArray())
                : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static ParsedPicture Store(string file, SKPicture picture)
    {
        // Skia does not store everything faithfully: typefaces, and gradients whose first stop is not at 0, are lost.
        using var data = picture.Serialize();
        using var copy = SKPicture.Deserialize(data);
        if (copy is null || !Thumbnail(copy).AsSpan().SequenceEqual(Thumbnail(picture)))
            return new ParsedPicture(picture);

        var packed = ParsedPicture.Pack(data.AsSpan());
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            using var writer = new BinaryWriter(File.Create(file));
            writer.Write(Hash(packed));
            writer.Write(packed);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The drawing is parsed again next time.
        }
        picture.Dispose();
        return ParsedPicture.Of(packed)!;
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
