namespace Solmira.Engine.Behaviours;

/// <summary>A value that the tasks of one tree share. It holds the value itself or is bound to a property.</summary>
public sealed class SharedVariable<T>
{
    private readonly Func<T> m_get;
    private readonly Action<T> m_set;

    public SharedVariable(T initial)
        : this(() => initial, value => initial = value) { }

    public SharedVariable(Func<T> get, Action<T> set) => (m_get, m_set) = (get, set);

    public T Value
    {
        get => m_get();
        set => m_set(value);
    }
}
