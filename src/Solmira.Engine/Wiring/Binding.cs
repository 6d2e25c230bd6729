namespace Solmira.Engine.Wiring;

/// <summary>How a container provides one service: by default a single instance, made when it is first asked for.</summary>
public sealed class Binding
{
    private readonly Container m_owner;
    private readonly Type m_type;
    private Func<Container, object>? m_provide;
    private object?[] m_arguments = [];
    private object? m_instance;
    private Action<object>? m_onConstructed;

    internal Binding(Container owner, Type type, object? instance = null) =>
        (m_owner, m_type, m_instance) = (owner, type, instance);

    internal string? Id { get; private set; }
    internal bool IsEager { get; private set; }
    internal bool IsMade => m_instance is not null;
    internal bool IsUnderConstruction { get; private set; }

    /// <summary>Offers the service only to those that ask with <c>[Inject("id")]</c>.</summary>
    public Binding WithId(string id) => Set(() => Id = id);

    /// <summary>Makes the service with its scene, even if nothing asks for it.</summary>
    public Binding Eager() => Set(() => IsEager = true);

    /// <summary>Offers values to the service's injection besides the container's bindings.</summary>
    public Binding WithArguments(params object?[] arguments) => Set(() => m_arguments = arguments);

    /// <summary>Takes the service from a function, as it is, instead of constructing and injecting it.</summary>
    public Binding From(Func<Container, object> provide) => Set(() => m_provide = provide);

    /// <summary>Offers the same service under a further type.</summary>
    public Binding As<TContract>() => Set(() => m_owner.Offer(typeof(TContract), this));

    internal object Resolve()
    {
        if (m_instance is not null)
            return m_instance;
        if (IsUnderConstruction)
            throw m_owner.Failure($"The constructor of {m_type.Name} needs its own result; inject a field instead");

        List<object?> arguments = [.. m_arguments];
        m_instance = Construct(arguments);
        Finish(m_instance, arguments);
        return m_instance;
    }

    /// <summary>Lets a member in a cycle wait for the constructor that is still running.</summary>
    internal void WhenConstructed(Action<object> assign) => m_onConstructed += assign;

    /// <summary>The running constructor, if any, that must return before this service can be had.</summary>
    internal Binding? FindAwaited(HashSet<Binding> visited)
    {
        if (IsUnderConstruction)
            return this;
        return m_instance is null && m_provide is null && visited.Add(this)
            ? m_owner.FindAwaited(InjectionPlan.For(m_type).Constructor.Needs, [.. m_arguments], visited)
            : null;
    }

    private object Construct(List<object?> arguments)
    {
        IsUnderConstruction = true;
        try
        {
            return m_provide?.Invoke(m_owner) ?? m_owner.Construct(m_type, arguments);
        }
        finally
        {
            IsUnderConstruction = false;
        }
    }

    private void Finish(object made, List<object?> arguments)
    {
        var waiting = m_onConstructed;
        m_onConstructed = null;
        try
        {
            waiting?.Invoke(made);
            if (m_provide is not null)
                return;
            m_owner.InjectMembers(made, arguments);
        }
        catch
        {
            m_instance = null;
            throw;
        }
        if (made is IDisposable disposable)
            m_owner.Own(disposable);
    }

    private Binding Set(Action change)
    {
        change();
        return this;
    }
}
