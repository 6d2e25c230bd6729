using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Corvane.Server.Content;

/// <summary>A file under the name it has in an archive.</summary>
internal sealed record ContentFile(string Name, byte[] Bytes);

/// <summary>A ZIP of file entries only, versioned by what they hold and by nothing else.</summary>
internal sealed class ContentArchive
{
    public ContentArchive(IEnumerable<ContentFile> files)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        using var bytes = new MemoryStream();
        using (var zip = new ZipArchive(bytes, ZipArchiveMode.Create))
        {
            foreach (var file in files)
            {
                hash.AppendData(Encoding.UTF8.GetBytes($"{file.Name}:{file.Bytes.Length}:"));
                hash.AppendData(file.Bytes);
                using var entry = zip.CreateEntry(file.Name, CompressionLevel.Fastest).Open();
                entry.Write(file.Bytes);
            }
        }
        Bytes = bytes.ToArray();
        ETag = $"\"{Convert.ToHexStringLower(hash.GetHashAndReset(), 0, 16)}\"";
    }

    public byte[] Bytes { get; }

    /// <summary>32 hexadecimal digits in quotes; the game names its cache folder after them.</summary>
    public string ETag { get; }
}
