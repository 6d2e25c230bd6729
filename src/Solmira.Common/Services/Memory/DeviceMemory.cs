namespace Mossgate.DeviceMemory;

/// <summary>Reads how much memory the device has and how much of it is taken.</summary>
public interface IDeviceMemory
{
    long GetUsedMemory();

    long GetFreeMemory();

    long GetTotalMemory();
}

/// <summary>The game's own memory against all that it may have, in bytes.</summary>
public sealed class DefaultDeviceMemory : IDeviceMemory
{
    public long GetUsedMemory() => Environment.WorkingSet;

    public long GetFreeMemory() => GetTotalMemory() - GetUsedMemory();

    public long GetTotalMemory() => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes;
}

public static class DeviceMemoryManager
{
    public static IDeviceMemory GetDeviceMemory() => Runtime.Current.Get<DefaultDeviceMemory>();
}
