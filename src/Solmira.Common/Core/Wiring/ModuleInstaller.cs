namespace Solmira.Common.Core.Wiring;

/// <summary>An installer that remembers the container it last installed into, for code that is not injected.</summary>
public abstract class ModuleInstaller<TSelf> : IInstaller
    where TSelf : ModuleInstaller<TSelf>
{
    public static T Resolve<T>() =>
        (
            Runtime.Current.Get<Installed>().Container
            ?? throw new WiringException($"{typeof(TSelf).Name} has not been installed.")
        ).Resolve<T>();

    void IInstaller.InstallBindings(Container container)
    {
        InstallBindings(container);
        Runtime.Current.Get<Installed>().Container = container;
    }

    protected abstract void InstallBindings(Container container);

    private sealed class Installed
    {
        public Container? Container { get; set; }
    }
}
