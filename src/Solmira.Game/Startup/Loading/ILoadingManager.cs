namespace Solmira.Game.Startup.Loading;

/// <summary>Runs a scene's loading group.</summary>
public interface ILoadingManager
{
    bool IsLoading { get; }

    /// <summary>True from the moment that a group has finished with success.</summary>
    bool IsLoaded { get; }
}
