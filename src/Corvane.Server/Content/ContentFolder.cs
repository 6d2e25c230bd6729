using System.Collections.Concurrent;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Corvane.Server.Content;

/// <summary>
/// The game's content folder as the server hands it out. Archives are kept only until a file changes, so an edit shows at
/// once.
/// </summary>
internal sealed class ContentFolder
{
    private const string GROUPS = "groups";

    private static readonly string[] s_unmergedTexts = ["dialogues", "helper"];
    private static readonly JsonLoadSettings s_strict = new()
    {
        DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error,
    };

    // Two edits in quick succession can leave the same time on a file.
    private static readonly TimeSpan s_settled = TimeSpan.FromSeconds(2);

    private readonly ConcurrentDictionary<(string, string?), (string State, ContentArchive Archive)> m_archives = [];
    private readonly string m_root;

    public ContentFolder(string? root)
    {
        m_root = root ?? FindNearest();
        if (!Directory.Exists(m_root))
            throw new DirectoryNotFoundException($"There is no content folder at '{m_root}'.");
    }

    public string ReadText(string path) => File.ReadAllText(Path.Combine(m_root, path));

    /// <summary>Null for a file that is missing.</summary>
    public byte[]? ReadBytes(string path) =>
        File.Exists(Path.Combine(m_root, path)) ? File.ReadAllBytes(Path.Combine(m_root, path)) : null;

    /// <summary>Whether an A/B group has files of its own. Its name comes from the network, and must not become a path.</summary>
    public bool HasGroup(string name) =>
        name != ""
        && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_')
        && Directory.Exists(Path.Combine(m_root, GROUPS, name));

    /// <param name="group">An A/B group, whose own files are laid over the common ones.</param>
    public ContentArchive GameData(string? group = null) => Archive(group, "data", static files => files);

    /// <summary>Each language's folder becomes one file; dialogues and help messages go as they lie.</summary>
    public ContentArchive Localization(string? group = null) => Archive(group, "text", MergeLanguages);

    /// <summary>Values that are not texts in the file (numbers, flags, lists) are served as their JSON.</summary>
    public Dictionary<string, string> RemoteSettings() =>
        Parse(ReadText("config/remote-settings.json"))
            .Properties()
            .ToDictionary(
                setting => setting.Name,
                setting =>
                    setting.Value is JValue { Value: string text } ? text : setting.Value.ToString(Formatting.None)
            );

    public AttributeConfig[] AttributeRules() => ReadList<AttributeConfig>("config/attributes.json");

    /// <summary>A missing file is an empty list.</summary>
    public T[] ReadList<T>(string path)
    {
        try
        {
            return File.Exists(Path.Combine(m_root, path)) ? Wire.Read<T[]>(ReadText(path)) ?? [] : [];
        }
        catch (JsonException e)
        {
            throw new InvalidDataException($"{path} cannot be read: {e.Message}", e);
        }
    }

    private static string FindNearest()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            var content = Path.Combine(folder.FullName, "content");
            if (Directory.Exists(Path.Combine(content, "text")))
                return content;
        }
        throw new DirectoryNotFoundException("No content folder was found; name it with --content-dir.");
    }

    private static IEnumerable<ContentFile> MergeLanguages(IEnumerable<ContentFile> texts) =>
        texts
            .ToLookup(file =>
                Path.GetDirectoryName(file.Name) is { } folder && !s_unmergedTexts.Contains(folder) ? folder : ""
            )
            .SelectMany(IEnumerable<ContentFile> (files) => files.Key == "" ? files : [Merge(files.Key, files)]);

    private static ContentFile Merge(string language, IEnumerable<ContentFile> files)
    {
        var merged = new JObject();
        var sources = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var file in files)
        {
            foreach (var text in ParseTexts(file).Properties())
            {
                if (!sources.TryAdd(text.Name, file.Name))
                    throw new InvalidDataException(
                        $"The text '{text.Name}' is in both {sources[text.Name]} and {file.Name}."
                    );
                merged.Add(text.Name, text.Value);
            }
        }
        return new ContentFile(language + ".json", Encoding.UTF8.GetBytes(merged.ToString(Formatting.None)));
    }

    private static JObject ParseTexts(ContentFile file)
    {
        try
        {
            using var reader = new StreamReader(new MemoryStream(file.Bytes));
            return Parse(reader.ReadToEnd());
        }
        catch (JsonException e)
        {
            throw new InvalidDataException($"{file.Name} is not a table of texts: {e.Message}", e);
        }
    }

    private static JObject Parse(string json) =>
        JObject.Load(
            new JsonTextReader(new StringReader(json)) { DateParseHandling = DateParseHandling.None },
            s_strict
        );

    private ContentArchive Archive(
        string? group,
        string folderName,
        Func<IEnumerable<ContentFile>, IEnumerable<ContentFile>> arrange
    )
    {
        // A group's own files come first, and so hide the common ones.
        string[] folders = group is null ? [folderName] : [Path.Combine(GROUPS, group, folderName), folderName];
        var found = folders.SelectMany(JsonIn).DistinctBy(file => file.Name).ToList();
        var state = string.Join('\n', found.Select(file => $"{file.Path} {file.Written.Ticks} {file.Length}"));
        if (m_archives.TryGetValue((folderName, group), out var kept) && kept.State == state)
            return kept.Archive;

        var files = found
            .OrderBy(file => file.Name, StringComparer.Ordinal)
            .Select(file => new ContentFile(file.Name, File.ReadAllBytes(file.Path)));
        var archive = new ContentArchive(arrange(files));
        if (found.TrueForAll(file => DateTime.UtcNow - file.Written > s_settled))
            m_archives[(folderName, group)] = (state, archive);
        return archive;
    }

    private IEnumerable<(string Name, string Path, DateTime Written, long Length)> JsonIn(string folderName)
    {
        var folder = new DirectoryInfo(Path.Combine(m_root, folderName));
        return !folder.Exists
            ? []
            : folder
                .EnumerateFiles("*.json", SearchOption.AllDirectories)
                .Select(file =>
                    (
                        Path.GetRelativePath(folder.FullName, file.FullName).Replace('\\', '/'),
                        file.FullName,
                        file.LastWriteTimeUtc,
                        file.Length
                    )
                );
    }
}
