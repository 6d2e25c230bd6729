using Solmira.Common.Platform.Push;
using Solmira.Resort.Economy.Features;

namespace Solmira.Resort.Services.Messaging;

/// <summary>Starts the push messages once the player has their feature. They then go on until the game is closed.</summary>
internal sealed class FirebaseCloudMessageManager(SignalBus signalBus, ICloudMessaging messaging) : IOnLoadComplete
{
    [Inject]
    private readonly FeatureManager m_featureManager = null!;

    /// <summary>Asks now, since the player's features are known only once the save is loaded.</summary>
    public void OnLoadComplete()
    {
        if (m_featureManager.IsFeatureUnlocked(FeatureKeys.PUSH_NOTIFICATION))
            Startup();
        else
            signalBus.Subscribe<OnFeatureUnlockedSignal>(OnFeatureUnlocked);
    }

    // Static, so that they outlive the scene and the next one can tell them from others.
    private static void OnTokenReceived(string token) =>
        Log.Info("[FirebaseCloudMessageManager] Received a registration token.");

    private static void OnMessageReceived(CloudMessage message) =>
        Log.Info($"[FirebaseCloudMessageManager] Received a new message from: {message.From}");

    private void OnFeatureUnlocked(OnFeatureUnlockedSignal signal)
    {
        if (signal.FeatureKey != FeatureKeys.PUSH_NOTIFICATION)
            return;
        Startup();
        signalBus.Unsubscribe<OnFeatureUnlockedSignal>(OnFeatureUnlocked);
    }

    private void Startup()
    {
        Log.Info("[FirebaseCloudMessageManager] Starting up Firebase Cloud Messaging...");
        messaging.TokenReceived -= OnTokenReceived;
        messaging.TokenReceived += OnTokenReceived;
        messaging.MessageReceived -= OnMessageReceived;
        messaging.MessageReceived += OnMessageReceived;
    }
}

internal sealed class FirebaseCloudMessageInstaller : IInstaller
{
    public void InstallBindings(Container container) => container.Bind<FirebaseCloudMessageManager>();
}
