using Solmira.Resort.Economy.Gifts;

namespace Solmira.Resort.Economy.Claimers;

/// <summary>Claims a list of any rewards, all or nothing. Nothing calls this yet.</summary>
internal sealed class GenericCollectionRewardClaimer(
    IEnumerable<Reward> rewards,
    IRewardClaimerInfo? info,
    ItemRewardCollectionClaimer.Factory itemLists
) : ListClaimer<Reward>(rewards)
{
    public override bool CanClaim() =>
        itemLists.Create(Rewards.OfType<ItemReward>(), info).CanClaim()
        && CanClaimEach(Rewards.Where(reward => reward is not ItemReward));

    protected override void OnClaim()
    {
        if (HasSpace(nameof(GenericCollectionRewardClaimer)))
            base.OnClaim();
    }
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class GenericCollectionRewardClaimerFactory
    : Factory<IEnumerable<Reward>, IRewardClaimerInfo?, GenericCollectionRewardClaimer>;

/// <summary>
/// Claims a list of any rewards, and lays its goods on the map. Money is paid at once. Nothing calls this yet.
/// </summary>
internal sealed class DropOnWorldCollectionRewardClaimer(
    IEnumerable<Reward> rewards,
    IRewardClaimerInfo? info,
    IItemManager items,
    ItemDropOnWorldRewardCollectionClaimer.Factory dropLists,
    ItemRewardCollectionClaimer.Factory itemLists
) : ListClaimer<Reward>(rewards)
{
    private IEnumerable<Reward> OtherRewards => Rewards.Where(reward => reward is not (ItemReward or LootBox));

    public override bool CanClaim() => CanClaimEach(OtherRewards);

    protected override void OnClaim()
    {
        if (!HasSpace(nameof(GenericCollectionRewardClaimer)))
            return;
        var byIsMoney = Rewards
            .OfType<ItemReward>()
            .ToLookup(reward => items.FindItem(reward.ItemId)?.ItemType == ItemType.CURRENCY);
        dropLists.Create(byIsMoney[false], info).Claim();
        ClaimEach(OtherRewards);
        foreach (var box in Rewards.OfType<LootBox>())
            m_claimers.CreateFromFactory<LootBoxDropRewardClaimer>(box).Claim();
        itemLists.Create(byIsMoney[true], info).Claim();
    }
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class DropOnWorldCollectionRewardClaimerFactory
    : Factory<IEnumerable<Reward>, IRewardClaimerInfo?, DropOnWorldCollectionRewardClaimer>;
