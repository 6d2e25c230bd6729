using Solmira.Campaign.Lessons;
using Solmira.Common.Debugging;
using Solmira.Common.Modes;
using Solmira.Common.Services.Notifications;
using Solmira.Common.Startup.Views;
using Solmira.Common.Tutorial;
using Solmira.Game.Cheats;
using Solmira.Resort.Activities.Party;
using Solmira.Resort.Activities.Ruins;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Claimers;
using Solmira.Resort.Economy.Drops;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Generators;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Editing;
using Solmira.Resort.Events;
using Solmira.Resort.Friends.Account;
using Solmira.Resort.Friends.Messages;
using Solmira.Resort.Friends.Profile;
using Solmira.Resort.Friends.Statistics;
using Solmira.Resort.Guilds;
using Solmira.Resort.Guilds.Chat;
using Solmira.Resort.Guilds.Regattas;
using Solmira.Resort.Hud;
using Solmira.Resort.Hud.Notices;
using Solmira.Resort.Lessons;
using Solmira.Resort.Levels;
using Solmira.Resort.Loading;
using Solmira.Resort.Map;
using Solmira.Resort.Production;
using Solmira.Resort.Production.Factories;
using Solmira.Resort.Production.Workshops;
using Solmira.Resort.Quests;
using Solmira.Resort.Quests.Daily;
using Solmira.Resort.Quests.GoTo;
using Solmira.Resort.Quests.Hud;
using Solmira.Resort.Services.Campaigns;
using Solmira.Resort.Services.Help;
using Solmira.Resort.Services.Messaging;
using Solmira.Resort.Services.Quality;
using Solmira.Resort.Services.Reviews;
using Solmira.Resort.Shop.Ads;
using Solmira.Resort.Shop.Construction;
using Solmira.Resort.Shop.Construction.Screens;
using Solmira.Resort.Shop.DailyRewards;
using Solmira.Resort.Shop.Offers;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.Trade.Dealer;
using Solmira.Resort.Trade.Lanes;
using Solmira.Resort.Trade.Post;
using Solmira.Resort.Trade.Ships;
using Solmira.Resort.UI;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.CleanUp;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Game.Scenes;

/// <summary>The resort: the player's own, or one that they visit.</summary>
internal static class CityScene
{
    public static void Compose(Scene scene)
    {
        Art.Warm(ResortArt.Holds);
        Rigs.Warm(ResortArt.Holds);
        scene.AddInterface();
        scene.Install([
            .. Foundations(),
            .. Economy(),
            .. World(),
            .. ProductionAndTrade(),
            .. Activities(),
            .. Shops(),
            .. EventsAndQuests(),
            .. OtherPlayers(),
            .. Hud(),
            .. DeviceServices(),
        ]);
        scene.Container.Bind<ExplosionService>();
        scene.Container.Bind<ModeSwitch>();
        scene.Container.Bind<DialogService>();
        scene.Container.Bind<SelfTaught>();
        scene.Container.Bind<GameProgress.Factory>();
        scene.Container.BindComponent<ScheduledSaver>();
        scene.Add(TutorialDebug.Template());
        scene.Container.BindComponent<TutorialDebug>();
        scene.Container.Bind<PowerupDebugLog>();
        scene.Container.BindInstance(scene.AddCover()).WithId(FadeOutLoadingOperation.COVER);
    }

    private static IInstaller[] Foundations() =>
        [
            new LoadingModuleInstaller(),
            new LoadSceneServiceInstaller(),
            new PersistenceModuleInstaller(),
            new RewardModuleInstaller(),
            new DialogModuleInstaller(),
            new CinematicInstaller(),
            new ActInstaller(),
            new TutorialModuleInstaller(LessonsInstaller.Lessons()),
            new ResortLessonsInstaller(),
        ];

    private static IInstaller[] Economy() =>
        [
            new StorageModuleInstaller(),
            new StorageBuildingInstaller(),
            new ClaimersInstaller(),
            new LootBoxModuleInstaller(),
            new ItemDropInstaller(),
            new ItemGeneratorInstaller(),
            new RequirementModuleInstaller(),
            new FeatureManagerInstaller(),
            new SpeedUpModuleInstaller(),
            new MissingItemsInstaller(),
            new PlayerModuleInstaller(),
            new LevelUpModuleInstaller(),
            new ProfileAvatarModuleInstaller(),
        ];

    private static IInstaller[] World() =>
        [
            new IslandInstaller(),
            new WorldEditInstaller(),
            new CameraModuleInstaller(),
            new NeighborhoodInstaller(),
            new BuildingModuleInstaller(),
            new BuildingBehaviourServiceInstaller(),
            new BuildingPowerupInstaller(),
            new ActorModuleInstaller(),
            new FixableInstaller(),
        ];

    private static IInstaller[] ProductionAndTrade() =>
        [
            new FactoryModuleInstaller(),
            new FactoryScreenInstaller(),
            new WorkshopInstaller(),
            new TradeLanesInstaller(),
            new ActorDealModuleInstaller(),
            new CargoShipInstaller(),
            new DrugDealerInstaller(),
            new NotificationManagerInstaller(),
        ];

    private static IInstaller[] Activities() => [new PartyRoomModuleInstaller(), new RuinsInstaller()];

    private static IInstaller[] Shops() =>
        [
            new ShopItemModuleInstaller(),
            new ShopInstaller(),
            new AdsInstaller(),
            new IAPModuleInstaller(),
            new OffersInstaller(),
            new DailyRewardsInstaller(),
        ];

    private static IInstaller[] EventsAndQuests() =>
        [new EventsInstaller(), new QuestModuleInstaller(), new QuestInstaller(), new DailyTaskInstaller()];

    private static IInstaller[] OtherPlayers() =>
        [
            new ProfileInstaller(),
            new AccountInstaller(),
            new StatisticsInstaller(),
            new MessageInstaller(),
            new GuildModuleInstaller(),
            new RegattaInstaller(),
            new ChatModuleInstaller(),
        ];

    private static IInstaller[] Hud() =>
        [
            new WidgetsInstaller(),
            new HelperInstaller(),
            new NoticesInstaller(),
            new HUDQuestsInstaller(),
            new HUDsInstaller(),
        ];

    private static IInstaller[] DeviceServices() =>
        [
            new QualityInstaller(),
            new PushNotificationInstaller(),
            new FirebaseCloudMessageInstaller(),
            new AppReviewManagerInstaller(),
            new EngageInstaller(),
        ];

    private static CanvasGroup AddCover(this Scene scene)
    {
        var cover = LoadingScreen.Cover(out var driver, out var group);
        scene.Add(
            cover,
            driver.Node,
            ResortMusic.Template(),
            new Node(nameof(ScheduledSaver)).With(new ScheduledSaver { LoadingDriver = driver })
        );
        return group;
    }
}
