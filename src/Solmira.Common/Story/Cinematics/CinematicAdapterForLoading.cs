using Solmira.Engine.Storage;

namespace Solmira.Common.Story.Cinematics;

/// <summary>Plays the intro during start-up, until a load has ended with the player at the level that the settings name.</summary>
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

    private ActScreenCinematic? m_actScreenCinematic;

    public bool IsCinematicWatched() => Preferences.Current.GetInt(CINEMATIC_SAVE_KEY) == 1;

    public void SetCinematicAsWatched() => Preferences.Current.SetInt(CINEMATIC_SAVE_KEY, 1);

    public bool IsCinematicRunning() => m_actScreenCinematic.Exists();

    public bool Holds(ActScreenCinematic cinematic) => cinematic == m_actScreenCinematic;

    public void StartCinematic()
    {
        var template = m_intro ?? throw new InvalidOperationException("This scene has no intro.");
        m_actScreenCinematic = container.Instantiate<ActScreenCinematic>(template(), m_canvasRoot);
        m_actScreenCinematic.StartCinematic();
    }

    public void HideCinematic() => m_actScreenCinematic = null;

    public void OnLoadComplete()
    {
        if (FIRST_LEVEL >= settings.Get("General", "min_level_to_save", 3) && !IsCinematicWatched())
            SetCinematicAsWatched();
    }
}
