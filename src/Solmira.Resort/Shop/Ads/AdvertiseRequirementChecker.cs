using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Shop.Ads;

/// <summary>A price that is paid by watching an ad to its end.</summary>
internal sealed class AdvertiseRequirementChecker(
    AdvertiseRequirement requirement,
    IAdvertiseManager ads,
    RewardedAdsService rewardedAds
) : RequirementChecker<AdvertiseRequirement>(requirement)
{
    public override bool CanConsume() => ads.CanShowAdPlacement(Requirement.PlacementName);

    public override void Consume(Action? callback) =>
        ads.ShowAd(Requirement.PlacementName, () => callback?.Invoke(), OnAdFailed);

    private void OnAdFailed(AdError error) => rewardedAds.OnAdIsNotAvailable();
}
