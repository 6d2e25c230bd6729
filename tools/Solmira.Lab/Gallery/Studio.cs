namespace Solmira.Lab.Gallery;

/// <summary>Where a page's pictures go, and the size that was asked for.</summary>
internal sealed class Studio(string basePath, Int2? size)
{
    private readonly List<string> m_paths = [];

    public Int2? Size => size;
    public IReadOnlyList<string> Paths => m_paths;

    public string PathFor(string suffix = "")
    {
        m_paths.Add(suffix == "" ? $"{basePath}.png" : $"{basePath}-{suffix}.png");
        return m_paths[^1];
    }
}
