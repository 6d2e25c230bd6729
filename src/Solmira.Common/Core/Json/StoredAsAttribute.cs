namespace Solmira.Common.Core.Json;

/// <summary>
/// The name under which a record is known in saves and in "$type". It is explicit text so that moving or renaming the
/// class never breaks a save, and only types that have one can be written or be named by what is read.
/// </summary>
[AttributeUsage(
    AttributeTargets.Class | AttributeTargets.Interface | AttributeTargets.Struct | AttributeTargets.Enum,
    Inherited = false
)]
public sealed class StoredAsAttribute(string name) : Attribute
{
    public string Name => name;
}
