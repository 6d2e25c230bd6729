/*
 * Gives each of these reward kinds a list claimer of its own, created through its nested factory.
 * Most classes add nothing to ListClaimer: CanClaim answers true, and both the ordinary and the
 * forced claim walk the list in order, passing each reward to its default claimer. An empty list
 * therefore claims nothing and still counts as claimable. Daily tasks and loot boxes differ in
 * what CanClaim answers, and loot boxes also in what an ordinary claim does. ClaimersInstaller
 * binds none of these factories.
 */
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Gifts;

namespace Solmira.Resort.Economy.Claimers;

// Lists of one kind. A feature that wants one binds its factory.

/// <summary>Nothing calls this yet.</summary>
internal sealed class ActRewardCollectionClaimer(IEnumerable<ActReward> rewards) : ListClaimer<ActReward>(rewards)
{
    /// <summary>
    /// The type arguments follow the constructor: the list is the only value the caller passes,
    /// while the claimer factory in ListClaimer is injected.
    /// </summary>
    public sealed class Factory : Factory<IEnumerable<ActReward>, ActRewardCollectionClaimer>;
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class AddShopItemLimitCollectionRewardClaimer(IEnumerable<AddShopItemLimitReward> rewards)
    : ListClaimer<AddShopItemLimitReward>(rewards)
{
    public sealed class Factory : Factory<IEnumerable<AddShopItemLimitReward>, AddShopItemLimitCollectionRewardClaimer>;
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class AppealRewardCollectionClaimer(IEnumerable<AppealReward> rewards)
    : ListClaimer<AppealReward>(rewards)
{
    public sealed class Factory : Factory<IEnumerable<AppealReward>, AppealRewardCollectionClaimer>;
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class CargoShipDealOverrideRewardCollectionClaimer(IEnumerable<CargoShipDealOverrideReward> rewards)
    : ListClaimer<CargoShipDealOverrideReward>(rewards)
{
    public sealed class Factory
        : Factory<IEnumerable<CargoShipDealOverrideReward>, CargoShipDealOverrideRewardCollectionClaimer>;
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class ChainOfferCollectionRewardClaimer(IEnumerable<ChainOfferReward> rewards)
    : ListClaimer<ChainOfferReward>(rewards)
{
    public sealed class Factory : Factory<IEnumerable<ChainOfferReward>, ChainOfferCollectionRewardClaimer>;
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class DailyTaskRewardCollectionClaimer(IEnumerable<DailyTaskReward> rewards, FeatureManager features)
    : ListClaimer<DailyTaskReward>(rewards)
{
    /// <summary>
    /// The answer depends on the feature alone, not on the list, so even an empty list is refused
    /// while daily tasks are locked. The inherited OnClaim and OnForceClaim do not consult it
    /// themselves.
    /// </summary>
    public override bool CanClaim() => features.IsFeatureUnlocked(FeatureKeys.DAILY_TASK);

    /// <summary>
    /// The caller passes only the list here too, although the constructor also takes the
    /// FeatureManager, which is left to the container.
    /// </summary>
    public sealed class Factory : Factory<IEnumerable<DailyTaskReward>, DailyTaskRewardCollectionClaimer>;
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class ExperienceRewardCollectionClaimer(IEnumerable<ExperienceReward> rewards)
    : ListClaimer<ExperienceReward>(rewards)
{
    public sealed class Factory : Factory<IEnumerable<ExperienceReward>, ExperienceRewardCollectionClaimer>;
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class FeatureUnlockRewardCollectionClaimer(IEnumerable<FeatureUnlockReward> rewards)
    : ListClaimer<FeatureUnlockReward>(rewards)
{
    /// <summary>
    /// The rewards end up in FeatureUnlockRewardClaimer, which unlocks one feature key for each
    /// entry, in list order.
    /// </summary>
    public sealed class Factory : Factory<IEnumerable<FeatureUnlockReward>, FeatureUnlockRewardCollectionClaimer>;
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class ItemGeneratorElementRewardCollectionClaimer(IEnumerable<ItemGeneratorElementReward> rewards)
    : ListClaimer<ItemGeneratorElementReward>(rewards)
{
    /// <summary>
    /// The rewards end up in ItemGeneratorElementRewardClaimer, which adds one generator for each
    /// entry by its ID.
    /// </summary>
    public sealed class Factory
        : Factory<IEnumerable<ItemGeneratorElementReward>, ItemGeneratorElementRewardCollectionClaimer>;
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class LootBoxRewardCollectionClaimer(IEnumerable<LootBox> rewards) : ListClaimer<LootBox>(rewards)
{
    /// <summary>
    /// Refuses whatever the list holds, which is what makes OnClaim below report instead of pay.
    /// </summary>
    public override bool CanClaim() => false;

    /// <summary>
    /// Called for the error it logs, as CanClaim is false and the result is not used. A forced
    /// claim does not come through here: it still walks the list, but the loot box claimers have
    /// empty claims, so no goods come of that either.
    /// </summary>
    protected override void OnClaim() => HasSpace(nameof(LootBoxRewardCollectionClaimer));

    public sealed class Factory : Factory<IEnumerable<LootBox>, LootBoxRewardCollectionClaimer>;
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class PiggyBankCollectionRewardClaimer(IEnumerable<PiggyBankReward> rewards)
    : ListClaimer<PiggyBankReward>(rewards)
{
    public sealed class Factory : Factory<IEnumerable<PiggyBankReward>, PiggyBankCollectionRewardClaimer>;
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class ProfileAvatarCollectionRewardClaimer(IEnumerable<ProfileAvatarReward> rewards)
    : ListClaimer<ProfileAvatarReward>(rewards)
{
    /// <summary>
    /// The rewards end up in ProfileAvatarRewardClaimer, which adds one avatar key for each entry.
    /// </summary>
    public sealed class Factory : Factory<IEnumerable<ProfileAvatarReward>, ProfileAvatarCollectionRewardClaimer>;
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class RateMeCollectionRewardClaimer(IEnumerable<RateMeReward> rewards)
    : ListClaimer<RateMeReward>(rewards)
{
    public sealed class Factory : Factory<IEnumerable<RateMeReward>, RateMeCollectionRewardClaimer>;
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class ShopItemAndAddLimitCollectionRewardClaimer(IEnumerable<ShopItemAndAddLimitReward> rewards)
    : ListClaimer<ShopItemAndAddLimitReward>(rewards)
{
    public sealed class Factory
        : Factory<IEnumerable<ShopItemAndAddLimitReward>, ShopItemAndAddLimitCollectionRewardClaimer>;
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class ShopItemRewardCollectionClaimer(IEnumerable<ShopItemReward> rewards)
    : ListClaimer<ShopItemReward>(rewards)
{
    public sealed class Factory : Factory<IEnumerable<ShopItemReward>, ShopItemRewardCollectionClaimer>;
}

/// <summary>Nothing calls this yet.</summary>
internal sealed class SpecialOfferCollectionRewardClaimer(IEnumerable<SpecialOfferReward> rewards)
    : ListClaimer<SpecialOfferReward>(rewards)
{
    public sealed class Factory : Factory<IEnumerable<SpecialOfferReward>, SpecialOfferCollectionRewardClaimer>;
}
