using System.Collections;
using System.Reflection;

namespace Solmira.Engine.Wiring;

// Extra arguments are matched by type, in order: first to the constructor's parameters, then to the marked members.
// A null goes to the next reference that the container has no binding for.
// A cycle resolves from any of its services if one link is a marked member: that member waits for the constructors.
public sealed partial class Container
{
    private static readonly Type[] s_listTypes = [typeof(List<>), typeof(IReadOnlyList<>), typeof(IEnumerable<>)];

    // The types being made right now, outermost first; a failure names them.
    private readonly List<Type> m_chain;

    /// <summary>Finds out ahead of time what the types ask to have injected. Safe on any thread.</summary>
    public static void Warm(IEnumerable<Type> types)
    {
        foreach (var type in types)
            InjectionPlan.For(type);
    }

    /// <summary>Makes and injects an object that need not be bound.</summary>
    public T Create<T>(params ReadOnlySpan<object?> arguments) => (T)Create(typeof(T), arguments);

    /// <inheritdoc cref="Create{T}"/>
    public object Create(Type type, params ReadOnlySpan<object?> arguments)
    {
        List<object?> unused = [.. arguments];
        var made = Construct(type, unused);
        InjectMembers(made, unused);
        return made;
    }

    /// <summary>Fills the marked members of an existing object, also one that has been injected before.</summary>
    public void Inject(object target, params ReadOnlySpan<object?> arguments)
    {
        if (!InjectionPlan.For(target.GetType()).IsEmpty)
            InjectMembers(target, [.. arguments]);
    }

    /// <summary>Injects a fresh tree, offering the extra arguments to each of its components.</summary>
    public Node InjectTree(Node tree, params ReadOnlySpan<object?> arguments)
    {
        tree.InjectTree(this, arguments);
        return tree;
    }

    /// <summary>Injects a fresh tree from this container and adds it under a parent, or at the top of the active scene.</summary>
    public Node Instantiate(Node tree, Node? parent = null)
    {
        tree.InjectTree(this);
        tree.SetParent(parent);
        return tree;
    }

    /// <summary>Instantiates a fresh tree and returns its <typeparamref name="T"/>, which gets the extra arguments.</summary>
    public T Instantiate<T>(Node tree, Node? parent = null, params ReadOnlySpan<object?> arguments)
        where T : class
    {
        var main =
            tree.FindInChildren<T>(includeInactive: true)
            ?? throw Failure($"\"{tree.Name}\" holds no {typeof(T).Name}");
        (main as Component)!.InjectOnce(this, arguments);
        Instantiate(tree, parent);
        return main;
    }

    /// <summary>Injects a component with extra arguments and adds it to a node.</summary>
    public T AddComponent<T>(Node node, T component, params ReadOnlySpan<object?> arguments)
        where T : Component
    {
        component.InjectOnce(this, arguments);
        return node.AddComponent(component);
    }

    internal object Construct(Type type, List<object?> arguments)
    {
        using var link = new ChainLink(m_chain, type);
        var (constructor, needs) = InjectionPlan.For(type).Constructor;
        return constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, Satisfy(needs, arguments), null);
    }

    internal void InjectMembers(object target, List<object?> arguments)
    {
        using var link = new ChainLink(m_chain, target.GetType());
        var plan = InjectionPlan.For(target.GetType());
        foreach (var (need, assign) in plan.Members)
            Fill(target, need, assign, arguments);
        if (plan.Methods.Count > 0)
            CallMethods(target, plan, arguments);
    }

    /// <summary>The running constructor, if any, that must return before all of these needs can be met.</summary>
    internal Binding? FindAwaited(IEnumerable<Need> needs, List<object?> arguments, HashSet<Binding> visited) =>
        needs
            .Where(need => !TakeArgument(need, arguments, out _))
            .SelectMany(Suppliers)
            .Select(binding => binding.FindAwaited(visited))
            .FirstOrDefault(awaited => awaited is not null);

    internal WiringException Failure(string problem) =>
        new(
            m_chain.Count == 0
                ? $"{problem}."
                : $"{problem}, asked for by {string.Join(" > ", m_chain.Select(type => type.Name))}."
        );

    private void Fill(object target, Need need, Action<object, object?> assign, List<object?> arguments)
    {
        if (TakeArgument(need, arguments, out var argument))
            assign(target, argument);
        else if (Find(need.Type, need.Id) is { IsUnderConstruction: true } unfinished)
            AssignLater(unfinished, target, assign);
        else if (FindAwaited(need) is { } awaited)
            FillLater(awaited, target, need, assign);
        else if (Satisfy(need) is { } value)
            assign(target, value);
    }

    private static void AssignLater(Binding binding, object target, Action<object, object?> assign) =>
        binding.WhenConstructed(made => assign(target, made));

    private void FillLater(Binding awaited, object target, Need need, Action<object, object?> assign) =>
        awaited.WhenConstructed(_ =>
        {
            using var link = new ChainLink(m_chain, target.GetType());
            Fill(target, need, assign, []);
        });

    private void CallMethods(object target, InjectionPlan plan, List<object?> arguments)
    {
        var fields = plan.Members.Select(member => member.Need);
        var parameters = plan.Methods.SelectMany(method => method.Needs);
        if ((FindAwaited(fields, [], []) ?? FindAwaited(parameters, [.. arguments], [])) is { } awaited)
            awaited.WhenConstructed(_ => CallMethods(target, plan, arguments));
        else
            foreach (var (method, needs) in plan.Methods)
                method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, Satisfy(needs, arguments), null);
    }

    // Nearly every field asks for a service that exists, which needs no search.
    private Binding? FindAwaited(Need need) =>
        Find(need.Type, need.Id) is { IsMade: true } ? null : FindAwaited([need], [], []);

    private IEnumerable<Binding> Suppliers(Need need) =>
        Find(need.Type, need.Id) is { } binding ? [binding]
        : ItemType(need.Type) is { } itemType ? Offers(itemType, need.Id)
        : [];

    private object?[] Satisfy(Need[] needs, List<object?> arguments)
    {
        var values = new object?[needs.Length];
        for (var i = 0; i < needs.Length; i++)
            values[i] = TakeArgument(needs[i], arguments, out var argument) ? argument : Satisfy(needs[i]);
        return values;
    }

    private object? Satisfy(Need need)
    {
        if (Find(need.Type, need.Id) is { } binding)
            return binding.Resolve();
        if (ItemType(need.Type) is { } itemType && (!need.Optional || Has(itemType, need.Id)))
            return ResolveList(itemType, need.Id);
        return need.Optional ? need.Default : throw Failure($"Nothing is bound as {need}");
    }

    private IList ResolveList(Type itemType, string? id)
    {
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(itemType))!;
        foreach (var binding in Offers(itemType, id))
            list.Add(binding.Resolve());
        return list;
    }

    private bool TakeArgument(Need need, List<object?> arguments, out object? taken)
    {
        for (var i = 0; i < arguments.Count; i++)
        {
            taken = arguments[i];
            if (taken is null ? AcceptsNull(need) : need.Id is null && need.Type.IsInstanceOfType(taken))
            {
                arguments.RemoveAt(i);
                return true;
            }
        }
        taken = null;
        return false;
    }

    private bool AcceptsNull(Need need) =>
        (!need.Type.IsValueType || Nullable.GetUnderlyingType(need.Type) is not null) && !Has(need.Type, need.Id);

    private static Type? ItemType(Type type) =>
        type.IsGenericType && s_listTypes.Contains(type.GetGenericTypeDefinition())
            ? type.GenericTypeArguments[0]
            : null;

    private readonly ref struct ChainLink
    {
        private readonly List<Type> m_chain;

        public ChainLink(List<Type> chain, Type type) => (m_chain = chain).Add(type);

        public void Dispose() => m_chain.RemoveAt(m_chain.Count - 1);
    }
}
