/*
 * Serves settings from the remote configuration's values. Init starts a chain of callbacks, from
 * dependency check to fetch to activation, and waits for the flag that the last one sets. Get and
 * Has then read the current values directly.
 */
using Solmira.Common.Platform.RemoteConfig;

namespace Solmira.Common.Core.Settings;

/// <summary>Settings from the remote configuration. It has one key space, so sections are labels only.</summary>
public sealed class FirebaseRemoteConfigDataSource(IRemoteConfig remoteConfig) : ISettingsDatasource
{
    /// <summary>The preference that holds how long the player may still use the debug tools.</summary>
    public const string PLAYER_DEBUGGER_KEY = "PlayerDebugger";

    /// <summary>
    /// Six hours in ticks, the interval passed to Fetch for players who are not testers; testers
    /// pass zero.
    /// </summary>
    private const long CUSTOM_FETCH_INTERVAL = 6 * TimeSpan.TicksPerHour;

    private bool m_isFirebaseInitialized;

    private static bool IsTester => BuildInfo.IsDebugBuild || FennickPlayerPrefs.GetFloat(PLAYER_DEBUGGER_KEY) > 0;

    public IEnumerator<Wait> Init()
    {
        remoteConfig.CheckDependencies(OnDependenciesChecked);
        yield return Wait.Until(() => m_isFirebaseInitialized);
    }

    /// <summary>
    /// Data handed in is ignored, since the values come from the remote side.
    /// </summary>
    public void Init(Dictionary<string, Dictionary<string, string>> data) { }

    /// <summary>
    /// A missing key gives "", so only Has can tell it from an empty value.
    /// </summary>
    public string Get(string section, string key) => remoteConfig.Values.GetValueOrDefault(key, "");

    public bool Has(string section, string key) => remoteConfig.Values.ContainsKey(key);

    private void OnDependenciesChecked(DependencyStatus status)
    {
        if (status == DependencyStatus.Available)
            remoteConfig.Fetch(IsTester ? TimeSpan.Zero : TimeSpan.FromTicks(CUSTOM_FETCH_INTERVAL), OnFetched);
        else
            Log.Error($"Could not resolve all Firebase dependencies: {status}");
    }

    /// <summary>
    /// A failed fetch is only logged: activation and the flag still follow, so it doesn't hold up
    /// loading.
    /// </summary>
    private void OnFetched(Exception? failure)
    {
        if (failure is not null)
            Log.Error(
                "Error At: FirebaseRemoteConfig.DefaultInstance.FetchAsync on FirebaseRemoteConfigDataSource: "
                    + $"{failure} / TaskStatus: {TaskStatus.Faulted}"
            );
        remoteConfig.Activate();
        m_isFirebaseInitialized = true;
    }
}
