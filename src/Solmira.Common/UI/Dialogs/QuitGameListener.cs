namespace Solmira.Common.UI.Dialogs;

/// <summary>A screen with nothing behind it to go back to.</summary>
public interface IRootScreen;

/// <summary>Play that no save holds, such as a stage that is half won.</summary>
public interface IUnsavedPlay
{
    /// <summary>Whether the back key pauses it, which leaves nothing to ask.</summary>
    bool HasPause { get; }

    /// <summary>The key of the words that say what quitting now would lose; null while it would lose nothing.</summary>
    string? QuitWarning { get; }
}

/// <summary>Knows a place to go back to, such as one's own resort from another's.</summary>
public interface IWayBack
{
    /// <returns>False where there is none, or no leaving now.</returns>
    bool TryGoBack();
}

/// <summary>Goes back, or asks whether to leave the game, when the back key has nothing left to close.</summary>
public sealed class QuitGameListener : Component
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly GenericScreenController.Factory m_controllerFactory = null!;

    [Inject]
    private readonly ILoadingManager m_loadingManager = null!;

    [Inject(Optional = true)]
    private readonly IUnsavedPlay? m_unsavedPlay = null;

    [Inject(Optional = true)]
    private readonly IWayBack? m_wayBack = null;

    protected override void OnStart() => Listen<OnEscapeButtonPressed>(OnEscape);

    private void OnEscape()
    {
        // Under the loading screen the question would not be seen, and the first screen would then bury it.
        if (!m_loadingManager.IsLoaded || m_screenManager.GetLastScreen() is not (null or IRootScreen))
            return;
        if (m_unsavedPlay is { HasPause: true } || m_wayBack?.TryGoBack() == true)
            return;
        var question = new GenericScreenData(
            Runtime.Current.RequestQuit,
            OnCancelCallback: () => { },
            "screen.generic.quit_game.title",
            m_unsavedPlay?.QuitWarning ?? "screen.generic.quit_game.description"
        )
        {
            IsDangerous = true,
        };
        m_screenManager.GetScreen<GenericScreen>().Show(m_controllerFactory.Create(question));
    }
}
