namespace Solmira.Common.Startup.Persistence;

/// <summary>Asks for a save at once, and lifts a lock. The callback runs when the save is done, never if it fails.</summary>
public sealed record OnSavePlayerSignal(bool ShouldSaveOnServer = false, Action? Callback = null);

/// <summary>Stops all saving until the next <see cref="OnSavePlayerSignal"/>.</summary>
public sealed class OnLockSaveSignal;

public sealed record OnApplicationFocusSignal(bool Focus);

public sealed record OnApplicationPauseSignal(bool Paused);
