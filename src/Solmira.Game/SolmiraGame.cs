using Corvane.SDK;
using Solmira.Common.Startup.Steps;
using Solmira.Game.Scenes;

namespace Solmira.Game;

/// <summary>The game's entry point, shared by every host.</summary>
public static class SolmiraGame
{
    /// <summary>Does, on any thread, the reflection that would otherwise delay loading and the first showing of each screen.</summary>
    public static void Warm()
    {
        JsonConvertSettingsProvider.Warm();
        Container.Warm(
            GameAssemblies.Types.Where(type => type is { IsClass: true, IsAbstract: false, IsNested: false })
        );
    }

    /// <summary>Builds the project-wide services and asks for a scene, which loads in the first frame.</summary>
    public static void Start(Runtime runtime, GameOptions options, string firstScene = SceneNames.SPLASH)
    {
        runtime.MakeCurrent();
        runtime.Get<Renderer>().SortingLayers = SortingLayers.BackToFront;
        CorvaneSDK.CorvaneSDKSettings = CorvaneSDKSettings.For(options.ServerUrl);
        runtime.Scenes.BuildProject(project => ProjectScene.Compose(project, options));
        runtime.Scenes.Register(SceneNames.SPLASH, SplashScene.Compose);
        runtime.Scenes.Register(SceneNames.LOADING, LoadingScene.Compose);
        runtime.Scenes.Register(SceneNames.BATTLE, BattleScene.Compose);
        runtime.Scenes.Register(SceneNames.CITY, CityScene.Compose);
        runtime.Scenes.LoadFailed += LoadGameSceneLoadingOperation.ComeBack;
        runtime.Scenes.Load(firstScene);
    }
}
