using Solmira.Common.Services.Analytics;
using Solmira.Common.Startup.Views;
using Solmira.Common.UI.Dialogs;
using Solmira.Common.UI.Raycasting;

namespace Solmira.Game.Scenes;

/// <summary>Start-up: connects, logs in, downloads the content and goes on to the battle scene.</summary>
internal static class LoadingScene
{
    public static void Compose(Scene scene)
    {
        var screen = LoadingScreen.Template(useGameGroup: false, out _);
        scene.Install(
            new RaycastInstaller(),
            new LoadingModuleInstaller(),
            new LoadSceneServiceInstaller(),
            new CinematicInstaller(),
            new LoadingSceneInstaller(screen)
        );
        scene.Container.Bind<LoadSceneAnalyticsListener>().Eager();
        scene.Add(
            new Node("Camera").With(new Camera { Background = Theme.Ink }),
            new Node(nameof(IDFARequester)).With(new IDFARequester()),
            screen,
            GenericScreenNonUI.Template()
        );
    }
}

/// <summary>The intro, and the loading screen's canvas for it to play on.</summary>
internal sealed class LoadingSceneInstaller(Node canvasRoot) : ModuleInstaller<LoadingSceneInstaller>
{
    protected override void InstallBindings(Container container)
    {
        container.BindInstance(canvasRoot).WithId(ScreenModuleInstaller.CANVAS_ROOT);
        container
            .BindInstance<Func<Node>>(() =>
                ActScreenCinematic.Template(Screenplay.Read(CinematicAdapterForLoading.INTRO))
            )
            .WithId(CinematicAdapterForLoading.INTRO);
    }
}
