using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Generators;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Levels.Ranks;

namespace Solmira.Resort.Economy.Claimers;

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

internal sealed class ProfileAvatarRewardClaimer(ProfileAvatarReward reward, ProfileAvatarPersistence avatars)
    : GrantClaimer<ProfileAvatarReward>(reward)
{
    protected override void OnClaim() => avatars.AddNewProfileAvatar(Reward.Key);
}

internal sealed class FeatureUnlockRewardClaimer(FeatureUnlockReward reward, FeatureManager features)
    : GrantClaimer<FeatureUnlockReward>(reward)
{
    protected override void OnClaim() => features.UnlockNewFeature(Reward.FeatureKey);
}

internal sealed class ItemGeneratorElementRewardClaimer(
    ItemGeneratorElementReward reward,
    ItemGeneratorManager generators
) : GrantClaimer<ItemGeneratorElementReward>(reward)
{
    protected override void OnClaim() => generators.AddRewardedItemGenerator(Reward.ID);
}
