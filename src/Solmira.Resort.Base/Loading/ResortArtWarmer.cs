using Solmira.Common.Tutorial;

namespace Solmira.Resort.Loading;

/// <summary>Prepares the resort's art, and how its tables are read, while the player is elsewhere.</summary>
internal sealed class ResortArtWarmer : Component, IOnLoadComplete
{
    // The scene's own art comes first.
    private const double DELAY = 0.5;
    private const int PICTURES_A_FRAME = 40;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    public void OnLoadComplete() => StartRoutine(Warm());

    private IEnumerator<Wait> Warm()
    {
        yield return Wait.RealSeconds(DELAY);

        // During a lesson the player cannot leave anyway.
        yield return Wait.Until(() => !m_tutorialManager.HasActiveTutorial);
        _ = Task.Run(JsonConvertSettingsProvider.WarmTables);
        Rigs.Warm(ResortArt.Holds);
        foreach (var keys in Art.Keys.Where(ResortArt.Holds).Chunk(PICTURES_A_FRAME).Select(keys => keys.ToHashSet()))
        {
            Art.Warm(keys.Contains);
            foreach (var key in keys)
                AnimatedSprite.WarmForLater(Art.Get(key));
            yield return Wait.Frame;
        }
    }
}
