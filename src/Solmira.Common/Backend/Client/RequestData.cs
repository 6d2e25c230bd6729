using System.IO.Compression;
using System.Text;
using Corvane.Http;

namespace Corvane.SDK.Internal;

/// <summary>One entry of the request history; <paramref name="Time"/> is in seconds of game time.</summary>
public sealed record RequestData(float Time, string Url, string Method, Dictionary<string, List<string>> Headers)
{
    private readonly byte[] m_packedBody = [];

    /// <summary>Kept compressed: a save is large, and the history has every one since the game started.</summary>
    public required string Body
    {
        get => Unpack(m_packedBody);
        init => m_packedBody = Pack(value);
    }

    /// <summary>The history gets uploaded and passed around, so the device's id is masked wherever it occurs.</summary>
    internal static RequestData Of(IWebRequest request) =>
        new(
            (float)Solmira.Engine.Time.Now,
            DeviceIdentity.Mask(request.Uri.AbsoluteUri),
            request.Method.ToString(),
            request
                .GetRequestHeaders()
                .ToDictionary(header => header.Key, header => header.Value.ConvertAll(DeviceIdentity.Mask))
        )
        {
            Body = DeviceIdentity.Mask(Encoding.UTF8.GetString(request.RawData)),
        };

    private static byte[] Pack(string text)
    {
        var packed = new MemoryStream();
        using (var packer = new BrotliStream(packed, CompressionLevel.Fastest))
            packer.Write(Encoding.UTF8.GetBytes(text));
        return packed.ToArray();
    }

    private static string Unpack(byte[] packed)
    {
        using var reader = new StreamReader(new BrotliStream(new MemoryStream(packed), CompressionMode.Decompress));
        return reader.ReadToEnd();
    }
}
