/*
 * Keeps content as files under the cache folder and holds what it reads in memory, so that
 * repeated reads skip the disk and the parsing. The getters go through Read, which checks for the
 * file, then looks in the dictionary, and only then calls the given reader. Tick drops entries
 * that are too old, and an unloading scene drops them all. The setters touch the file alone; call
 * Clear to have new contents read at once.
 */
using Newtonsoft.Json;

namespace Solmira.Common.Core.Content;

/// <inheritdoc cref="ICacheManager"/>
public sealed class CacheManager(IJsonNetConverter converter) : ICacheManager, ITickable, IInitializable
{
    private const double SECONDS_IN_MEMORY = 60;

    private readonly Dictionary<string, CacheDataControlBase> m_cacheData = [];
    private readonly string m_folder = Path.Combine(Runtime.Current.Host.DataFolder, "cache");

    // Parsed records hold the services of the scene that read them.
    public void Initialize() => Runtime.Current.Scenes.SceneUnloading += _ => Clear();

    public void Tick()
    {
        // A .NET Dictionary allows Remove during its enumeration, so no copy of the keys is
        // needed.
        foreach (var (name, slot) in m_cacheData)
            if (slot.IsDead)
                m_cacheData.Remove(name);
    }

    public CacheData<byte[]> GetBytes(string name) => Read(name, File.ReadAllBytes);

    public CacheData<string> GetText(string name) => Read(name, File.ReadAllText);

    public CacheData<T> GetData<T>(string name) =>
        Read(name, path => converter.Deserialize<T>(File.ReadAllText(path))!);

    public void SetBytes(string name, byte[] bytes) => File.WriteAllBytes(PrepareFile(name), bytes);

    public void SetText(string name, string contents) => File.WriteAllText(PrepareFile(name), contents);

    public void SetData<T>(string name, T obj) => SetText(name, JsonConvert.SerializeObject(obj));

    public bool Exists(string name) => File.Exists(MountFilePath(name));

    public void Clear() => m_cacheData.Clear();

    public void DeleteAll()
    {
        Clear();
        if (Directory.Exists(m_folder))
            Directory.Delete(m_folder, recursive: true);
    }

    /// <summary>
    /// Join keeps the cache folder even if the name begins with a slash, where Combine would drop
    /// it.
    /// </summary>
    public string MountFilePath(string name) => Path.Join(m_folder, name.ToLowerInvariant());

    private CacheData<T> Read<T>(string name, Func<string, T> readFile)
    {
        // Checked even for a name held in memory, so an entry whose file is gone throws too.
        if (!Exists(name))
            throw new ArgumentException($"Cache with name '{name}' does not exists.");
        if (!m_cacheData.TryGetValue(name, out var slot))
            m_cacheData[name] = slot = new CacheDataControl<T>(new(readFile(MountFilePath(name))));
        // While a name is in memory it must be read as the type it was first read as, or this cast
        // throws.
        return ((CacheDataControl<T>)slot).CacheData;
    }

    private string PrepareFile(string name)
    {
        var path = MountFilePath(name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return path;
    }

    private abstract class CacheDataControlBase
    {
        /// <summary>
        /// Age counts from the read, not from the last use.
        /// </summary>
        private readonly double m_filledAt = Time.RealSinceStart;

        public bool IsDead => Time.RealSinceStart - m_filledAt > SECONDS_IN_MEMORY;
    }

    private sealed class CacheDataControl<T>(CacheData<T> cacheData) : CacheDataControlBase
    {
        public CacheData<T> CacheData => cacheData;
    }
}

public sealed class CacheModuleInstaller : IInstaller
{
    public void InstallBindings(Container container) => container.Bind<CacheManager>();
}
