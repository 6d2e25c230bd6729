/*
 * Indexes the SVG files once, then turns them into sprites on demand. The constructor fills the
 * key-to-path map that lookups rely on; the first request for a key loads its sprite and keeps it.
 * Load failures are reported once per key and yield the fallback.
 */
namespace Solmira.Engine.Drawing;

/// <summary>Lists the art folder once. A key is only ever looked up in that list, so it cannot name another file.</summary>
internal sealed class ArtCatalog
{
    private readonly Dictionary<string, string> m_files = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, Sprite> m_sprites = new(StringComparer.OrdinalIgnoreCase);
    private readonly HashSet<string> m_reported = [];

    public ArtCatalog()
    {
        var folder = Path.Combine(Runtime.Current.Host.ContentFolder, "art");
        // Keys that differ only in case share one entry, and the file enumerated last wins.
        if (Directory.Exists(folder))
            foreach (var file in Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories))
                m_files[Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/')] = file;
        Keys = [.. m_files.Keys.Order(StringComparer.Ordinal)];
    }

    public IReadOnlyList<string> Keys { get; }

    /// <summary>Those that <see cref="Art.Warm(Predicate{string})"/> has taken care of.</summary>
    public HashSet<string> Warmed { get; } = [];

    public bool Has(string key) => m_files.ContainsKey(key);

    /// <summary>
    /// The fallback is stored too, so a failed picture is not tried again.
    /// </summary>
    public Sprite Get(string key) => m_sprites.TryGetValue(key, out var sprite) ? sprite : m_sprites[key] = Load(key);

    public void Report(string key, string reason)
    {
        if (m_reported.Add(key))
            Log.Error($"The picture \"{key}\" cannot be shown. {reason}");
    }

    private Sprite Load(string key)
    {
        try
        {
            // FileNotFoundException is an IOException, so an unknown key ends in the catch below.
            var file = m_files.GetValueOrDefault(key) ?? throw new FileNotFoundException("It does not exist.");
            using var head = File.OpenText(file);
            // The reader closes on return; the delegate reopens the file by path, and a later call
            // runs outside this catch.
            return Sprite.FromSvg(key, head, () => File.ReadAllText(file));
        }
        catch (Exception error) when (error is FormatException or IOException or UnauthorizedAccessException)
        {
            Report(key, error.Message);
            return Sprite.Fallback;
        }
    }
}
