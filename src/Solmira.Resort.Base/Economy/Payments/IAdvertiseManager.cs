namespace Solmira.Resort.Economy.Payments;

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
