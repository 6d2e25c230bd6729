namespace Solmira.Resort.Economy.Payments;

internal enum RewardedAdsAction
{
    ON_AD_FAILED,
    ON_AD_SUCCESS,
}

/// <summary>What every ad button does around its ad: it says that there is none, that it failed, or that it is over.</summary>
internal interface IRewardedAds
{
    void OpenGenericErrorADScreen(AdError? error, string placement);

    void OnAdFinished(string placement, RewardedAdsAction action);

    /// <summary>What every caller does when its ad could not be played.</summary>
    void OnAdFailed(AdError error, string placement);
}
