using Solmira.Game.Services.Analytics;
using Solmira.Game.Startup.Views;
using Solmira.Game.UI.Raycasting;

namespace Solmira.Game.Scenes;

/// <summary>The battle mode: the campaign map, its screens and the fights.</summary>
internal static class BattleScene
{
    public static void Compose(Scene scene)
    {
        scene.AddInterface();
        scene.Install(
            new LoadingModuleInstaller(),
            new LoadSceneServiceInstaller(),
            new PersistenceModuleInstaller(),
            new RewardModuleInstaller(),
            new BattleProgressInstaller()
        );
        scene.Container.Bind<BattleSceneAnalyticsListener>().Eager();
        scene.Container.BindComponent<ScheduledSaver>();
        scene.Add(
            MainCamera(),
            LoadingScreen.Template(useGameGroup: true, out var loadingDriver),
            new Node(nameof(ScheduledSaver)).With(new ScheduledSaver { LoadingDriver = loadingDriver })
        );
    }

    private static Node MainCamera() =>
        new Node("MainCamera").With(
            new Camera { Fit = new Vector2(19.2f, 10.8f), Background = Theme.Ink },
            new FennickPhysics2DRaycaster()
        );
}
