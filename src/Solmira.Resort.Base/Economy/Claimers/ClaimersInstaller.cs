/*
 * Registers with the container which claimer pays out which kind of reward. ItemReward and LootBox
 * each have a second claimer for the map, which list claimers request by class.
 */
using Solmira.Resort.Economy.Gifts;

namespace Solmira.Resort.Economy.Claimers;

/// <summary>How the city pays out the rewards of its economy.</summary>
internal sealed class ClaimersInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.BindClaimer<ItemReward, ItemRewardClaimer>();
        container.BindClaimer<ItemReward, ItemDropRewardClaimer>();
        container.BindClaimer<ProfileAvatarReward, ProfileAvatarRewardClaimer>();
        container.BindClaimer<FeatureUnlockReward, FeatureUnlockRewardClaimer>();
        container.BindClaimer<ItemGeneratorElementReward, ItemGeneratorElementRewardClaimer>();
        container.BindClaimer<LootBox, LootBoxRewardClaimer>();
        container.BindClaimer<LootBox, LootBoxDropRewardClaimer>();
        // These two factories are bound because the mixed list claimers take them as constructor
        // arguments.
        container.Bind<ItemRewardCollectionClaimer.Factory>();
        container.Bind<ItemDropOnWorldRewardCollectionClaimer.Factory>();
    }
}
