using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Dealer;
using Solmira.Resort.Trade.Post;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Quests.Goals;

/// <summary>Counts the trading post's deals that the player has completed, not those that were withdrawn.</summary>
internal abstract class DealGoal(GoalType type) : CountingGoal<OnTradeDealFinishedSignal>(type)
{
    public virtual bool Wants(TradeDeal deal) => true;

    protected sealed override bool Accepts(OnTradeDealFinishedSignal signal) =>
        signal.WasCompleted && Wants(signal.ActorDeal);
}

[StoredAs("CompleteDealGoal")]
internal sealed class CompleteDealGoal() : DealGoal(GoalType.COMPLETE_DEAL)
{
    protected override Sprite? Icon => m_assetService.GetHudSprite(GoalAssets.HUD_TRADING_POST);
}

/// <summary>Its first parameter is the visitor's id.</summary>
[StoredAs("CompleteDealWithActorGoal")]
internal sealed class CompleteDealWithActorGoal() : DealGoal(GoalType.COMPLETE_DEAL_WITH_ACTOR)
{
    [Inject]
    private readonly ActorManager m_actorManager = null!;

    protected override Sprite? Icon => Actor is { } actor ? m_assetService.GetActorMiniature(actor.Key) : null;
    protected override object?[] TextParameters => [Quantity, Actor?.Name];

    private IActor? Actor => m_actorManager.GetActor(P1AsInt);

    public override bool Wants(TradeDeal deal) => deal.VisitorId == P1AsInt;
}

[StoredAs("CompleteDealWithSpecificProductGoal")]
internal sealed class CompleteDealWithSpecificProductGoal() : DealGoal(GoalType.COMPLETE_DEAL_WITH_SPECIFIC_PRODUCT)
{
    [Inject]
    private readonly IItemManager m_itemManager = null!;

    public override Sprite? Sign => GoalAssets.SignOf(BuildingType.Trading_Post);

    protected override Sprite? Icon => m_assetService.GetBuildingSpriteByLevel(FeatureBuildings.TRADING_POST_KEY, 1);
    protected override object?[] TextParameters => [Quantity, Item.Name];

    private IItem Item => m_itemManager.GetItem(Key);

    public override bool Wants(TradeDeal deal) => deal.Requirements.AskFor(Item);
}

internal abstract class DealerGoal<TSignal>(GoalType type) : CountingGoal<TSignal>(type)
    where TSignal : class
{
    public override Sprite? Sign => GoalAssets.SignOf(BuildingType.Drug_Dealer);

    protected override Sprite? Icon => m_assetService.GetBuildingSpriteByLevel(GoalAssets.DEALER_KEY, 1);
}

[StoredAs("BuyDrugDealerItemGoal")]
internal sealed class BuyDrugDealerItemGoal()
    : DealerGoal<OnPlayerBuyItemFromDrugDealerMarketSignal>(GoalType.BUY_DRUG_DEALER_ITEM);

[StoredAs("UseDrugDealerContractGoal")]
internal sealed class UseDrugDealerContractGoal()
    : DealerGoal<OnPlayerbuyItemFromDealerContractSignal>(GoalType.USE_DRUG_DEALER_CONTRACT);

/// <summary>Whether a deal or a job has to do with an item.</summary>
internal static class ItemSearches
{
    public static bool AskFor(this IEnumerable<Requirement> requirements, IItem item) =>
        requirements.OfType<ItemRequirement>().Any(requirement => requirement.ItemId == item.Id);

    public static bool Give(this IEnumerable<Reward> rewards, IItem item) =>
        rewards.OfType<ItemReward>().Any(reward => reward.ItemId == item.Id);
}
