using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.World.Pointing;

namespace Solmira.Resort.Lessons.Steps.Buildings;

/// <summary>Points at a building. What completes the step is for each kind to say.</summary>
internal abstract class SelectBuildingTutorialStep : TutorialStep
{
    [Inject]
    protected readonly BuildingService m_buildingService = null!;

    [Inject]
    protected readonly ScreenManager m_screenManager = null!;

    protected void Select(BuildingView view) => Run(SelectWhenReady(view));

    private IEnumerator<Wait> SelectWhenReady(BuildingView view)
    {
        // One that still falls into place takes no click.
        yield return Wait.Until(view.CanViewClick);

        // The harbour's ships belong to its office.
        PointOut(MapPointing.DownTo(view.Node, view.RendererParent));

        // A slow click would lift it.
        if (view.MovableObject is not Component handle)
            yield break;
        handle.Enabled = false;
        OnLeaving(() => handle.Enabled = true);
    }
}
