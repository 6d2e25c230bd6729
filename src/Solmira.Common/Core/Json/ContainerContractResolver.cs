/*
 * Shapes how Json.NET makes and fills records: which members count, how an object is constructed
 * and how its values are set. The base class caches one contract per type, while the creators
 * stored in it run for each object. For an object they construct it, then inject it if a field
 * asks for that, and Json.NET sets the members afterwards. Injection therefore uses the scene
 * active when the object is made, not when the contract was.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Solmira.Common.Core.Json;

/// <summary>Keeps only the marked members of a record, and has the active scene inject it before they are read.</summary>
public sealed class ContainerContractResolver : DefaultContractResolver
{
    protected override JsonObjectContract CreateObjectContract(Type objectType)
    {
        var contract = base.CreateObjectContract(objectType);
        // An abstract type cannot be constructed, and an OverrideCreator, set for a marked
        // constructor, goes before DefaultCreator; both keep the base contract.
        if (objectType.IsAbstract || contract.OverrideCreator is not null)
            return contract;

        // The failure waits until an object is made, so a type that is only written logs nothing.
        Func<object> create = contract.DefaultCreator is null
            ? () => FailToCreate(objectType)
            : () => Construct(objectType);
        // Lets Json.NET use the creator even if the parameterless constructor is private; it could
        // otherwise prefer one with parameters.
        contract.DefaultCreatorNonPublic = false;
        contract.DefaultCreator = ContainerInjectHelper.HasFieldWithInjectAttribute(objectType)
            ? () => Injected(create())
            : create;
        return contract;
    }

    // The base would compile code for each collection and member, which takes longer than all that a game reads.
    protected override JsonContract CreateContract(Type objectType)
    {
        var contract = base.CreateContract(objectType);
        // CreatedType is used because objectType may be an interface: for IList<T> Json.NET makes
        // a List<T>.
        if (contract is JsonArrayContract or JsonDictionaryContract && contract.DefaultCreator is not null)
            contract.DefaultCreator = () => Construct(contract.CreatedType);
        return contract;
    }

    protected override IValueProvider CreateMemberValueProvider(MemberInfo member) =>
        FieldBehind(member) is { } field ? new ReflectionValueProvider(field) : base.CreateMemberValueProvider(member);

    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
    {
        var property = base.CreateProperty(member, memberSerialization);
        // CreateProperties filters on this flag, so it is made to stand for JsonPropertyAttribute
        // and no other mark.
        property.HasMemberAttribute = member.IsDefined(typeof(JsonPropertyAttribute));
        return property;
    }

    // The engine's coordinate pairs cannot carry marks; they are stored as their X and Y.
    protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization) =>
        [
            .. base.CreateProperties(type, memberSerialization)
                .Where(property => property.HasMemberAttribute || type == typeof(Int2) || type == typeof(Vector2)),
        ];

    private static object Construct(Type type) => Activator.CreateInstance(type, nonPublic: true)!;

    /// <summary>Null for a property that does more than to keep a value.</summary>
    private static FieldInfo? FieldBehind(MemberInfo member) =>
        member is PropertyInfo { GetMethod: { } getter } property && IsPlain(getter) && IsPlain(property.SetMethod)
            ? property.DeclaringType!.GetField(
                $"<{property.Name}>k__BackingField",
                BindingFlags.Instance | BindingFlags.NonPublic
            )
            : member as FieldInfo;

    /// <summary>
    /// A missing accessor passes. One that can still be overridden does not, since going to the
    /// field would bypass the override. The attribute is what the compiler puts on the accessors of
    /// auto-properties.
    /// </summary>
    private static bool IsPlain(MethodInfo? accessor) =>
        accessor is null
        || (
            accessor is not { IsVirtual: true, IsFinal: false }
            && accessor.IsDefined(typeof(CompilerGeneratedAttribute))
        );

    private static object Injected(object made)
    {
        // Runs after the constructor, which cannot use injected fields yet, and before the members
        // are set, so property setters can.
        Runtime.Current.Scenes.Active.Container.Inject(made);
        return made;
    }

    private static object FailToCreate(Type type)
    {
        Log.Error($"Could not found public default constructor for type '{type.Name}'.");
        // Without a parameterless constructor this throws, after the log has named the type.
        return Activator.CreateInstance(type)!;
    }
}

public static class ContainerInjectHelper
{
    private const BindingFlags OWN_FIELDS =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Reflection does not return a base type's private fields, so each level is searched by
    /// itself, up through BaseType until that is null.
    /// </summary>
    public static bool HasFieldWithInjectAttribute(Type? type) =>
        type is not null
        && (
            type.GetFields(OWN_FIELDS).Any(field => field.IsDefined(typeof(InjectAttribute)))
            || HasFieldWithInjectAttribute(type.BaseType)
        );
}
