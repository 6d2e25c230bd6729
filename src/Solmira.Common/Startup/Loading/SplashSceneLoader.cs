namespace Solmira.Common.Startup.Loading;

/// <summary>Leads from the splash scene to the start-up scene, once the player has consented.</summary>
public sealed class SplashSceneLoader : Component
{
    /// <summary>How long the logo stays once the player has consented.</summary>
    public const float LOGO_SECONDS = 0.5f;

    public void LoadLoadingScene() =>
        StartRoutine(Coroutiner.DoWaitForSeconds(() => Runtime.Current.Scenes.Load(SceneNames.LOADING), LOGO_SECONDS));
}
