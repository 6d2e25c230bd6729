/*
 * Pays rewards that open up progress by handing their key or ID to the service that keeps it.
 * Nothing here needs storage room, so GrantClaimer's CanClaim stays true and a forced claim does
 * the same as an ordinary one. The claim info is not passed on.
 */
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Generators;

namespace Solmira.Resort.Economy.Claimers;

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
