using Solmira.Resort.Buildings.Views;

namespace Solmira.Resort.Guilds.Regattas.Club;

/// <summary>Hangs over the club while a race's rewards wait there.</summary>
internal sealed class RegattaBalloon : BuildingBalloon
{
    [Inject]
    private readonly RegattaManager m_regattaManager = null!;

    public static Node Template() => new RegattaBalloon().Template("icons/trophy");

    protected override void ShouldShowBallon() => Show(m_regattaManager.HasRewards && IsInPlay);

    protected override void OnStart()
    {
        Listen<OnRegattaRewardReadySignal>(ShouldShowBallon);
        Listen<OnRegattaRewardsClaimedSignal>(() => Show(false));
        Listen<OnRegattaClosedSignal>(ShouldShowBallon);
        base.OnStart();
    }
}
