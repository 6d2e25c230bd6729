using Solmira.Common.Platform.Ads;

namespace Solmira.Resort.Shop.Ads;

/// <summary>Why an ad network could not play an ad.</summary>
internal sealed record AdError(int Code, string Description)
{
    public const int INTERNET_FAIL_ERROR_CODE = 520;
}

/// <summary>The one road to rewarded ads. A placement is the name of a spot in the game that offers one.</summary>
internal interface IAdvertiseManager
{
    /// <summary>Whether the network has a video ready, for whatever placement.</summary>
    bool IsRewardedVideoAvailable { get; }

    bool CanShowAdPlacement(string placementName);

    /// <summary>When the ad has ended, one of the two callbacks runs.</summary>
    void ShowAd(string placementId, Action onAdSuccess, Action<AdError> onAdFailed);

    /// <summary>Whether the remote settings leave a placement switched on.</summary>
    bool IsAdActiveFromFirebase(string placementName);
}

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
