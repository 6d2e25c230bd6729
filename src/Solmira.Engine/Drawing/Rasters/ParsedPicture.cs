using System.Buffers;
using System.Buffers.Binary;
using System.IO.Compression;
using SkiaSharp;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>
/// A parsed drawing. Most of them wait long for their next painting, so they are kept packed, in a tenth of the memory.
/// Unpacking one is quick beside painting it.
/// </summary>
internal sealed class ParsedPicture
{
    private const int QUICKEST = 0;
    private const int WINDOW_BITS = 16;

    // A damaged length must not take all memory.
    private const int MOST_BYTES = 64 << 20;

    private readonly SKPicture? m_whole;
    private readonly byte[] m_packed = [];

    /// <summary>One that does not survive packing.</summary>
    public ParsedPicture(SKPicture whole) => m_whole = whole;

    private ParsedPicture(byte[] packed) => m_packed = packed;

    /// <summary>The length of what Skia made of a picture, and then that in fewer bytes.</summary>
    public static byte[] Pack(ReadOnlySpan<byte> serialised)
    {
        var packed = new byte[sizeof(int) + BrotliEncoder.GetMaxCompressedLength(serialised.Length)];
        BinaryPrimitives.WriteInt32LittleEndian(packed, serialised.Length);
        BrotliEncoder.TryCompress(serialised, packed.AsSpan(sizeof(int)), out var length, QUICKEST, WINDOW_BITS);
        return packed[..(sizeof(int) + length)];
    }

    /// <summary>Null if it was packed by another version, or Skia cannot read it.</summary>
    public static ParsedPicture? Of(byte[] packed)
    {
        using var picture = Unpack(packed);
        return picture is null ? null : new ParsedPicture(packed);
    }

    /// <summary>Safe on any thread.</summary>
    public OpenPicture Open() =>
        m_whole is not null
            ? new OpenPicture(m_whole, isWhole: true)
            : new OpenPicture(Unpack(m_packed)!, isWhole: false);

    private static SKPicture? Unpack(byte[] packed)
    {
        if (!BinaryPrimitives.TryReadInt32LittleEndian(packed, out var length) || length is < 0 or > MOST_BYTES)
            return null;
        var buffer = ArrayPool<byte>.Shared.Rent(length);
        var isWhole = BrotliDecoder.TryDecompress(packed.AsSpan(sizeof(int)), buffer, out var read) && read == length;
        var picture = isWhole ? SKPicture.Deserialize(buffer.AsSpan(0, length)) : null;
        ArrayPool<byte>.Shared.Return(buffer);
        return picture;
    }
}

/// <summary>A drawing while it is painted.</summary>
internal readonly struct OpenPicture(SKPicture picture, bool isWhole) : IDisposable
{
    public SKPicture Picture => picture;

    public void Dispose()
    {
        if (!isWhole)
            picture.Dispose();
    }
}
