using Corvane.SDK;
using Solmira.Game.Scenes;
using Solmira.Game.Startup.Steps;

namespace Solmira.Game;

/// <summary>What a host tells the game beyond the engine's own services.</summary>
/// <param name="ServerUrl">The address of the backend, which also serves the content and the remote settings.</param>
public sealed record GameOptions(Uri ServerUrl)
{
    /// <summary>The server's address followed by a path that begins with a slash.</summary>
    public string AddressOf(string path) => ServerUrl.AbsoluteUri.TrimEnd('/') + path;
}

/// <summary>The game's entry point, shared by every host.</summary>
public static class SolmiraGame
{
    /// <summary>Does, on any thread, the reflection that would otherwise delay loading and the first showing of each screen.</summary>
    public static void Warm()
    {
        JsonConvertSettingsProvider.Warm();
        Container.Warm(
            typeof(SolmiraGame).Assembly.GetTypes().Where(type => type is { IsClass: true, IsNested: false })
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
        runtime.Scenes.LoadFailed += LoadGameSceneLoadingOperation.ComeBack;
        runtime.Scenes.Load(firstScene);
    }
}
