namespace Solmira.Common.Startup.Loading;

/// <inheritdoc cref="ILoadingManager"/>
public sealed class LoadingManager(
    LoadingSettings settings,
    LoadingOperationFactory factory,
    Container container,
    SignalBus signalBus
) : ILoadingManager, ITickable
{
    private readonly HashSet<Type> m_loadedTypes = [];
    private LoadingOperationGroup? m_loadingOperationGroup;

    public bool IsLoading { get; private set; }
    public bool IsLoaded { get; private set; }

    public ILoadingOperationGroup Load(string group)
    {
        if (IsLoading || IsLoaded)
            throw new InvalidOperationException("The scene is loading or has loaded already.");
        IsLoading = true;

        var order = settings.GetLoadOrder(group) ?? throw new ArgumentException($"There is no group \"{group}\".");
        ILoadingOperation[] steps = [.. order.Where(type => !m_loadedTypes.Contains(type)).Select(factory.Create)];
        m_loadingOperationGroup = container.Create<LoadingOperationGroup>(settings.MountArgs(), steps);
        LoadOperationGroupWorker.BeginOperation(m_loadingOperationGroup);
        return m_loadingOperationGroup;
    }

    public void Tick()
    {
        if (!IsLoading || m_loadingOperationGroup is not { IsDone: true } group)
            return;
        m_loadedTypes.UnionWith(group.SucceededSteps.Select(step => step.GetType()));
        (IsLoading, IsLoaded) = (false, group.IsSuccess);
        signalBus.Fire<OnEndLoadingSignal>();
    }
}

/// <summary>Makes and injects a step of a given class.</summary>
public sealed class LoadingOperationFactory : Factory<Type, ILoadingOperation>
{
    public override ILoadingOperation Create(Type type) =>
        type.IsAssignableTo(typeof(ILoadingOperation))
            ? (ILoadingOperation)Container.Create(type)
            : throw new ArgumentException($"{type.Name} is not a loading step.", nameof(type));
}

public sealed class LoadingModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<LoadingManager>();
        container.Bind<LoadingOperationFactory>();
    }
}
