using Solmira.Campaign.Battle.Interstitials;
using Solmira.Common.Tutorial;

namespace Solmira.Campaign.Lessons.Steps.Rounds;

internal enum InterstitialAvailableStatus
{
    Available,
    Disabled,
    Forced,
}

/// <summary>
/// Holds the first-encounter cards back, lets them come, or forces that of one unit or modifier alone.
/// Nothing calls this yet.
/// </summary>
internal sealed class OverrideInterstitialBehaviour(
    InterstitialAvailableStatus interstitialStatus,
    string forcedInterstitialId = ""
) : InstantTutorialStep
{
    [Inject]
    private readonly BattleInterstitialService m_interstitials = null!;

    protected override void Execute()
    {
        if (interstitialStatus == InterstitialAvailableStatus.Available)
            m_interstitials.UnlockInterstitials();
        else if (interstitialStatus == InterstitialAvailableStatus.Disabled)
            m_interstitials.LockInterstitials();
        else
            m_interstitials.SetInterstitialExclusiveForcedFor(forcedInterstitialId);
    }
}
