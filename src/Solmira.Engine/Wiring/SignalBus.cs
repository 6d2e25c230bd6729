namespace Solmira.Engine.Wiring;

/// <summary>
/// Delivers signals at once, by exact type, in the order of subscription. Any type can be a signal; a handler's
/// exception reaches whoever fired. The project's bus and the scene's hear each other, and what subscribed through a
/// scene's bus ends with the scene.
/// </summary>
public sealed class SignalBus
{
    private readonly Dictionary<Type, Audience> m_audiences;
    private readonly SignalBus? m_parent;
    private bool m_isClosed;

    internal SignalBus(SignalBus? parent) => (m_parent, m_audiences) = (parent, parent?.m_audiences ?? []);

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
        if (!m_audiences.TryGetValue(signal.GetType(), out var audience))
            return;
        foreach (var subscription in audience.Now)
            if (subscription.IsLive && (!m_isClosed || subscription.Bus == m_parent))
                subscription.Deliver(signal);
    }

    internal void Close()
    {
        m_isClosed = true;
        foreach (var audience in m_audiences.Values)
            audience.RemoveAll(this);
    }

    // Subscribing the same handler again changes nothing, so set-up that may run twice needs no guard.
    private Subscription Add(Type type, Delegate handler, Action<object> deliver)
    {
        if (Find(type, handler) is { } known)
            return known;
        if (!m_audiences.TryGetValue(type, out var audience))
            audience = m_audiences[type] = new Audience();
        var subscription = new Subscription(this, audience, handler, deliver);
        if (!m_isClosed)
            audience.Add(subscription);
        return subscription;
    }

    private void Remove(Type type, Delegate handler) => Find(type, handler)?.Dispose();

    private Subscription? Find(Type type, Delegate handler) => m_audiences.GetValueOrDefault(type)?.Find(handler);

    /// <summary>All who listen to one type.</summary>
    private sealed class Audience
    {
        private readonly OrderedDictionary<Delegate, Subscription> m_all = [];
        private Subscription[]? m_now;

        /// <summary>An array that never changes, so that a delivery keeps the handlers that it began with.</summary>
        public Subscription[] Now => m_now ??= [.. m_all.Values];

        public Subscription? Find(Delegate handler) => m_all.GetValueOrDefault(handler);

        public void Add(Subscription subscription) => Change().Add(subscription.Handler, subscription);

        public void Remove(Subscription subscription)
        {
            if (Find(subscription.Handler) == subscription)
                Change().Remove(subscription.Handler);
        }

        public void RemoveAll(SignalBus bus)
        {
            // The last first, since all that follow one have to move up.
            foreach (var subscription in Now.Reverse())
                if (subscription.Bus == bus)
                    subscription.Dispose();
        }

        private OrderedDictionary<Delegate, Subscription> Change()
        {
            m_now = null;
            return m_all;
        }
    }

    private sealed class Subscription(SignalBus bus, Audience audience, Delegate handler, Action<object> deliver)
        : IDisposable
    {
        public SignalBus Bus => bus;
        public Delegate Handler => handler;
        public Action<object> Deliver => deliver;
        public bool IsLive { get; private set; } = true;

        public void Dispose()
        {
            IsLive = false;
            audience.Remove(this);
        }
    }
}
