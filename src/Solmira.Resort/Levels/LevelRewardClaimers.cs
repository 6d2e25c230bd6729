using Solmira.Resort.Economy.Claimers;
using Solmira.Resort.Levels.Ranks;

namespace Solmira.Resort.Levels;

/// <summary>Its attempt fails where the player's level takes no experience from the claim's action.</summary>
internal sealed class ExperienceRewardClaimer(ExperienceReward reward, PlayerManager player)
    : GrantClaimer<ExperienceReward>(reward)
{
    protected override void OnClaim() => OnTryClaim();

    protected override bool OnTryClaim() => player.AddXp(Reward.Quantity, Info.AnalyticsItemType, Detail);
}

internal sealed class AppealRewardClaimer(AppealReward reward, ResortLevelManager resort)
    : GrantClaimer<AppealReward>(reward)
{
    protected override void OnClaim() => resort.AddAppealXp(Reward.Quantity);
}
