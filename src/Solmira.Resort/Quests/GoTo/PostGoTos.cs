using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Production;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Post;
using Solmira.Resort.Trade.Post.Screens;

namespace Solmira.Resort.Quests.GoTo;

/// <summary>Picks a card of the trading post for the player.</summary>
file static class DealCards
{
    /// <param name="choose">Is given the visitors' deals once the screen has laid out their cards.</param>
    public static void SelectDeal(this ScreenManager screens, Func<List<TradeDeal>, TradeDeal?> choose) =>
        Coroutiner.WaitOneFrame(() =>
        {
            if (!screens.IsShown<TradingPostScreen>())
            {
                Log.Warning("Trading Post Screen was not open");
                return;
            }
            var screen = screens.GetScreen<TradingPostScreen>();
            var cards = screen
                .ActiveTradeDealViews.Where(card => card is { IsLocked: false, ActorDeal: not null })
                .ToList();
            var deal = choose(cards.ConvertAll(card => card.ActorDeal!));
            if (cards.Find(card => card.ActorDeal == deal) is { } chosen)
                chosen.Toggle.IsOn = true;
        });
}

/// <summary>Opens the trading post on a deal that would count.</summary>
internal abstract class DealGoTo<TGoal>() : FeatureGoTo<TGoal>(FeatureBuildings.TRADING_POST_KEY)
    where TGoal : DealGoal
{
    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly TradeDealManager m_tradeDealManager = null!;

    /// <summary>The key of what the player is told while no visitor's deal would count; null for nothing.</summary>
    protected virtual string? HelpWithoutDeal => null;

    public override void MoveCallback(BuildingView buildingView)
    {
        base.MoveCallback(buildingView);
        m_screenManager.SelectDeal(deals => Choose(deals.FindAll(Goal.Wants)));
        if (HelpWithoutDeal is { } help && !m_tradeDealManager.AllDeals.OfType<TradeDeal>().Any(Goal.Wants))
            ShowMiniDialog(HELP + help, HintPlaces.TradingPost);
    }

    protected abstract TradeDeal? Choose(List<TradeDeal> wanted);

    protected bool IsAffordable(TradeDeal deal) =>
        m_requirementService.CanConsumeCollection(
            deal.Requirements,
            new RequirementAnalyticsInfo(ActionType.Deal, AnalyticsOrigin.VisitorDeal, $"Actor ID: {deal.VisitorId}")
        );
}

internal sealed class CompleteDealGoTo : DealGoTo<CompleteDealGoal>
{
    protected override TradeDeal? Choose(List<TradeDeal> wanted) => wanted.Find(IsAffordable);
}

internal sealed class CompleteDealWithActorGoTo : DealGoTo<CompleteDealWithActorGoal>
{
    protected override string HelpWithoutDeal => "complete_deal_with_actor";

    protected override TradeDeal? Choose(List<TradeDeal> wanted) => wanted.Find(IsAffordable) ?? wanted.LastOrDefault();
}

internal sealed class CompleteDealWithSpecificProductGoTo : DealGoTo<CompleteDealWithSpecificProductGoal>
{
    protected override string HelpWithoutDeal => "complete_deal_with_specific_product";

    protected override TradeDeal? Choose(List<TradeDeal> wanted) => wanted.FirstOrDefault();
}

/// <summary>Leads to the product's maker if the player has none, and else to a visitor or a producer that wants it.</summary>
internal sealed class UseProductGoTo : ProducerGoTo<UseProductGoal>
{
    private const string USE_PRODUCT = HELP + "use_product";

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly TradeDealManager m_tradeDealManager = null!;

    private bool m_hasItem;
    private bool m_hasSpecificTradingPostDeal;

    public override void ExecuteGoTo()
    {
        if (GoToDig(Goal.Item))
            return;
        m_hasItem = m_storageManager.GetItemAmount(Goal.Item.Id) > 0;
        m_hasSpecificTradingPostDeal = m_hasItem && m_tradeDealManager.AllDeals.OfType<TradeDeal>().Any(AsksForItem);
        var target = m_hasSpecificTradingPostDeal
            ? m_buildingService.GetBuildingView(FeatureBuildings.TRADING_POST_KEY) ?? ViewOf(MakerOf(Goal.Item))
            : ViewOf(m_hasItem ? UserOf(Goal.Item) : MakerOf(Goal.Item));
        if (target is not null && IsNeighborhoodUnlocked(target))
            MoveAndClickOnBuilding(target);
        else
            ShowFullDialog(USE_PRODUCT);
    }

    public override void MoveCallback(BuildingView buildingView)
    {
        base.MoveCallback(buildingView);
        if (buildingView.ModelKey == GoalAssets.TEMPLE_KEY)
        {
            ExplainDig(Goal.Item);
            return;
        }
        var isPost = buildingView.ModelKey == FeatureBuildings.TRADING_POST_KEY;
        if (isPost)
            m_screenManager.SelectDeal(deals => deals.Find(AsksForItem));
        var advice =
            m_hasSpecificTradingPostDeal ? "trading_post"
            : m_hasItem ? "factory"
            : "need_to_produce";
        ShowMiniDialog($"{USE_PRODUCT}.{advice}", isPost ? HintPlaces.TradingPost : HintPlaces.Factory);
    }

    protected override bool IsWanted(Job job) =>
        m_hasItem ? job.Requirements.AskFor(Goal.Item) : job.Rewards.Give(Goal.Item);

    private bool AsksForItem(TradeDeal deal) => deal.Requirements.AskFor(Goal.Item);

    private BuildingView? ViewOf(IBuildingModel? model) =>
        model is null ? null : m_buildingService.GetBuildingView(model.Key);
}
