namespace Solmira.Common.Core.Content;

/// <summary>
/// Downloaded content on the device. A name is a path below the cache folder, in lower case on disk. What has been read
/// stays in memory for a minute, even if its file is written meanwhile; reading a missing file throws.
/// </summary>
public interface ICacheManager
{
    CacheData<byte[]> GetBytes(string name);

    CacheData<string> GetText(string name);

    CacheData<T> GetData<T>(string name);

    void SetBytes(string name, byte[] bytes);

    void SetText(string name, string contents);

    /// <summary>Writes plain JSON: every public member and no type names.</summary>
    void SetData<T>(string name, T obj);

    bool Exists(string name);

    /// <summary>Forgets what is held in memory; the files stay.</summary>
    void Clear();

    void DeleteAll();

    string MountFilePath(string name);
}

/// <summary>One entry of the cache.</summary>
public sealed record CacheData<T>(T Obj)
{
    public static implicit operator T?(CacheData<T>? entry) => entry is null ? default : entry.Obj;
}
