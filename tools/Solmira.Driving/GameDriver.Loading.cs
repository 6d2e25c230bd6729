using Solmira.Common.Startup.Views;

namespace Solmira.Driving;

public sealed partial class GameDriver
{
    /// <summary>The whole picture of a cinematic, which stays for as long as there are clips.</summary>
    private const string NEXT_CLIP = "NextClip";

    /// <summary>What a new player must press on the way through the start-up.</summary>
    private static readonly string[] s_onward = ["Accept", NEXT_CLIP];

    /// <summary>Whether a scene past the start-up, of either mode, has loaded and its cover has gone.</summary>
    public bool IsLoaded => HasSceneLoaded && Runtime.Scenes.FindByName(nameof(LoadingScreen)) is null;

    /// <summary>Whether the battle scene <see cref="IsLoaded"/>, so that its services can be asked for.</summary>
    public bool IsInBattleMode => Runtime.Scenes.Active.Name == SceneNames.BATTLE && IsLoaded;

    internal bool HasSceneLoaded =>
        !IsStartingUp && Runtime.Scenes.Active.Container.TryResolve<ILoadingManager>() is { IsLoaded: true };

    private bool IsStartingUp => Runtime.Scenes.Active.Name is SceneNames.SPLASH or SceneNames.LOADING;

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
        IsStartingUp ? Array.Find(s_onward, name => Runtime.Scenes.FindByName(name) is not null) : null;
}
