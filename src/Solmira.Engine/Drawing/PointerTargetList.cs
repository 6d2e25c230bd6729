namespace Solmira.Engine.Drawing;

/// <summary>The visuals that stop the pointer, kept apart from the draw list so that scenery costs a hit test nothing.</summary>
internal sealed class PointerTargetList(DrawListBuilder builder)
{
    private readonly List<Visual> m_visuals = [];

    public List<DrawEntry> Entries { get; } = [];

    public void Add(Visual visual) => m_visuals.Add(visual);

    public void Remove(Visual visual) => m_visuals.Remove(visual);

    public void Rebuild()
    {
        Entries.Clear();
        foreach (var visual in m_visuals)
            if (builder.EntryOf(visual) is { } entry)
                Entries.Add(entry);
    }
}
