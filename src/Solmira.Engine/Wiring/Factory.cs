namespace Solmira.Engine.Wiring;

/// <summary>
/// The base of factories: bind one, inject it, and it makes its product through the container with the arguments
/// given. A factory of components overrides <c>Create</c> and instantiates the product's template.
/// </summary>
public abstract class FactoryBase
{
    [Inject]
    protected Container Container { get; private set; } = null!;
}

public class Factory<TValue> : FactoryBase
{
    public virtual TValue Create() => Container.Create<TValue>();
}

public class Factory<T1, TValue> : FactoryBase
{
    public virtual TValue Create(T1 first) => Container.Create<TValue>([first]);
}

public class Factory<T1, T2, TValue> : FactoryBase
{
    public virtual TValue Create(T1 first, T2 second) => Container.Create<TValue>(first, second);
}

public class Factory<T1, T2, T3, TValue> : FactoryBase
{
    public virtual TValue Create(T1 first, T2 second, T3 third) => Container.Create<TValue>(first, second, third);
}

public class Factory<T1, T2, T3, T4, TValue> : FactoryBase
{
    public virtual TValue Create(T1 first, T2 second, T3 third, T4 fourth) =>
        Container.Create<TValue>(first, second, third, fourth);
}
