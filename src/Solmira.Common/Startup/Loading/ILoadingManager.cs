namespace Solmira.Common.Startup.Loading;

/// <summary>Runs a scene's loading group.</summary>
public interface ILoadingManager
{
    bool IsLoading { get; }

    /// <summary>True from the moment that a group has finished with success.</summary>
    bool IsLoaded { get; }

    /// <summary>Starts those steps of a group that have not yet succeeded in this scene.</summary>
    /// <exception cref="InvalidOperationException">A group is running, or has succeeded already.</exception>
    ILoadingOperationGroup Load(string group);
}

/// <summary>A loading group has ended, well or not.</summary>
public sealed class OnEndLoadingSignal;
