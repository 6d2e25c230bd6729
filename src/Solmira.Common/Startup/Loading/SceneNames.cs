namespace Solmira.Common.Startup.Loading;

public static class SceneNames
{
    public const string SPLASH = "Splash";
    public const string LOADING = "Loading";
    public const string BATTLE = "SampleGame";
    public const string CITY = "Game";
}
