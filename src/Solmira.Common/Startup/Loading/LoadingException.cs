namespace Solmira.Common.Startup.Loading;

/// <summary>An error of the game's own, with what the error report needs to place it.</summary>
public class VorskException(string message, string scene, int playerLevel, string deviceId) : Exception(message)
{
    public string Scene => scene;
    public int PlayerLevel => playerLevel;
    public string DeviceId => deviceId;
}

/// <summary>Reports a loading step that has failed.</summary>
public class LoadingException(string message, string scene, int playerLevel, string deviceId)
    : VorskException(message, scene, playerLevel, deviceId)
{
    public static LoadingException Create(string message, string scene, string deviceId, Type stepType) =>
        (LoadingException)
            Activator.CreateInstance(typeof(LoadingException<>).MakeGenericType(stepType), message, scene, deviceId)!;
}

/// <summary>Has a type for each step, so that error reports are grouped by step.</summary>
public sealed class LoadingException<TLoadingOperation>(string message, string scene, string deviceId)
    : LoadingException($"Operation: '{typeof(TLoadingOperation).FullName}' | Messages: '{message}'", scene, 0, deviceId)
    where TLoadingOperation : ILoadingOperation;
