namespace Solmira.Common.Core.Wiring;

/// <summary>Gives <see cref="IOnLoadComplete.OnLoadComplete"/> to objects that are made after the loading group has ended.</summary>
public sealed class TavishFactory(ILoadingManager loadingManager)
{
    /// <summary>Of a node or a component the whole tree is called, inactive parts included.</summary>
    public T CheckForIOnLoadComplete<T>(T made)
    {
        if (!loadingManager.IsLoaded)
            return made;
        if ((made as Node ?? (made as Component)?.Node) is { } tree)
            tree.FindAll<IOnLoadComplete>(includeInactive: true).ForEach(listener => listener.OnLoadComplete());
        else
            (made as IOnLoadComplete)?.OnLoadComplete();
        return made;
    }

    internal static TavishFactory OfActiveScene() =>
        new(Runtime.Current.Scenes.Active.Container.Resolve<ILoadingManager>());
}

/// <summary>The base of the factories of screen controllers and views: its products never miss the end of loading.</summary>
public class TavishFactory<TValue> : Factory<TValue>
{
    private readonly TavishFactory m_tavishFactory = TavishFactory.OfActiveScene();

    public override TValue Create() => m_tavishFactory.CheckForIOnLoadComplete(base.Create());
}

/// <inheritdoc cref="TavishFactory{TValue}"/>
public class TavishFactory<T1, TValue> : Factory<T1, TValue>
{
    private readonly TavishFactory m_tavishFactory = TavishFactory.OfActiveScene();

    public sealed override TValue Create(T1 first) => m_tavishFactory.CheckForIOnLoadComplete(OnCreate(first));

    protected virtual TValue OnCreate(T1 first) => base.Create(first);
}

/// <inheritdoc cref="TavishFactory{TValue}"/>
public class TavishFactory<T1, T2, TValue> : Factory<T1, T2, TValue>
{
    private readonly TavishFactory m_tavishFactory = TavishFactory.OfActiveScene();

    public sealed override TValue Create(T1 first, T2 second) =>
        m_tavishFactory.CheckForIOnLoadComplete(OnCreate(first, second));

    protected virtual TValue OnCreate(T1 first, T2 second) => base.Create(first, second);
}

/// <summary>Nothing calls this yet.</summary>
/// <inheritdoc cref="TavishFactory{TValue}"/>
public class TavishFactory<T1, T2, T3, TValue> : Factory<T1, T2, T3, TValue>
{
    private readonly TavishFactory m_tavishFactory = TavishFactory.OfActiveScene();

    public sealed override TValue Create(T1 first, T2 second, T3 third) =>
        m_tavishFactory.CheckForIOnLoadComplete(OnCreate(first, second, third));

    protected virtual TValue OnCreate(T1 first, T2 second, T3 third) => base.Create(first, second, third);
}

/// <inheritdoc cref="TavishFactory{TValue}"/>
public class TavishFactory<T1, T2, T3, T4, TValue> : Factory<T1, T2, T3, T4, TValue>
{
    private readonly TavishFactory m_tavishFactory = TavishFactory.OfActiveScene();

    public sealed override TValue Create(T1 first, T2 second, T3 third, T4 fourth) =>
        m_tavishFactory.CheckForIOnLoadComplete(OnCreate(first, second, third, fourth));

    protected virtual TValue OnCreate(T1 first, T2 second, T3 third, T4 fourth) =>
        base.Create(first, second, third, fourth);
}
