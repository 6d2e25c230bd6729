namespace Solmira.Engine.Wiring;

/// <summary>
/// Delivers signals at once, by exact type, in the order of subscription. Any type can be a signal; a handler's
/// exception reaches whoever fired. The project's bus and the scene's hear each other, and what subscribed through a
/// scene's bus ends with the scene.
/// </summary>
public sealed class SignalBus
{
    // Each array is replaced, never changed, so that a delivery keeps the handlers that it began with.
    private readonly Dictionary<Type, Subscription[]> m_subscriptions;
    private readonly SignalBus? m_parent;
    private bool m_isClosed;

    internal SignalBus(SignalBus? parent) => (m_parent, m_subscriptions) = (parent, parent?.m_subscriptions ?? []);

    public IDisposable Subscribe<TSignal>(Action<TSignal> handler) =>
        Add(typeof(TSignal), handler, signal => handler((TSignal)signal));

    public IDisposable Subscribe<TSignal>(Action handler) => Add(typeof(TSignal), handler, _ => handler());

    public void Unsubscribe<TSignal>(Action<TSignal> handler) => Remove(typeof(TSignal), handler);

    public void Unsubscribe<TSignal>(Action handler) => Remove(typeof(TSignal), handler);

    public void Fire<TSignal>()
        where TSignal : notnull, new() => Fire(new TSignal());

    /// <summary>Delivers to the subscribers of the signal's run-time type. From an unloaded scene only the project hears it.</summary>
    public void Fire(object signal)
    {
        foreach (var subscription in Of(signal.GetType()))
            if (subscription.IsLive && (!m_isClosed || subscription.Bus == m_parent))
                subscription.Deliver(signal);
    }

    internal void Close()
    {
        m_isClosed = true;
        foreach (var subscription in m_subscriptions.Values.SelectMany(all => all).Where(s => s.Bus == this).ToList())
            subscription.Dispose();
    }

    private Subscription[] Of(Type type) => m_subscriptions.GetValueOrDefault(type) ?? [];

    private Subscription? Find(Type type, Delegate handler) =>
        Array.Find(Of(type), subscription => subscription.Handler.Equals(handler));

    // Subscribing the same handler again changes nothing, so set-up that may run twice needs no guard.
    private Subscription Add(Type type, Delegate handler, Action<object> deliver)
    {
        if (Find(type, handler) is { } known)
            return known;
        var subscription = new Subscription(this, type, handler, deliver);
        if (!m_isClosed)
            m_subscriptions[type] = [.. Of(type), subscription];
        return subscription;
    }

    private void Remove(Type type, Delegate handler) => Find(type, handler)?.Dispose();

    private sealed class Subscription(SignalBus bus, Type type, Delegate handler, Action<object> deliver) : IDisposable
    {
        public SignalBus Bus => bus;
        public Delegate Handler => handler;
        public Action<object> Deliver => deliver;
        public bool IsLive { get; private set; } = true;

        public void Dispose()
        {
            IsLive = false;
            bus.m_subscriptions[type] = Array.FindAll(bus.Of(type), other => other != this);
        }
    }
}
