using System.Collections.Immutable;

namespace Solmira.Common.Core.Animation;

/// <summary>Callbacks by key, in order of registration. The lists are immutable, so a callback may unregister itself.</summary>
internal sealed class CallbackMap<TKey, TCallback>
    where TKey : notnull
    where TCallback : Delegate
{
    private readonly Dictionary<TKey, ImmutableArray<TCallback>> m_lists = [];

    public ImmutableArray<TCallback> this[TKey key] => m_lists.TryGetValue(key, out var list) ? list : [];

    public void Add(TKey key, TCallback callback) => m_lists[key] = this[key].Add(callback);

    public void Remove(TKey key, TCallback callback) => m_lists[key] = this[key].Remove(callback);
}
