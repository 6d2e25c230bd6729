/*
 * Translates between types and the names that Json.NET writes as "$type". Writing goes from
 * BindToName to NameOf, which spells arrays and generics recursively around OwnName. Reading goes
 * from BindToType to Read and ReadArguments, which call each other and consume the name from the
 * front of one span passed by reference. Both directions draw on the same table and attributes,
 * and a type without a name there is refused with an exception.
 */
using System.Collections.Frozen;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Solmira.Common.Core.Json;

/// <summary>
/// Maps types to their stored names and back: the game's records, a few plain values, and collections of those, spelt
/// as in "Dictionary&lt;string;List&lt;ItemReward&gt;&gt;" or "int[]".
/// </summary>
public sealed class StoredTypeNames : ISerializationBinder
{
    /// <summary>
    /// Caps the names that are read, and with them how deep Read and ReadArguments can recurse.
    /// </summary>
    private const int LONGEST_NAME = 256;

    private static readonly FrozenDictionary<Type, string> s_names = new Dictionary<Type, string>
    {
        [typeof(string)] = "string",
        [typeof(bool)] = "bool",
        [typeof(int)] = "int",
        [typeof(long)] = "long",
        [typeof(float)] = "float",
        [typeof(double)] = "double",
        [typeof(object)] = "object",
        [typeof(Guid)] = "Guid",
        [typeof(DateTime)] = "DateTime",
        [typeof(Int2)] = "Int2",
        [typeof(Vector2)] = "Vector2",
        [typeof(List<>)] = "List",
        [typeof(Queue<>)] = "Queue",
        [typeof(HashSet<>)] = "HashSet",
        [typeof(Dictionary<,>)] = "Dictionary",
        [typeof(OrderedDictionary<,>)] = "OrderedDictionary",
    }.ToFrozenDictionary();

    /// <summary>
    /// Built on first use, because it scans the game's types. ToDictionary throws if two types
    /// share a name, the plain names included.
    /// </summary>
    private static readonly Lazy<FrozenDictionary<string, Type>> s_types = new(() =>
        GameAssemblies
            .Types.Where(type => type.IsDefined(typeof(StoredAsAttribute)))
            .Concat(s_names.Keys)
            .ToDictionary(OwnName)
            .ToFrozenDictionary()
    );

    /// <summary>The game's own stored types.</summary>
    public static IEnumerable<Type> Records => s_types.Value.Values.Except(s_names.Keys);

    /// <summary>
    /// Dictionary&lt;string, int[]&gt; gives "Dictionary&lt;string;int[]&gt;": the definition's own
    /// name, then each argument through this method again.
    /// </summary>
    public static string NameOf(Type type) =>
        type switch
        {
            { IsArray: true } => $"{NameOf(type.GetElementType()!)}[]",
            { IsConstructedGenericType: true } =>
                $"{OwnName(type.GetGenericTypeDefinition())}<{string.Join(';', type.GenericTypeArguments.Select(NameOf))}>",
            _ => OwnName(type),
        };

    /// <summary>
    /// The assembly is left null, which BindToType demands in return.
    /// </summary>
    public void BindToName(Type serializedType, out string? assemblyName, out string? typeName) =>
        (assemblyName, typeName) = (null, NameOf(serializedType));

    public Type BindToType(string? assemblyName, string typeName)
    {
        // Read advances this span; anything left over, as in "int>", makes the name invalid.
        var rest = typeName.AsSpan();
        return assemblyName is null && typeName.Length <= LONGEST_NAME && Read(ref rest) is { } type && rest.IsEmpty
            ? type
            : throw new JsonSerializationException($"\"{typeName}\" is not one of the game's records.");
    }

    private static string OwnName(Type type) =>
        s_names.GetValueOrDefault(type)
        ?? type.GetCustomAttribute<StoredAsAttribute>()?.Name
        ?? throw new JsonSerializationException($"{type.Name} needs a [StoredAs] name before it can be stored.");

    /// <summary>
    /// Takes one type off the front of the text, or returns null if it can't. "List&lt;int&gt;[]"
    /// is cut at "&lt;" to find List, ReadArguments takes "&lt;int&gt;", and the loop turns the
    /// trailing "[]" into an array.
    /// </summary>
    private static Type? Read(ref ReadOnlySpan<char> text)
    {
        var length = text.IndexOfAny("<>;[") is var end and >= 0 ? end : text.Length;
        var type = s_types.Value.GetValueOrDefault(text[..length].ToString());
        text = text[length..];
        if (type is { IsGenericTypeDefinition: true })
            type = ReadArguments(type, ref text);
        while (type is not null && Skip(ref text, "[]"))
            type = type.MakeArrayType();
        return type;
    }

    private static Type? ReadArguments(Type definition, ref ReadOnlySpan<char> text)
    {
        // The array starts with the definition's type parameters, and each is overwritten in turn.
        // Too few arguments fail at the missing ";", too many at the missing ">".
        var arguments = definition.GetGenericArguments();
        for (var i = 0; i < arguments.Length; i++)
        {
            if (!Skip(ref text, i == 0 ? "<" : ";") || Read(ref text) is not { } argument)
                return null;
            arguments[i] = argument;
        }
        return Skip(ref text, ">") ? definition.MakeGenericType(arguments) : null;
    }

    /// <summary>
    /// Leaves the text as it was when the expected piece is not in front.
    /// </summary>
    private static bool Skip(ref ReadOnlySpan<char> text, string expected)
    {
        var found = text.StartsWith(expected);
        text = found ? text[expected.Length..] : text;
        return found;
    }
}
