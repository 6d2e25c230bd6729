/*
 * Turns the InjectAttribute marks of a type into a plan: members to assign, methods to call and a
 * constructor, each described by its Needs. For builds the plan and keeps it by type, so
 * reflection is paid for on first use. A new plan copies the entries of its base type's plan, then
 * adds what MarkedMembers finds on the type itself. The constructor is looked up only when
 * Constructor is first read, so a type that cannot be constructed can still have a plan.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Solmira.Engine.Wiring;

/// <summary>What a type asks of the container, found by reflection once. Members of base classes come first.</summary>
internal sealed class InjectionPlan
{
    private const BindingFlags ANY_INSTANCE = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    private static readonly ConcurrentDictionary<Type, InjectionPlan> s_plans = new();

    private readonly Type m_type;

    private InjectionPlan(Type type)
    {
        m_type = type;
        // Stopping at object ends the recursion; an interface has no base type and skips the
        // block.
        if (type.BaseType is { } baseType && baseType != typeof(object))
        {
            Members.AddRange(For(baseType).Members);
            Methods.AddRange(For(baseType).Methods);
        }
        foreach (var member in MarkedMembers.Of(type))
            Add(member, member.GetCustomAttribute<InjectAttribute>(inherit: false)!);
    }

    public List<(Need Need, Action<object, object?> Assign)> Members { get; } = [];
    public List<(MethodInfo Method, Need[] Needs)> Methods { get; } = [];
    public bool IsEmpty => Members.Count == 0 && Methods.Count == 0;

    /// <summary>The constructor with the most parameters, a public one if there is any.</summary>
    public Creation Constructor => field ??= FindConstructor();

    public static InjectionPlan For(Type type) => s_plans.GetOrAdd(type, static type => new InjectionPlan(type));

    private void Add(MemberInfo member, InjectAttribute mark)
    {
        switch (member)
        {
            case FieldInfo field:
                // Reflection can also set a readonly instance field, so injected fields may be
                // readonly.
                Members.Add((new Need(field.FieldType, mark.Id, mark.Optional), field.SetValue));
                break;
            case PropertyInfo property:
                Members.Add((new Need(property.PropertyType, mark.Id, mark.Optional), property.SetValue));
                break;
            case MethodInfo method:
                Methods.Add((method, NeedsOf(method)));
                break;
        }
    }

    private Creation FindConstructor()
    {
        // Tuples compare from the left, so a public constructor with one parameter beats a private
        // one with three. With no constructors at all, MaxBy gives null for this reference type,
        // which leads to the exception.
        var constructor = m_type.IsAbstract
            ? null
            : m_type.GetConstructors(ANY_INSTANCE).MaxBy(found => (found.IsPublic, found.GetParameters().Length));
        return constructor is null
            ? throw new WiringException($"{m_type.Name} cannot be constructed.")
            : new Creation(constructor, NeedsOf(constructor));
    }

    /// <summary>
    /// A default value makes a parameter optional even without a mark: "int count = 3" gives
    /// Optional true and Default 3. One that is only marked Optional has a null Default.
    /// </summary>
    private static Need[] NeedsOf(MethodBase method) =>
        [
            .. from parameter in method.GetParameters()
            let mark = parameter.GetCustomAttribute<InjectAttribute>()
            select new Need(
                parameter.ParameterType,
                mark?.Id,
                parameter.HasDefaultValue || mark is { Optional: true },
                parameter.HasDefaultValue ? parameter.DefaultValue : null
            ),
        ];

    public sealed record Creation(ConstructorInfo Info, Need[] Needs);
}

internal sealed record Need(Type Type, string? Id = null, bool Optional = false, object? Default = null)
{
    public override string ToString() => Id is null ? Type.Name : $"{Type.Name} \"{Id}\"";
}
