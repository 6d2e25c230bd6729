using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Trade.Post.Screens;

// The counter: who has come, what they ask and what they offer.
internal sealed partial class TradingPostScreen
{
    private const int FULL_SIZE_BASKETS = 3;
    private const float SMALL_BASKET_SCALE = 0.72f;

    internal required Node m_visitorAnchor;

    /// <summary>For the first three baskets, and for the rest.</summary>
    internal required Node[] m_requirementContainers;
    internal required Label m_wishText;
    internal required Label m_rewardLabel;
    internal required RewardList m_rewardViews;
    internal required TradingPostADButton m_adButton;
    internal required Node m_boostContainer;
    internal required Node m_boostedTape;
    internal required Node m_getBoostTape;

    [Inject]
    private readonly ActorManager m_actorManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly TradingPostRequirementView.Factory m_requirementViewFactory = null!;

    [Inject]
    private readonly IPromisedGoods m_promisedGoods = null!;

    private readonly List<TradingPostRequirementView> m_requirementViews = [];
    private readonly Dictionary<int, TradingPostVisitor> m_actorsPool = [];
    private readonly SmallTalk m_smallTalk = new();
    private TradingPostVisitor? m_spawnedVisitor;

    public void OnAdSuccess(List<Reward> rewards)
    {
        if (SelectedActorDeal is { } deal)
            UpdateScreenRewards(deal, rewards);
        SelectedView?.LoadRewards();
    }

    private void UpdateCurrentVisitorDeal(TradeDeal deal)
    {
        EnableDealButtons(true);
        CompleteDealButton.DressForGoods(deal.Requirements);
        if (m_spawnedVisitor?.ID != deal.VisitorId)
            BringIn(deal.VisitorId);
        m_wishText.Text = WarningFor(deal) ?? WishOf(deal);
        m_wishText.Node.SetActive(m_wishText.Text.Length > 0);
        FillBaskets(deal.Requirements);
        UpdateScreenRewards(deal, deal.Rewards);
    }

    // Mirrored at every return, a visitor comes along the beach now from one side and now from the other.
    private void BringIn(int visitorId)
    {
        m_spawnedVisitor?.Node.SetActive(false);
        m_spawnedVisitor = m_actorsPool.GetValueOrDefault(visitorId) ?? SpawnVisitor(visitorId, m_visitorAnchor);
        if (m_spawnedVisitor is not { Node: var figure })
            return;
        m_actorsPool[visitorId] = m_spawnedVisitor;
        figure.LocalScale *= new Vector2(-1, 1);
        figure.SetActive(true);
    }

    private TradingPostVisitor? SpawnVisitor(int visitorId, Node parent) =>
        m_actorManager.GetVisitor3D(visitorId) is { } template ? parent.Spawn<TradingPostVisitor>(template()) : null;

    private void WelcomeVisitor()
    {
        CompleteDealButton.Node.AppearAnew(); // A click that was meant for the last visitor must not take up an offer for gems.
        m_spawnedVisitor?.Arrive();
        m_requirementViews.ForEach(basket => basket.Appear());
    }

    /// <summary>Names the resident for whom the goods lie ready.</summary>
    private string? WarningFor(TradeDeal deal)
    {
        foreach (var wanted in deal.Requirements.OfType<ItemRequirement>())
            if (m_promisedGoods.FindWhoWouldMiss(wanted.ItemId, wanted.Quantity) is { } resident)
                return m_i18N.Get(
                    "screen.trading_post.promised",
                    m_i18N.Get($"actor.name.{resident}"),
                    m_itemManager.GetItem(wanted.ItemId).NameFor(wanted.Quantity)
                );
        return null;
    }

    /// <summary>What one of the goods is for.</summary>
    private string WishOf(TradeDeal deal) =>
        m_smallTalk.Choose(
            deal,
            [
                .. from wanted in deal.Requirements.OfType<ItemRequirement>()
                let key = $"screen.trading_post.wish.{m_itemManager.GetItem(wanted.ItemId).Key}"
                from ending in (string[])["", ".2", ".3"]
                let text = m_i18N.GetOrDefault(key + ending, "")
                where text.Length > 0
                select text,
            ]
        );

    private void FillBaskets(List<Requirement> requirements)
    {
        foreach (var (place, requirement) in requirements.Index())
        {
            var container = m_requirementContainers[place < FULL_SIZE_BASKETS ? 0 : 1];
            if (place == m_requirementViews.Count)
                m_requirementViews.Add(m_requirementViewFactory.Create(container, requirement));
            var basket = m_requirementViews[place];
            basket.Construct(requirement);
            basket.Resize(requirements.Count > FULL_SIZE_BASKETS ? SMALL_BASKET_SCALE : 1);
            basket.Appear();
        }
        DeactivateItems(requirements.Count, m_requirementViews);
    }

    private void UpdateScreenRewards(TradeDeal deal, List<Reward> rewards)
    {
        m_rewardViews.Show(
            rewards
                .Where(m_tradeDealManager.IsShownReward)
                .Select(reward => m_tradeDealManager.GetPaidReward(deal, reward)),
            hasX: false
        );
        SetTapeView(deal.HasAdBooster);
    }

    private void SetTapeView(bool hasAdBooster)
    {
        m_boostContainer.SetActive(m_adButton.IsOffered);
        m_boostedTape.SetActive(hasAdBooster);
        m_getBoostTape.SetActive(!hasAdBooster);
    }
}
