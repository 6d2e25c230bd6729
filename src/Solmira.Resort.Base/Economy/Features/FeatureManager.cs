using Newtonsoft.Json;

namespace Solmira.Resort.Economy.Features;

/// <summary>A row of the table "feature".</summary>
[StoredAs("Feature")]
internal sealed record Feature
{
    [JsonProperty("key")]
    public string Key { get; init; } = "";

    /// <summary>Whether the screens that list rewards show its unlock.</summary>
    [JsonProperty("show_in_temporal_screen")]
    public bool ShowInTemporalScreen { get; init; }
}

internal sealed record OnFeatureUnlockedSignal(string FeatureKey);

/// <summary>Knows which features the player has been given. An unlock is a reward, and is for good.</summary>
internal sealed class FeatureManager
{
    [Inject]
    private readonly FeaturePersistence m_persistence = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private List<Feature> m_features = [];

    public void Init(List<Feature> features) => m_features = features;

    public bool IsFeatureUnlocked(string key) => m_persistence.UnlockedFeatures.Contains(key);

    public bool CanShowOnScreen(string key) =>
        m_features.Find(feature => feature.Key == key) is { ShowInTemporalScreen: true };

    /// <summary>False for a feature whose opening brings the player nothing to see.</summary>
    public bool IsWorthShowing(Reward reward) =>
        reward is not FeatureUnlockReward unlock || CanShowOnScreen(unlock.FeatureKey);

    public void UnlockNewFeature(string key)
    {
        if (IsFeatureUnlocked(key))
            return;
        m_persistence.UnlockNewFeature(key);
        m_signalBus.Fire(new OnFeatureUnlockedSignal(key));
        Log.Info($"[FeatureManager] Unlocked feature '{key}'");
    }

    public void UnlockAllFeatures()
    {
        foreach (var key in FeatureKeys.All)
            UnlockNewFeature(key);
    }
}
