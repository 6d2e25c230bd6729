namespace Solmira.Common.UI.Dialogs;

/// <summary>A screen with nothing behind it to go back to.</summary>
public interface IRootScreen;

/// <summary>Play that no save holds, such as a stage that is half won.</summary>
public interface IUnsavedPlay
{
    /// <summary>The key of the words that say what quitting now would lose; null while it would lose nothing.</summary>
    string? QuitWarning { get; }
}

/// <summary>Asks whether to leave the game when the back key has nothing left to close.</summary>
public sealed class QuitGameListener : Component
{
    private const string TIME_SCALER = nameof(QuitGameListener);

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly GenericScreenController.Factory m_controllerFactory = null!;

    [Inject]
    private readonly ILoadingManager m_loadingManager = null!;

    [Inject]
    private readonly TimeScaleService m_timeScale = null!;

    [Inject(Optional = true)]
    private readonly IUnsavedPlay? m_unsavedPlay = null;

    private GenericScreen Dialog => m_screenManager.GetScreen<GenericScreen>();

    protected override void OnStart()
    {
        Listen<OnEscapeButtonPressed>(OnEscape);
        Listen<OnScreenAfterHideSignal>(signal =>
        {
            if (signal.Screen is GenericScreen && m_timeScale.HasTimeScaler(TIME_SCALER))
                Resume();
        });
    }

    private void OnEscape()
    {
        // Under the loading screen the question would not be seen, and the first screen would then bury it.
        if (!m_loadingManager.IsLoaded || m_screenManager.GetLastScreen() is not (null or IRootScreen))
            return;
        var warning = m_unsavedPlay?.QuitWarning;
        var question = new GenericScreenData(
            Runtime.Current.RequestQuit,
            OnCancelCallback: () => { },
            "screen.generic.quit_game.title",
            warning ?? "screen.generic.quit_game.description"
        )
        {
            IsDangerous = true,
        };
        Dialog.Show(m_controllerFactory.Create(question));
        if (warning is not null)
            Pause();
    }

    // What is in flight freezes where it is, so the question goes in front of it all.
    private void Pause()
    {
        m_timeScale.SetTimeScaler(TIME_SCALER, 0);
        Dialog.Canvas.SortingLayer = SortingLayers.SYSTEM;
    }

    private void Resume()
    {
        m_timeScale.RemoveTimeScaler(TIME_SCALER);
        Dialog.Canvas.SortingLayer = SortingLayers.SCREENS;
    }
}
