namespace Solmira.Engine.Collections;

/// <summary>
/// An ordered set of receivers that may change while it is being called: one that is removed gets no further call, and
/// one that is added waits for the next round. What a receiver throws is logged.
/// </summary>
public sealed class CallbackList<T>
    where T : class
{
    private readonly List<T?> m_items = [];
    private readonly Dictionary<T, int> m_places = new(ReferenceEqualityComparer.Instance);
    private int m_depth;

    public void Add(T item)
    {
        if (m_places.TryAdd(item, m_items.Count))
            m_items.Add(item);
    }

    public void Remove(T item)
    {
        if (m_places.Remove(item, out var place))
            m_items[place] = null;
    }

    public void ForEach(Action<T> call)
    {
        if (m_depth++ == 0 && m_items.Count > m_places.Count)
            CloseGaps();
        for (int i = 0, count = m_items.Count; i < count; i++)
            if (m_items[i] is { } item)
                Log.Guard(item, call);
        m_depth--;
    }

    private void CloseGaps()
    {
        var firstGap = m_items.IndexOf(null);
        m_items.RemoveAll(static item => item is null);
        for (var i = firstGap; i < m_items.Count; i++)
            m_places[m_items[i]!] = i;
    }
}
