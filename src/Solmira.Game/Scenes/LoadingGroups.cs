using System.Reflection;
using Corvane.Models;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Common.Accounts;
using Solmira.Common.Services.Analytics;
using Solmira.Common.Services.HelpDesk;
using Solmira.Common.Services.Logging;
using Solmira.Common.Startup.Content;
using Solmira.Common.Startup.Steps;
using Solmira.Common.Tutorial;
using Solmira.Resort.Activities.Party;
using Solmira.Resort.Activities.Ruins;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Buildings.Storages;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Drops;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Generators;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Events;
using Solmira.Resort.Friends;
using Solmira.Resort.Friends.Account;
using Solmira.Resort.Guilds.Regattas;
using Solmira.Resort.Levels;
using Solmira.Resort.Loading;
using Solmira.Resort.Map;
using Solmira.Resort.Production;
using Solmira.Resort.Quests;
using Solmira.Resort.Services.Help;
using Solmira.Resort.Shop.Ads;
using Solmira.Resort.Shop.Construction;
using Solmira.Resort.Shop.DailyRewards;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.Trade.Dealer;
using Solmira.Resort.Trade.Lanes;
using Solmira.Resort.Trade.Post;
using Solmira.Resort.Trade.Ships;
using Solmira.Resort.World.CleanUp;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Game.Scenes;

/// <summary>What each scene does before it can be played, in order. A step may rely on all steps above it.</summary>
internal static class LoadingGroups
{
    private static Type[] Loading =>
        [
            typeof(LoadingStartLoadingOperation),
            typeof(LogSaverLoadingOperation),
            typeof(SettingsLoadingOperation),
            typeof(GameAnalyticsLoadingOperation),
            typeof(CorvaneLoadingOperation),
            typeof(CorvaneMaintenanceLoadingOperation),
            typeof(CheckForUpgradeRequiredLoadingOperation),
            typeof(GetCorvaneTimeLoadingOperation),
            typeof(CorvaneAttribConfigLoadingOperation),
            typeof(ServerLoginLoadingOperation),
            typeof(CheckClearCacheLoadingOperation),
            typeof(CheckDebugEnabledLoadingOperation),
            typeof(DeleteLocalCacheLoadingOperation),
            typeof(SocialAuthenticationLoadingOperation),
            typeof(HelpshiftLoadingOperation),
            typeof(GetABGroupsLoadingOperation),
            typeof(DownloadGameDataLoadingOperation),
            typeof(DownloadI18NLoadingOperation),
            typeof(LoadI18NLoadingOperation),
            typeof(AdvertiseLoadingOperation),
            typeof(CinematicLoadingOperation),
            typeof(WaitForCinematicEndLoadingOperation),
            typeof(LoadGameSceneLoadingOperation),
        ];

    private static Type[] Battle =>
        [
            typeof(BattleModuleLoadingOperation),
            typeof(DialogsLoadingOperation),
            typeof(ItemsLoadingOperation),
            typeof(PersistenceLoadingOperation),
            typeof(TutorialLoadingOperation),
            typeof(DispatchLoadCompleteLoadingOperation),
        ];

    /// <summary>The steps of the own city and of a visited one; each says in which of the two groups it runs.</summary>
    private static Type[] City =>
        [
            typeof(LoadI18NLoadingOperation),
            typeof(DialogsLoadingOperation),
            typeof(HelpersLoadingOperation),
            typeof(ItemsLoadingOperation),
            typeof(PersistenceLoadingOperation),
            typeof(FriendModePersistenceLoadingOperation),
            typeof(MigratePersistenceLoadingOperation),
            typeof(BuildingsLoadingOperation),
            typeof(BuildingPowerupLoadingOperation),
            typeof(FeaturesLoadingOperation),
            typeof(ActorsLoadingOperation),
            typeof(NeighborhoodLoadingOperation),
            typeof(StorageLoadingOperation),
            typeof(ShopItemLoadingOperation),
            typeof(LootBoxLoadingOperation),
            typeof(ProfileAvatarLoadingOperation),
            typeof(SpeedUpLoadingOperation),
            typeof(ItemGeneratorLoadingOperation),
            typeof(FactoryLoadingOperation),
            typeof(ScenePersistenceLoadingOperation),
            typeof(FriendModeScenePersistenceLoadingOperation),
            typeof(RefreshTilesLoadingOperation),
            typeof(SortAllTilemapsLoadingOperation),
            typeof(LevelUpLoadingOperation),
            typeof(ItemDropLoadingOperation),
            typeof(FixableLoadingOperation),
            typeof(GarageDealLoadingOperation),
            typeof(EventsLoadingOperation),
            typeof(TradeLanesLoadingOperation),
            typeof(SinkAlgorithmParamsLoadingOperation),
            typeof(CargoShipDealOverrideLoadingOperation),
            typeof(TradeDealsLoadingOperation),
            typeof(DrugDealerLoadingOperation),
            typeof(PartyRoomLoadingOperation),
            typeof(RuinsLoadingOperation),
            typeof(QuestsLoadingOperation),
            typeof(RegattaLoadingOperation),
            typeof(DailyRewardsLoadingOperation),
            typeof(RewardedAdsLoadingOperation),
            typeof(IAPLoadingOperation),
            typeof(SocialLoginRewardsLoadingOperation),
            typeof(VersionRewardsLoadingOperation),
            typeof(LoadFriendInfoLoadingOperation),
            typeof(FriendLikeRewardsLoadingOperation),
            typeof(TutorialLoadingOperation),
            typeof(FadeOutLoadingOperation),
            typeof(DispatchLoadCompleteLoadingOperation),
            typeof(DispatchFriendLoadCompleteLoadingOperation),
            typeof(LoadingCompleteLoadingOperation),
        ];

    public static LoadingSettings Settings(GameOptions options) =>
        new(
            [
                new("cdn", options.AddressOf(HostPaths.CDN)),
                // The version match supplies "content_bucket"; a value here would be expanded for good.
                new("game_data_end_point", "%cdn%/%content_bucket%/game_data.zip"),
                new("i18n_end_point", "%cdn%/%content_bucket%/localization.zip"),
                new("cache_folder", "content/{0}"),
                new("game_data_cache", "game_data"),
                new("i18n_cache", "localization"),
                new("settings_cache", "settings.json"),
            ],
            new(GroupNames.LOADING, Loading),
            new(GroupNames.BATTLE, Battle),
            new(GroupNames.GAME, CityStepsOf(GroupNames.GAME)),
            new(GroupNames.FRIEND_LOAD, CityStepsOf(GroupNames.FRIEND_LOAD))
        );

    private static Type[] CityStepsOf(string group) =>
        Array.FindAll(City, step => step.GetCustomAttribute<LoadingGroupAttribute>()!.Names.Contains(group));
}
