namespace Solmira.Engine.Wiring;

/// <summary>What a container ticks every frame. Inject it to add and remove tickables at run time.</summary>
public sealed class Tickables
{
    private readonly CallbackList<ITickable> m_tickables = new();

    public void Add(ITickable tickable) => m_tickables.Add(tickable);

    public void Remove(ITickable tickable) => m_tickables.Remove(tickable);

    internal void Tick() => m_tickables.ForEach(static tickable => tickable.Tick());
}
