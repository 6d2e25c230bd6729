using Solmira.Common.Platform.Ads;
using Solmira.Resort.Economy.Payments;

namespace Solmira.Resort.Shop.Ads;

/// <summary>The game is connected to no ad network, so it never has an ad to show.</summary>
internal sealed class AdvertiseManager(IOstrelSettings settings, IAdNetwork network) : IAdvertiseManager
{
    private readonly Dictionary<string, bool> m_switches = [];

    public bool IsInitialized { get; set; }

    /// <summary>For testers: no video is ready, whatever the network says.</summary>
    public bool ForceAdFail { get; set; }
    public bool IsRewardedVideoAvailable => !ForceAdFail && network.IsRewardedVideoAvailable;

    public void Init() { }

    public void OnPause(bool pause) => network.OnApplicationPause(pause);

    public bool CanShowAdPlacement(string placementName) => false;

    public void ShowAd(string placementId, Action onAdSuccess, Action<AdError> onAdFailed) { }

    public bool IsAdActiveFromFirebase(string placementName)
    {
        if (!m_switches.TryGetValue(placementName, out var isOn))
            m_switches[placementName] = isOn = settings.Get("ADs", $"placement_enabled_{placementName}", true);
        return isOn;
    }
}
