namespace Solmira.Engine.Wiring;

/// <summary>
/// Marks a field or property for the container to fill, or a method for it to call once the fields are filled. On a
/// parameter it only gives the options; constructors are injected without a mark.
/// </summary>
[AttributeUsage(
    AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Method | AttributeTargets.Parameter
)]
public sealed class InjectAttribute(string? id = null) : Attribute
{
    public string? Id => id;

    /// <summary>Whether a missing binding leaves the member as it is, instead of failing.</summary>
    public bool Optional { get; init; }
}

/// <summary>
/// Marks an interface whose services are gathered and called as a group, to be ticked or saved, say. A class that
/// implements it is offered under it whichever contract it is bound for.
/// </summary>
[AttributeUsage(AttributeTargets.Interface)]
public sealed class CollectedAttribute : Attribute;

/// <summary>Binds the services of one feature.</summary>
public interface IInstaller
{
    void InstallBindings(Container container);
}

/// <summary>A service that is made with its scene and called once its components are created, in binding order.</summary>
[Collected]
public interface IInitializable
{
    void Initialize();
}

/// <summary>A service that is made with its scene and called every frame before the components, in binding order.</summary>
[Collected]
public interface ITickable
{
    void Tick();
}

/// <summary>A binding is missing or ambiguous, or an object cannot be made.</summary>
public sealed class WiringException(string message) : Exception(message);
