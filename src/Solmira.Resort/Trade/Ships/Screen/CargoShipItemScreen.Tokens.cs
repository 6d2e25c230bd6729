using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Trade.Ships.Screen;

// The tokens that running events add to a voyage.
internal sealed partial class CargoShipItemScreen
{
    internal required Node m_eventRewardTokenContainer;
    internal required RewardList m_eventTokenRewardView;
    internal required Harvest m_harvest;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    private IReadOnlyDictionary<string, Reward> Tokens => m_cargoShipManager.GetEventTokens(m_guid, Index);

    /// <summary>Adds those of events that have begun since, unless this voyage has had its tokens.</summary>
    public void CheckForEventTokenReward()
    {
        if (CargoShip.CargoShipDeal is not { } deal || (CargoShip.CanCollectReward() && !CargoShip.CanCollectTokens))
        {
            m_eventRewardTokenContainer.SetActive(false);
            return;
        }
        List<Requirement> goods = [.. deal.Requirements.Cast<DealItemRequirement>().Select(box => box.ItemRequirement)];
        foreach (var evt in m_eventManager.GetCurrentEvents().Where(evt => !Tokens.ContainsKey(evt.InstanceId)))
        foreach (var module in evt.GetModules<TradeLaneCurrencyAcquisitionEventModule>())
            if (module.CalculateTokenReward(goods, CargoShip.CargoShipTradeLane) is { } reward)
                m_cargoShipManager.AddEventTokens(m_guid, Index, evt, reward);
        ShowTokenReward();
    }

    public void ShowTokenReward()
    {
        var running = m_eventManager.GetCurrentEvents();
        HangUpTokens();
        m_eventTokenRewardView.Show(
            Tokens.Where(token => token.Value is ItemReward),
            (cell, token) =>
                cell.Construct(token.Value, hasX: true, Array.Find(running, evt => evt.InstanceId.Contains(token.Key)))
        );
    }

    /// <summary>Hands them out, if the ship is back.</summary>
    public void CheckIfCanCollectEventToken()
    {
        if (!CargoShip.CanCollectReward() || Tokens.Count == 0)
            return;
        CollectEventTokens();
        m_cargoShipManager.PlayerHasCollectTokenReward(m_guid, Index, canCollect: false);
    }

    public void OnCargoShipLaneRewardsCollected(OnAllRewardsCollectedOnCargoShipSignal signal)
    {
        if (IsActiveAndEnabled && signal.CargoShipLaneIndex == Index)
            CheckForEventTokenReward();
    }

    /// <summary>On the ship, and so nowhere while that is leaving the picture.</summary>
    private void HangUpTokens() =>
        m_eventRewardTokenContainer.SetActive(Tokens.Count > 0 && (!CargoShip.IsUnderWay || m_timerPanel.IsActiveSelf));

    private void CollectEventTokens()
    {
        ShowTokenReward();
        foreach (var cell in m_eventTokenRewardView.Shown)
        {
            CollectEventTokemReward(cell);
            m_harvest.Celebrate([cell.Reward!], cell.Node.Position);
        }
        m_eventRewardTokenContainer.SetActive(false);
        m_cargoShipManager.RemoveEventTokens(m_guid, Index, null);
    }

    private void CollectEventTokemReward(ItemRewardView rewardView) =>
        m_rewardService.Claim(
            rewardView.Reward!,
            new RewardClaimerInfo(Vector2.Zero, ActionType.CargoShipFillBox, AnalyticsOrigin.CargoShip)
        );
}
