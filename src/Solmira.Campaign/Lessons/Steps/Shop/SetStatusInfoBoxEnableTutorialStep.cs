using Solmira.Campaign.Battle.Selection;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Shop;

/// <summary>Keeps the box that describes the selected unit from opening, or lets it again.</summary>
internal sealed class SetStatusInfoBoxEnableTutorialStep(ActivationEnum statusToSet) : InstantTutorialStep
{
    [Inject]
    private readonly UnitStatusInfoViewManager m_infoViewManager = null!;

    protected override void Execute() => m_infoViewManager.SetInfoViewEnable(statusToSet == ActivationEnum.Enable);
}
