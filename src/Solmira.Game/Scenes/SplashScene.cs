namespace Solmira.Game.Scenes;

/// <summary>The first scene of a run.</summary>
internal static class SplashScene
{
    public static void Compose(Scene scene) => Runtime.Current.Scenes.Load(SceneNames.LOADING);
}
