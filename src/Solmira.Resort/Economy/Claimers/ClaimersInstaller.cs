using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Shop.Offers;

namespace Solmira.Resort.Economy.Claimers;

/// <summary>How the city pays out the rewards of its economy.</summary>
internal sealed class ClaimersInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.BindClaimer<ItemReward, ItemRewardClaimer>();
        container.BindClaimer<ItemReward, ItemDropRewardClaimer>();
        container.BindClaimer<ExperienceReward, ExperienceRewardClaimer>();
        container.BindClaimer<AppealReward, AppealRewardClaimer>();
        container.BindClaimer<ProfileAvatarReward, ProfileAvatarRewardClaimer>();
        container.BindClaimer<FeatureUnlockReward, FeatureUnlockRewardClaimer>();
        container.BindClaimer<ItemGeneratorElementReward, ItemGeneratorElementRewardClaimer>();
        container.BindClaimer<ShopItemReward, ShopItemRewardClaimer>();
        container.BindClaimer<ShopItemAndAddLimitReward, ShopItemAndAddLimitRewardClaimer>();
        container.BindClaimer<AddShopItemLimitReward, AddShopItemLimitRewardClaimer>();
        container.BindClaimer<SpecialOfferReward, SpecialOfferRewardClaimer>();
        container.BindClaimer<PiggyBankReward, PiggyBankRewardClaimer>();
        container.BindClaimer<ChainOfferReward, ChainOfferRewardClaimer>();
        container.BindClaimer<LootBox, LootBoxRewardClaimer>();
        container.BindClaimer<LootBox, LootBoxDropRewardClaimer>();
        container.Bind<ItemRewardCollectionClaimer.Factory>();
        container.Bind<ItemDropOnWorldRewardCollectionClaimer.Factory>();
    }
}
