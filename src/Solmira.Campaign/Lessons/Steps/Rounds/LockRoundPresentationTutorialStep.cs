using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.BattleMeta.Hud;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Rounds;

/// <summary>
/// Has rounds begin without their banner and their shower of mana, or with them again. Nothing calls this yet.
/// </summary>
internal sealed class LockRoundPresentationTutorialStep(bool isToLockPresentation) : InstantTutorialStep
{
    [Inject]
    private readonly RoundPresentationView m_presentation = null!;

    [Inject]
    private readonly BattleManaService m_manaService = null!;

    protected override void Execute()
    {
        m_presentation.LockPresentation(isToLockPresentation);
        m_manaService.LockAnimation(isToLockPresentation);
    }
}
