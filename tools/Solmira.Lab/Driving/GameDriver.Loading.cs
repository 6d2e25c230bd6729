using Solmira.Common.Startup.Views;

namespace Solmira.Lab.Driving;

public sealed partial class GameDriver
{
    /// <summary>The whole picture of a cinematic, which stays for as long as there are clips.</summary>
    private const string NEXT_CLIP = "NextClip";

    /// <summary>What a new player must press on the way to the battle scene.</summary>
    private static readonly string[] s_onward = ["Accept", NEXT_CLIP];

    /// <summary>Whether the battle scene has loaded and its cover has gone.</summary>
    public bool IsLoaded =>
        Runtime.Scenes.Active.Name == SceneNames.BATTLE
        && Resolve<ILoadingManager>().IsLoaded
        && Runtime.Scenes.Find<LoadingScreen>() is null;

    /// <summary>The game of a player who has had the lessons but has won nothing yet, played to the map.</summary>
    public static GameDriver Loaded(LaunchOptions? options = null) => Loaded(new GameDriver(options));

    private static GameDriver Loaded(GameDriver game)
    {
        try
        {
            game.Load();
            return game;
        }
        catch
        {
            game.Dispose();
            throw;
        }
    }

    /// <summary>Plays from a start or a restart until <see cref="IsLoaded"/>, through whatever asks for a tap on the way.</summary>
    public void Load() => PlayOnUntil(() => IsLoaded);

    /// <summary>Like <see cref="Load"/>, but only as far as a condition.</summary>
    public void PlayOnUntil(Func<bool> hasArrived)
    {
        while (true)
        {
            Until(() => hasArrived() || Onward() is not null);
            if (hasArrived())
                return;
            var button = Onward()!;
            Tap(button);
            Until(() => hasArrived() || button == NEXT_CLIP || Onward() != button);
        }
    }

    private string? Onward() =>
        Runtime.Scenes.Active.Name == SceneNames.BATTLE
            ? null
            : Array.Find(s_onward, name => Runtime.Scenes.FindByName(name) is not null);
}
