using System.Text.RegularExpressions;

namespace Solmira.Engine.Assets;

/// <summary>
/// Knows a game's assets by address: pictures, rigs, templates (<c>Func&lt;Node&gt;</c>) and settings. Addresses are
/// keys without case, never file paths. Registering one again replaces it, so a scene may do so at every load.
/// </summary>
public sealed class AssetCatalogue
{
    private readonly OrderedDictionary<string, (object Asset, string? Label)> m_assets = new(
        StringComparer.OrdinalIgnoreCase
    );
    private readonly OrderedDictionary<string, Family> m_families = new(StringComparer.OrdinalIgnoreCase);
    private readonly HashSet<string> m_loaded = new(StringComparer.OrdinalIgnoreCase);

    public static AssetCatalogue Current => Runtime.Current.Get<AssetCatalogue>();

    public void Add(string address, object asset, string? label = null) => m_assets[address] = (asset, label);

    public void AddTemplate(string address, Func<Node> template, string? label = null) => Add(address, template, label);

    /// <summary>Registers a whole family, such as "ui/spell/{0}", in which every "{0}" stands for the same key.</summary>
    /// <param name="pattern">The addresses of the family.</param>
    /// <param name="find">Gives the asset of a lower-cased key, or null if there is none.</param>
    public void Map(string pattern, Func<string, object?> find) => Map(pattern, (key, _) => find(key));

    /// <summary>A family whose pattern has, after its first "{0}", one "{1}" for a second key.</summary>
    public void Map(string pattern, Func<string, string, object?> find) =>
        m_families[pattern] = new Family(pattern, find);

    public object? Find(string address)
    {
        if (m_assets.TryGetValue(address, out var known))
            return known.Asset;
        foreach (var family in m_families.Values)
        {
            if (family.Find(address) is not { } asset)
                continue;
            Add(address, asset);
            return asset;
        }
        return null;
    }

    public IEnumerable<(string Address, object Asset)> WithLabel(string label) =>
        [.. from entry in m_assets where entry.Value.Label == label select (entry.Key, entry.Value.Asset)];

    /// <summary>An address that has been loaded before is there at once; any other arrives with the next frame.</summary>
    public AssetHandle LoadAsync(string address)
    {
        var handle = new AssetHandle();
        if (m_loaded.Contains(address))
            handle.Finish(Find(address));
        else
            Runtime.Current.Post(() =>
            {
                m_loaded.Add(address);
                handle.Finish(Find(address));
            });
        return handle;
    }

    private sealed class Family(string pattern, Func<string, string, object?> find)
    {
        private readonly string m_prefix = pattern[..pattern.IndexOf("{0}")];
        private Regex? m_shape;

        public object? Find(string address)
        {
            if (!address.StartsWith(m_prefix, StringComparison.OrdinalIgnoreCase))
                return null;
            var match = (m_shape ??= Shape()).Match(address);
            return match.Success
                ? find(match.Groups[1].Value.ToLowerInvariant(), match.Groups[2].Value.ToLowerInvariant())
                : null;
        }

        private Regex Shape()
        {
            var pieces = Array.ConvertAll(pattern.Split("{0}"), Regex.Escape);
            var rest = string.Join(@"\1", pieces[1..]).Replace(Regex.Escape("{1}"), "([^/]+)");
            return new Regex($"^{pieces[0]}([^/]+){rest}$", RegexOptions.IgnoreCase);
        }
    }
}

/// <summary>One load of <see cref="AssetCatalogue.LoadAsync"/>.</summary>
public sealed class AssetHandle
{
    /// <summary>Raised when the load ends, unless it has been released by then.</summary>
    public event Action? Completed;

    public bool IsDone { get; private set; }

    /// <summary>The asset; null while it is on its way, or if the address names nothing.</summary>
    public object? Result { get; private set; }

    public void Release() => (Completed, Result) = (null, null);

    internal void Finish(object? result)
    {
        (IsDone, Result) = (true, result);
        Completed?.Invoke();
    }
}
