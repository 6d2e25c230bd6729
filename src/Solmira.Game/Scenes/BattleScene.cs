using Solmira.Campaign.Battle;
using Solmira.Campaign.Battle.Analytics;
using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Feedback;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Interstitials;
using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Modifiers;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.Battle.Spells;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Battle.Views;
using Solmira.Campaign.BattleMeta.Campaign;
using Solmira.Campaign.BattleMeta.Hud;
using Solmira.Campaign.BattleMeta.Music;
using Solmira.Campaign.Lessons;
using Solmira.Common.Modes;
using Solmira.Common.Services.Notifications;
using Solmira.Common.Startup.Steps;
using Solmira.Common.Startup.Views;
using Solmira.Common.Tutorial;
using Solmira.Common.UI.Raycasting;
using Solmira.Resort.Lessons;
using Solmira.Resort.Loading;

namespace Solmira.Game.Scenes;

/// <summary>The battle mode: the campaign map, its screens and the fights.</summary>
internal static class BattleScene
{
    public static void Compose(Scene scene)
    {
        var battleScreen = BattleScreen.Template(
            BattleShopCharacterHUD.Template(),
            PlayerSkillUIController.Template(),
            GenericFooterTextView.Template()
        );

        scene.AddInterface();
        scene.Container.Bind<SceneTimeScalers>().Eager();
        scene.Install(
            new LoadingModuleInstaller(),
            new LoadSceneServiceInstaller(),
            new PersistenceModuleInstaller(),
            new RewardModuleInstaller(),
            new AutoChessInstaller(),
            new DialogModuleInstaller(),
            new CinematicInstaller(),
            new ActInstaller(),
            new RoundInstaller(battleScreen),
            new BattleDataInstaller(),
            new BattleUnitsInstaller(),
            new BattleGridMonoInstaller(),
            new ViewsInstaller(),
            new ModifiersInstaller(),
            new ManaInstaller(),
            new BattleShopInstaller(),
            new SelectionInstaller(),
            new PlayerSkillsInstaller(),
            new BattleFeedbacksInstaller(),
            new BattleHUDInstaller(),
            new InterstitialInstaller(),
            new DeckInstaller(),
            new CampaignInstaller(),
            new TutorialModuleInstaller(ResortLessonsInstaller.Lessons()),
            new LessonsInstaller(),
            new StoryEpisodesInstaller(),
            new PushNotificationInstaller()
        );
        scene.Container.Bind<BattleSceneAnalyticsListener>().Eager();
        scene.Container.Bind<MatchReporter>().Eager();
        scene.Container.Bind<ModeSwitch>();
        scene.Container.Bind<NoResortNotice>();
        scene.Container.BindComponent<ScheduledSaver>();
        scene.Add(
            MainCamera(),
            ArenaView.Template(),
            BattleGridService.Template(),
            BattleBehaviour.Template(),
            RoundInstaller.Template(),
            AudioController.Template(),
            Kit.Canvas(SortingLayers.HUD, 0, battleScreen).Named("BattleCanvas"),
            HudManager.Template(),
            LoadingScreen.Template(useGameGroup: true, out var loadingDriver),
            new Node(nameof(ScheduledSaver)).With(new ScheduledSaver { LoadingDriver = loadingDriver }),
            new Node(nameof(ResortArtWarmer)).With(new ResortArtWarmer())
        );
    }

    private static Node MainCamera() =>
        new Node("MainCamera").With(
            new Camera { Fit = BattleSpace.View, Background = Theme.Ink },
            new FennickPhysics2DRaycaster()
        );
}
