namespace Solmira.Resort.Shop.Ads;

internal sealed class AdsInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<AdvertiseManager>();
        container.Bind<RewardedAdsService>();
    }
}
