/*
 * Runs the intro over the loading screen and remembers in the preferences whether it still has to
 * be shown. One loading operation starts it unless the flag is set, and another polls
 * IsCinematicRunning until it has gone. Seeing the intro does not set the flag; reaching the
 * configured level does, so a player below that level gets the intro again at the next start-up.
 */
using Solmira.Engine.Storage;

namespace Solmira.Common.Story.Cinematics;

/// <summary>Plays the intro during start-up, until the player has reached the level that the settings name.</summary>
internal sealed class CinematicAdapterForLoading(Container container, IOstrelSettings settings) : IOnLoadComplete
{
    public const string INTRO = "intro_cinematic";

    private const string CINEMATIC_SAVE_KEY = "cinematic_was_watched";

    /// <summary>The battle mode gives no experience, so there everyone counts as this.</summary>
    private const int FIRST_LEVEL = 1;

    [Inject(INTRO, Optional = true)]
    private readonly Func<Node>? m_intro = null;

    [Inject(ScreenModuleInstaller.CANVAS_ROOT, Optional = true)]
    private readonly Node? m_canvasRoot = null;

    [Inject(Optional = true)]
    private readonly IPlayerLevel? m_player = null;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    private ActScreenCinematic? m_actScreenCinematic;
    /// <summary>
    /// Read from the settings in OnLoadComplete, which must run before OnPlayerLevelUp can compare
    /// with it.
    /// </summary>
    private int m_minLevelToSave;

    public bool IsCinematicWatched() => Preferences.Current.GetInt(CINEMATIC_SAVE_KEY) == 1;

    public void SetCinematicAsWatched() => Preferences.Current.SetInt(CINEMATIC_SAVE_KEY, 1);

    public bool IsCinematicRunning() => m_actScreenCinematic.Exists();

    /// <summary>
    /// Lets a cinematic find out whether it runs over the loading screen or inside the act screen.
    /// </summary>
    public bool Holds(ActScreenCinematic cinematic) => cinematic == m_actScreenCinematic;

    public void StartCinematic()
    {
        // The intro is an optional injection, so its absence shows only here, when a start is
        // asked for.
        var template = m_intro ?? throw new InvalidOperationException("This scene has no intro.");
        // The field is set before the cinematic starts, because one without clips hides itself at
        // once and must already be recognised by Holds.
        m_actScreenCinematic = container.Instantiate<ActScreenCinematic>(template(), m_canvasRoot);
        m_actScreenCinematic.StartCinematic();
    }

    /// <summary>
    /// Only forgets the cinematic; the caller destroys the node.
    /// </summary>
    public void HideCinematic() => m_actScreenCinematic = null;

    public void OnLoadComplete()
    {
        m_minLevelToSave = settings.Get("General", "min_level_to_save", 3);
        // Removing the handler first keeps a single subscription when loading completes more than
        // once.
        m_signalBus.Unsubscribe<OnPlayerLevelUpSignal>(OnPlayerLevelUp);
        // With a minimum of 3, levels 1 and 2 wait for the signal, while level 3 and above set the
        // flag now.
        if ((m_player?.CurrentPlayerLevel ?? FIRST_LEVEL) < m_minLevelToSave)
            m_signalBus.Subscribe<OnPlayerLevelUpSignal>(OnPlayerLevelUp);
        else if (!IsCinematicWatched())
            SetCinematicAsWatched();
    }

    private void OnPlayerLevelUp(OnPlayerLevelUpSignal signal)
    {
        // Signals for other levels keep the subscription; only the one for exactly the minimum
        // level sets the flag and ends it.
        if (signal.Level != m_minLevelToSave)
            return;
        SetCinematicAsWatched();
        m_signalBus.Unsubscribe<OnPlayerLevelUpSignal>(OnPlayerLevelUp);
    }
}
