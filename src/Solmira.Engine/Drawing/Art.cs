namespace Solmira.Engine.Drawing;

/// <summary>The pictures of content/art by key: "icons/coin" is content/art/icons/coin.svg.</summary>
public static class Art
{
    /// <summary>Every key, in alphabetical order.</summary>
    public static IReadOnlyList<string> Keys => Catalog.Keys;

    private static ArtCatalog Catalog => Runtime.Current.Get<ArtCatalog>();

    public static bool Has(string key) => Catalog.Has(key);

    /// <summary>The same sprite for the same key; <see cref="Sprite.Fallback"/> if there is none, which is logged once.</summary>
    public static Sprite Get(string key) => Catalog.Get(key);

    /// <summary>Prepares the pictures whose keys begin with any of the prefixes, as <see cref="Renderer.Warm"/> does, each once.</summary>
    public static void Warm(params string[] prefixes)
    {
        foreach (var prefix in prefixes)
            Warm(key => key.StartsWith(prefix, StringComparison.Ordinal));
    }

    public static void Warm(Predicate<string> isWanted)
    {
        foreach (var key in Keys)
            if (isWanted(key) && Catalog.Warmed.Add(key))
                Runtime.Current.Get<Renderer>().Warm([Get(key)]);
    }
}
