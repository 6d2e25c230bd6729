using Solmira.Resort.Buildings.Views;
using Solmira.Resort.World.Editing;
using static Solmira.Resort.Buildings.Attractions.AAttractionAnimationController;

namespace Solmira.Resort.Buildings.Attractions;

/// <summary>Runs an attraction by turns: a pause, then a ride. None begins before it is opened, or during editing.</summary>
internal sealed class AttractionTimetable(List<AAttractionAnimationController> controllers) : Component
{
    [Inject]
    private readonly WorldManager m_worldManager = null!;

    private bool IsOpen => Node.FindInParents<BuildingView>()?.Building is { Level: >= 1 } && !m_worldManager.IsInEditMode;

    protected override void OnEnable() => StartRoutine(Run());

    private IEnumerator<Wait> Run()
    {
        while (true)
        {
            yield return Wait.Seconds(Rng.Range(3f, 8f));
            if (!IsOpen)
                continue;
            controllers.ForEach(static controller => controller.SetState(true, WORKING_ANIMATION_KEY));
            yield return Wait.Seconds(Rng.Range(18f, 30f));
            controllers.ForEach(static controller => controller.SetState(false, IDLE_ANIMATION_KEY));
        }
    }
}
