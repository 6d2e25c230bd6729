using Newtonsoft.Json;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Shop.Ads;
using Solmira.Resort.Shop.Chains;
using Solmira.Resort.Shop.Construction;
using Solmira.Resort.Shop.PiggyBank;
using Solmira.Resort.Shop.Purchases;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckOffers()
    {
        var products = files.Table<IAPData>("iapproducts").ConvertAll(product => product.ID);
        var (offers, banks) = (
            files.Table<IAPSpecialOfferData>("specialoffers"),
            files.Table<PiggyBankData>("piggybank")
        );
        var chains = files.Table<ChainOfferData>("chainoffers");
        RequireUnique("special offer id", offers.Select(offer => offer.ID));
        RequireUnique("special offer", offers.Select(offer => offer.Key));
        RequireUnique("piggy bank id", banks.Select(bank => bank.ID));
        RequireUnique("chain offer", chains.Select(chain => chain.Key));
        foreach (var row in offers.Concat<ProductRow>(banks))
            Require(products.Contains(row.RequirementKey), $"{row.UniqueKey} is no product of the store");
        offers.ForEach(CheckSpecialOffer);
        CheckPiggyBanks(banks);
        chains.ForEach(chain => CheckChain(chain, products));
        foreach (var row in files.Table<AdsRewardsData>("adsrewards"))
            Require(
                row.Rewards is [ItemReward, ..] && row.Rewards.TrueForAll(IsWare),
                $"the ad {row.PlacementKey} gives nothing"
            );

        var started = files.Table<PlayerLevel>("level up").SelectMany(level => level.Rewards).ToList();
        Require(
            started
                .OfType<SpecialOfferReward>()
                .Select(reward => reward.ID)
                .ToHashSet()
                .SetEquals(offers.Select(offer => offer.ID))
                && started
                    .OfType<ChainOfferReward>()
                    .Select(reward => reward.Key)
                    .ToHashSet()
                    .SetEquals(chains.Select(chain => chain.Key)),
            "the levels must start every special and chain offer, and no other"
        );
    }

    private void CheckSpecialOffer(IAPSpecialOfferData offer)
    {
        Require(offer.Discount is >= 0 and < 100, $"the offer {offer.Key} has a discount of {offer.Discount}");
        CheckDiscount(offer);
        Require(
            !offer.IsPopUp || offer.IsOneTimeOnly,
            $"the offer {offer.Key} would open by itself again after a player has declined it"
        );
        Require(
            offer.Rewards.Count > 0
                && offer.Rewards.Count <= (offer.IsPopUp ? 7 : 5)
                && offer.Rewards.TrueForAll(IsWare),
            $"the offer {offer.Key} needs items or buildings, and no more than it can show"
        );
        foreach (var picture in new[] { offer.Resource, offer.HUDResource }.Where(name => name != ""))
            RequirePicture($"resort/packs/{picture}");
        if (!offer.IsPopUp)
            RequireTexts("screen.iap.title.", offer.Key);
    }

    private void CheckPiggyBanks(List<PiggyBankData> banks)
    {
        foreach (var bank in banks)
            Require(
                bank is { Milestones: [> 0, ..], DurationInSeconds: > 0 }
                    && bank.Milestones.SequenceEqual(bank.Milestones.Distinct().Order()),
                $"the bank {bank.UniqueKey} needs a duration and ascending milestones"
            );
        var setting = (string?)files.Json("config/remote-settings")[PiggyBankTimeTrigger.SETTING] ?? "";
        Require(
            JsonConvert.DeserializeObject<List<PiggyBankTimeTriggerData>>(setting) is [_, ..] entries
                && entries.TrueForAll(entry => entry.RefreshTime > 0 && banks.Exists(bank => bank.ID == entry.Id)),
            "the piggy bank's setting needs entries, each with a known bank and a wait"
        );
    }

    private void CheckChain(ChainOfferData chain, List<string> products)
    {
        Require(
            chain is { Duration: > 0, ChainOfferStepDatas.Count: > 0 and <= ChainOfferScreen.SLOTS },
            $"the chain {chain.Key} needs a duration, and steps that fit its screen"
        );
        Require(!chain.IsPopUp, $"the chain {chain.Key} would open by itself at each start");
        foreach (var step in chain.ChainOfferStepDatas)
        {
            Require(
                step.ChainOfferKey == chain.Key && step.CardIndex == step.StepIndex,
                $"the step {step.Key} is out of place"
            );
            Require(
                step.Rewards is [var reward] && IsWare(reward),
                $"the step {step.Key} must give one item or building"
            );
            Require(
                step.Requirements is [ItemRequirement { ItemId: (int)ItemID.Hard_Currency }]
                    || (step.Requirements is [IAPRequirement price] && products.Contains(price.ProductId!)),
                $"the step {step.Key} must cost gems or a product of the store"
            );
        }
    }

    private bool IsWare(Reward reward) =>
        reward switch
        {
            ItemReward goods => goods.Quantity > 0 && m_items.Exists(item => item.Id == goods.ItemId),
            ShopItemReward building => files.Table<ShopItem>("shopitem").Exists(row => row.Id == building.ShopItemId),
            _ => false,
        };
}
