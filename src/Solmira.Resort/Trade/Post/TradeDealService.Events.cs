using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Events.Modules;

namespace Solmira.Resort.Trade.Post;

// Keeps the deals in step with the timed events.
internal sealed partial class TradeDealService
{
    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    private List<TradeDeal> VisitorDeals => [.. AllDeals.OfType<TradeDeal>()];

    /// <summary>Replaces every deal that asks or pays an item of any event that is not running.</summary>
    public void UpdateDealsByEvent(IEvent? finishedEvent)
    {
        foreach (var deal in VisitorDeals.Where(IsOutdated))
        {
            ReturnGeneratedItems(deal);
            m_tradeDealManager.Finish(deal, wasCompleted: false);
            AppendMissingDeals();
            RefreshTradingPostScreen();
        }
        RemoveFinishedEventTokens();
    }

    public void RemoveFinishedEventTokens()
    {
        if (VisitorDeals.Sum(deal => deal.Rewards.RemoveAll(IsOutdated)) == 0)
            return;
        m_persistence.IsDirty = true;
        RefreshTradingPostScreen();
    }

    /// <summary>Gives each deal one reward in the event's tokens, if the event has any for the post.</summary>
    public void AddTokenReward(IEvent startedEvent)
    {
        var modules = startedEvent.GetModules<TradeLaneCurrencyAcquisitionEventModule>();
        if (modules is [] || TradingPostTradeLane() is not { } lane)
            return;
        foreach (var deal in VisitorDeals)
        foreach (var module in modules)
        {
            if (HasToken(deal) || module.CalculateTokenReward(deal.Requirements, lane) is not { } token)
                continue;
            deal.Rewards.Add(token);
            m_persistence.IsDirty = true;
        }
        RefreshTradingPostScreen();

        bool HasToken(TradeDeal deal) =>
            deal.Rewards.OfType<ItemReward>().Any(reward => EventOf(reward.ItemId) == startedEvent.Data.Id);
    }

    private void FollowEvents()
    {
        UpdateDealsByEvent(null);
        m_eventManager.OnEventStarted += AddTokenReward;
        m_eventManager.OnEventFinished += UpdateDealsByEvent;
    }

    private string? EventOf(int itemId) => m_itemManager.FindItem(itemId)?.EventId is { Length: > 0 } id ? id : null;

    private bool IsOutdated(int itemId) => EventOf(itemId) is { } id && !m_eventManager.IsCurrentEvent(id);

    private bool IsOutdated(Reward reward) => reward is ItemReward item && IsOutdated(item.ItemId);

    private bool IsOutdated(TradeDeal deal) =>
        deal.Requirements.OfType<ItemRequirement>().Any(item => IsOutdated(item.ItemId))
        || deal.Rewards.Exists(IsOutdated);
}
