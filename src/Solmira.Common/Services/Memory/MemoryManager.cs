using Mossgate.DeviceMemory;

namespace Solmira.Common.Services.Memory;

public sealed record OnMemorySignal(long UsedMemory, long FreeMemory, long TotalMemory);

/// <summary>Turns the platform's low-memory warning into a signal. It fires on the project's bus, which every scene hears.</summary>
public sealed class MemoryManager(SignalBus signalBus) : IInitializable
{
    public void Initialize() => Runtime.Current.LowMemory += OnLowMemory;

    private void OnLowMemory()
    {
        var memory = DeviceMemoryManager.GetDeviceMemory();
        signalBus.Fire(new OnMemorySignal(memory.GetUsedMemory(), memory.GetFreeMemory(), memory.GetTotalMemory()));
    }
}

public sealed class MemoryModuleInstaller : IInstaller
{
    public void InstallBindings(Container container) => container.Bind<MemoryManager>();
}
