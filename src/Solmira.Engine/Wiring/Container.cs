namespace Solmira.Engine.Wiring;

/// <summary>
/// Makes and connects services. The project has one container and each scene a child of it, whose bindings hide the
/// project's. Every container offers itself, its <see cref="SignalBus"/> and its <see cref="Wiring.Tickables"/>.
/// </summary>
public sealed partial class Container : IDisposable
{
    private readonly Container? m_parent;
    private readonly Dictionary<Type, List<Binding>> m_offers = [];
    private readonly List<Binding> m_bindings = [];
    private readonly List<IDisposable> m_owned = [];
    private readonly SignalBus m_signals;

    public Container(Container? parent = null)
    {
        m_parent = parent;
        m_chain = parent?.m_chain ?? [];
        m_signals = new SignalBus(parent?.m_signals);
        BindInstance(this);
        BindInstance(m_signals);
        BindInstance(Tickables);
    }

    internal Tickables Tickables { get; } = new();

    public void Install(params ReadOnlySpan<IInstaller> installers)
    {
        foreach (var installer in installers)
            installer.InstallBindings(this);
    }

    /// <summary>
    /// Binds a class under its own type and all its interfaces, so that it is also initialised and ticked if it
    /// implements <see cref="IInitializable"/> or <see cref="ITickable"/>.
    /// </summary>
    public Binding Bind<T>()
        where T : class => Add(new Binding(this, typeof(T)), [typeof(T), .. typeof(T).GetInterfaces()]);

    /// <summary>Binds a class under one type, and under those of its interfaces that are <see cref="CollectedAttribute"/>.</summary>
    public Binding Bind<TContract, T>()
        where T : class, TContract =>
        Add(new Binding(this, typeof(T)), [typeof(TContract), .. typeof(T).GetInterfaces().Where(IsCollected)]);

    /// <summary>Binds an existing object under <typeparamref name="T"/> only. It is neither injected nor disposed of.</summary>
    public Binding BindInstance<T>(T instance)
        where T : notnull => Add(new Binding(this, instance.GetType(), instance), typeof(T));

    /// <summary>Binds the scene's first component of a type, active or not.</summary>
    public Binding BindComponent<T>()
        where T : class =>
        Add(new Binding(this, typeof(T)), typeof(T))
            .From(container =>
                container.Resolve<Scene>().Root.FindInChildren<T>(includeInactive: true)
                ?? throw Failure($"The scene holds no {typeof(T).Name}")
            );

    /// <summary>Takes back what this container offers as <typeparamref name="T"/>.</summary>
    public void Unbind<T>()
    {
        m_offers.Remove(typeof(T));
        m_bindings.RemoveAll(binding => !m_offers.Values.Any(offers => offers.Contains(binding)));
    }

    public bool Has<T>(string? id = null) => Has(typeof(T), id);

    public bool Has(Type type, string? id = null) => Offers(type, id).Any();

    public T Resolve<T>(string? id = null) => (T)Resolve(typeof(T), id);

    public object Resolve(Type type, string? id = null) => Satisfy(new Need(type, id))!;

    public T? TryResolve<T>(string? id = null)
        where T : class => (T?)Find(typeof(T), id)?.Resolve();

    /// <summary>Everything bound as <typeparamref name="T"/> in binding order, this container's before its parent's.</summary>
    public List<T> ResolveAll<T>() => [.. Offers(typeof(T), null).Select(binding => (T)binding.Resolve())];

    /// <summary>Disposes of the services that the container made, the newest first, and ends its subscriptions.</summary>
    public void Dispose()
    {
        for (var i = m_owned.Count - 1; i >= 0; i--)
            Log.Guard(m_owned[i].Dispose);
        m_owned.Clear();
        m_signals.Close();
    }

    internal void CreateEagerServices()
    {
        foreach (var binding in m_bindings.FindAll(binding => binding.IsEager))
            binding.Resolve();
        OwnServices<ITickable>().ForEach(Tickables.Add);
        OwnServices<IInitializable>();
    }

    internal void InitializeServices() =>
        OwnServices<IInitializable>().ForEach(service => Log.Guard(service.Initialize));

    internal void Offer(Type contract, Binding binding)
    {
        if (!m_offers.TryGetValue(contract, out var offers))
            m_offers[contract] = offers = [];
        if (!offers.Contains(binding))
            offers.Add(binding);
    }

    internal void Own(IDisposable service) => m_owned.Add(service);

    private static bool IsCollected(Type contract) => contract.IsDefined(typeof(CollectedAttribute), inherit: false);

    private Binding Add(Binding binding, params ReadOnlySpan<Type> contracts)
    {
        m_bindings.Add(binding);
        foreach (var contract in contracts)
            Offer(contract, binding);
        return binding;
    }

    private List<T> OwnServices<T>() =>
        [.. (m_offers.GetValueOrDefault(typeof(T)) ?? []).ToList().Select(binding => (T)binding.Resolve())];

    private IEnumerable<Binding> Offers(Type type, string? id) =>
        (m_offers.GetValueOrDefault(type) ?? [])
            .FindAll(binding => binding.Id == id)
            .Concat(m_parent?.Offers(type, id) ?? []);

    private Binding? Find(Type type, string? id)
    {
        Binding? found = null;
        if (m_offers.TryGetValue(type, out var offers))
            foreach (var binding in offers)
                if (binding.Id == id)
                    found = found is null ? binding : throw Failure($"{new Need(type, id)} is bound more than once");
        return found ?? m_parent?.Find(type, id);
    }
}
