using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.BattleMeta.Hud;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Shop;

/// <summary>Waits for a change of the mana that leaves no more than a given amount. Nothing calls this yet.</summary>
internal sealed class WaitSpentManaTutorialStep(int maxManaAvailable = 1, bool unlockPlayer = true) : TutorialStep
{
    protected override void OnStart()
    {
        if (unlockPlayer)
            LockManager.Unlock();
        CompleteOn<OnUpdateManaSignal>(signal => signal.CurrentMana <= maxManaAvailable);
    }

    protected override void OnComplete() => LockManager.Lock();
}

/// <summary>
/// Has the ready button work only while the mana lies in a range, ends included, or work as ever again.
/// Nothing calls this yet.
/// </summary>
internal sealed class LockStartButtonBasedOnManaTutorialStep(
    ActivationEnum requirementStatus,
    int minimumManaRange = 0,
    int maximumManaRange = 0
) : InstantTutorialStep
{
    [Inject]
    private readonly BattleReadyView m_readyView = null!;

    [Inject]
    private readonly BattleManaManager m_manaManager = null!;

    protected override void Execute()
    {
        m_readyView.SetCustomButtonEnableCondition(requirementStatus == ActivationEnum.Enable ? CheckManaRange : null);
        m_readyView.RefreshView();
    }

    private bool CheckManaRange() =>
        m_manaManager.CurrentMana >= minimumManaRange && m_manaManager.CurrentMana <= maximumManaRange;
}
