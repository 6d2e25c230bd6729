using Solmira.Common.UI.Feedback;

namespace Solmira.Resort.Lessons.Steps.Buildings;

/// <summary>
/// A conversation about the tutorial's building, whose key stands in the dialog's for "building_key".
/// Nothing calls this yet.
/// </summary>
internal sealed class AskToPlaceBuildingDialogTutorialStep(string dialogKey) : DialogTutorialStep(dialogKey)
{
    [Inject]
    private readonly ExplosionManager m_explosionManager = null!;

    public override string DialogKey => base.DialogKey.Replace("building_key", TutorialManager.CurrentTutorialBuilding);

    protected override bool MustWait() => m_explosionManager.IsExploding();
}
