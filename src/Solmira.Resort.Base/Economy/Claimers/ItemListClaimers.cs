/*
 * Claims lists of items in two ways: into storage through the reward service, or onto the map as
 * drops. The storage claimer's CanClaim rewrites Rewards, and its OnClaim relies on that by asking
 * through HasSpace before it pays.
 */
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Economy.Claimers;

/// <summary>
/// Claims a list of items if all of it fits. Goods of events that are not running are left out, and the first loot box
/// is replaced by the items rolled from it.
/// </summary>
internal sealed class ItemRewardCollectionClaimer(
    IEnumerable<ItemReward> rewards,
    IRewardClaimerInfo? info,
    IItemManager items,
    IEventManager events,
    IRewardService rewardService,
    StorageManager storage,
    LootBoxService lootBoxes
) : ListClaimer<ItemReward>(rewards)
{
    /// <summary>
    /// Set once a box has been rolled, so that asking CanClaim again keeps the same contents
    /// instead of rolling anew.
    /// </summary>
    private ILootBox? m_lootBox;

    public override bool CanClaim()
    {
        // Filtering and opening come before the count, so the capacity check sees what will be
        // paid. Quantities are summed per item type: rewards of 3 and 4 of one type need room for
        // 7 together. Ids without an item have no type and pass unchecked.
        Rewards = InSeason(Rewards, nameof(CanClaim));
        OpenLootBox();
        return Rewards
            .GroupBy(TypeOf)
            .All(kind => kind.Key is not { } type || storage.HasCapacity(type, kind.Sum(reward => reward.Quantity)));
    }

    protected override void OnClaim()
    {
        // HasSpace runs CanClaim, so Rewards is already filtered and its box opened when it is
        // paid.
        if (HasSpace(nameof(ItemRewardCollectionClaimer)))
            rewardService.Claim(Rewards, info);
    }

    /// <summary>
    /// Skips the capacity check and rolls nothing: a box that no earlier CanClaim has opened is
    /// handed on as an item.
    /// </summary>
    protected override void OnForceClaim() => rewardService.ForceClaim(InSeason(Rewards, nameof(OnForceClaim)), info);

    private void OpenLootBox()
    {
        var box = Rewards.FirstOrDefault(reward => TypeOf(reward) is { } type && LootBoxService.IsLootbox(type));
        if (box is null || m_lootBox is not null)
            return;
        m_lootBox = lootBoxes.GetLootBox(box.ItemId);
        var opened = Rewards.ToList();
        opened.Remove(box);
        Rewards = [.. opened, .. InSeason(m_lootBox.Roll().OfType<ItemReward>(), nameof(ILootBox.Roll))];
    }

    private ItemType? TypeOf(ItemReward reward) => items.FindItem(reward.ItemId)?.ItemType;

    private List<ItemReward> InSeason(IEnumerable<ItemReward> some, string step)
    {
        // An item without an event id, or an id without an item, is kept.
        var kept = new List<ItemReward>();
        foreach (var reward in some)
        {
            if (items.FindItem(reward.ItemId) is { EventId.Length: > 0 } item && !events.IsCurrentEvent(item.EventId))
                Log.Warning(
                    $"[ItemRewardCollectionClaimer][{step}] The item {item.Id} belongs to event {item.EventId}"
                );
            else
                kept.Add(reward);
        }
        return kept;
    }

    public sealed class Factory : Factory<IEnumerable<ItemReward>, IRewardClaimerInfo?, ItemRewardCollectionClaimer>;
}

/// <summary>Lays a list of items on the map. Forced, they go straight into storage.</summary>
internal sealed class ItemDropOnWorldRewardCollectionClaimer(IEnumerable<ItemReward> rewards, IRewardClaimerInfo? info)
    : ListClaimer<ItemReward>(rewards)
{
    protected override void OnClaim()
    {
        foreach (var reward in Rewards)
        {
            // Asked for by class, because the default claimer would store the item. The info must
            // be set before Claim, which reads the drop position from it.
            var claimer = (ItemDropRewardClaimer)m_claimers.CreateFromFactory<ItemDropRewardClaimer>(reward);
            claimer.SetRewardClaimerInfo(info);
            claimer.Claim();
        }
    }

    public sealed class Factory
        : Factory<IEnumerable<ItemReward>, IRewardClaimerInfo?, ItemDropOnWorldRewardCollectionClaimer>;
}
