using Solmira.Resort.Buildings.Views;
using Solmira.Resort.World;
using static Solmira.Resort.Buildings.Attractions.AAttractionAnimationController;

namespace Solmira.Resort.Buildings.Attractions;

/// <summary>Runs an attraction by turns: a pause, then a ride. None begins before it is opened, or during editing.</summary>
internal sealed class AttractionTimetable(List<AAttractionAnimationController> controllers) : Component
{
    [Inject]
    private readonly IEditMode m_editMode = null!;

    private bool m_isRiding;

    private bool IsOpen => Node.FindInParents<BuildingView>()?.Building is { Level: >= 1 } && !m_editMode.IsInEditMode;

    protected override void OnEnable()
    {
        // It may have been hidden in the middle of a ride.
        if (m_isRiding)
            SetRiding(false);
        StartRoutine(Run());
    }

    private IEnumerator<Wait> Run()
    {
        while (true)
        {
            yield return Wait.Seconds(Rng.Range(3f, 8f));
            if (!IsOpen)
                continue;
            SetRiding(true);
            yield return Wait.Seconds(Rng.Range(18f, 30f));
            SetRiding(false);
        }
    }

    private void SetRiding(bool isRiding)
    {
        m_isRiding = isRiding;
        foreach (var controller in controllers)
            controller.SetState(isRiding, isRiding ? WORKING_ANIMATION_KEY : IDLE_ANIMATION_KEY);
    }
}
