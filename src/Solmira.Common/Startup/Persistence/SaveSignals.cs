using Corvane.Models.Enums;
using Solmira.Common.Accounts;

namespace Solmira.Common.Startup.Persistence;

/// <summary>Asks for a save at once, and lifts a lock. The callback runs when the save is done, never if it fails.</summary>
public sealed record OnSavePlayerSignal(bool ShouldSaveOnServer = false, Action? Callback = null);

/// <summary>Stops all saving until the next <see cref="OnSavePlayerSignal"/>.</summary>
public sealed class OnLockSaveSignal;

/// <summary>Asks for the choice between this device's save and that of the account which owns a social id.</summary>
public sealed record OnShowMigrateScreenSignal(
    string UserID,
    PlayerPersistenceData CloudPersistence,
    SocialMediaPlatform Platform,
    Action<bool>? OnMigrateFinish
);

public sealed record OnApplicationFocusSignal(bool Focus);

public sealed record OnApplicationPauseSignal(bool Paused);
