/*
 * Reads an assembly's table of custom attributes once, remembers the handle of whatever carries an
 * InjectAttribute, and hands out a type's marked members as reflection objects. Of finds or makes
 * the entry for the type's assembly; In then walks the type's own definition and resolves only the
 * members whose handles are remembered. Base classes are left to InjectionPlan, which asks for
 * each level separately.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Solmira.Engine.Wiring;

/// <summary>
/// An assembly's members with an <see cref="InjectAttribute"/>, found in its metadata. Reflection would have to ask every
/// member of every type, and keeps in memory whatever it has been asked about.
/// </summary>
internal sealed class MarkedMembers
{
    private const BindingFlags DECLARED =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// The key also keeps the assembly alive, which the readers need because they point straight
    /// into its loaded metadata.
    /// </summary>
    private static readonly ConcurrentDictionary<Assembly, MarkedMembers> s_assemblies = new();

    private readonly MetadataReader? m_metadata;
    private readonly HashSet<EntityHandle> m_marked = [];

    private unsafe MarkedMembers(Assembly assembly)
    {
        // Without raw metadata m_metadata stays null and m_marked empty. In tests m_marked first,
        // so it never reaches the null reader.
        if (!assembly.TryGetRawMetadata(out var start, out var length))
            return;
        m_metadata = new MetadataReader(start, length);
        // Metadata ties a mark to the attribute's constructor, not to its type, so marks are
        // recognised by constructor handle.
        var marks = FindConstructors(nameof(InjectAttribute)).ToHashSet();
        if (marks.Count == 0)
            return;
        // The parent is whatever bears the mark. It can be a parameter too, but In looks up only
        // properties, fields and methods.
        foreach (var handle in m_metadata.CustomAttributes)
            if (m_metadata.GetCustomAttribute(handle) is var mark && marks.Contains(mark.Constructor))
                m_marked.Add(mark.Parent);
    }

    /// <summary>Those that the type itself declares.</summary>
    public static IEnumerable<MemberInfo> Of(Type type) =>
        s_assemblies.GetOrAdd(type.Assembly, static assembly => new MarkedMembers(assembly)).In(type);

    private IEnumerable<MemberInfo> In(Type type)
    {
        if (m_marked.Count == 0)
            yield break;
        // A constructed generic type has the token of its definition, so all its constructions
        // read the same row.
        var declared = m_metadata!.GetTypeDefinition(
            (TypeDefinitionHandle)MetadataTokens.EntityHandle(type.MetadataToken)
        );
        foreach (var property in declared.GetProperties())
            if (m_marked.Contains(property))
                yield return type.GetProperty(NameOf(m_metadata.GetPropertyDefinition(property).Name), DECLARED)!;
        foreach (var field in declared.GetFields())
            if (m_marked.Contains(field))
                yield return type.GetField(NameOf(m_metadata.GetFieldDefinition(field).Name), DECLARED)!;
        // Overloads share a name, so methods are resolved by token where properties and fields go
        // by name.
        foreach (var method in declared.GetMethods())
            if (m_marked.Contains(method))
                yield return type.Module.ResolveMethod(
                    MetadataTokens.GetToken(method),
                    type.GenericTypeArguments,
                    null
                )!;
    }

    private string NameOf(StringHandle name) => m_metadata!.GetString(name);

    /// <summary>Those of the attribute of this name, whether the assembly refers to it or declares it.</summary>
    private IEnumerable<EntityHandle> FindConstructors(string attribute)
    {
        foreach (var handle in m_metadata!.MemberReferences)
            if (
                m_metadata.GetMemberReference(handle).Parent is { Kind: HandleKind.TypeReference } type
                && IsIt(m_metadata.GetTypeReference((TypeReferenceHandle)type).Name)
            )
                yield return handle;
        // In the assembly that declares the attribute, marks point to method definitions instead
        // of member references. Yielding its other methods as well does no harm, since a mark's
        // constructor handle never equals theirs.
        foreach (var handle in m_metadata.TypeDefinitions)
            if (m_metadata.GetTypeDefinition(handle) is var type && IsIt(type.Name))
                foreach (var method in type.GetMethods())
                    yield return method;

        bool IsIt(StringHandle name) => m_metadata.StringComparer.Equals(name, attribute);
    }
}
