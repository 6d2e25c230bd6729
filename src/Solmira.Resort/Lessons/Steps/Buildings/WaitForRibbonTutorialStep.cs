using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings;

namespace Solmira.Resort.Lessons.Steps.Buildings;

/// <summary>Lets a finished building fall into place, until it can be clicked.</summary>
internal sealed class WaitForRibbonTutorialStep(string buildingKey) : TutorialStep
{
    [Inject]
    private readonly BuildingService m_buildingService = null!;

    protected override void OnStart() => Run(WaitUntilItStands());

    private IEnumerator<Wait> WaitUntilItStands()
    {
        yield return Wait.Frame; // It may hear of its end after the lesson does.
        yield return Wait.Until(() => m_buildingService.FindSite(buildingKey)?.CanViewClick() != false);
        CompleteStep();
    }
}
