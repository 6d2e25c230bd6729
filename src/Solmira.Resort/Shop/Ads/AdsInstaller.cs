using Solmira.Common.Platform.Ads;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Loading;

namespace Solmira.Resort.Shop.Ads;

/// <summary>The road to the ad network, which lasts as long as the game runs.</summary>
internal sealed class AdsModuleInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<LocalAdNetwork>();
        container.Bind<AdvertiseManager>();
    }
}

internal sealed class AdsInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        WorldADAssets.Register(AssetCatalogue.Current);
        container.Bind<RewardedAdsService>();
        container.Bind<AdvertiseScheduler>();
        container.Bind<WorldADManager>();
        container.Bind<RequirementCheckerFactory<AdvertiseRequirement, AdvertiseRequirementChecker>>();
        container.BindScreen<WorldADScreen>(WorldADScreen.Template);
    }
}

[LoadingGroup(GroupNames.LOADING)]
internal sealed class AdvertiseLoadingOperation(AdvertiseManager manager) : SimpleLoadingOperation
{
    public override float Progress => 0;
    public override string DisplayMessage => "Initializing services";
    public override string FailTitle => "Failed to initialize advertising file";
    public override string FailDescription => "There was an error initializing advertising." + TRY_AGAIN;

    protected override void Start(LoadingArguments args)
    {
        if (!manager.IsInitialized)
            manager.Init();
        Succeed();
    }
}

[LoadingGroup(GroupNames.GAME)]
internal sealed class RewardedAdsLoadingOperation(RewardedAdsService service) : TableLoadingOperation
{
    public override string FailTitle => "Failed to load Rewarded ADS file";
    public override string FailDescription => "There was an error getting Rewarded ADS File." + TRY_AGAIN;

    protected override void LoadTables() => service.OnLoadComplete(TableOrEmpty<AdsRewardsData>("adsrewards"));
}
