using Solmira.Common.UI.Feedback;
using Solmira.Resort.Events.Screens.Results;
using Solmira.Resort.Shop.Construction;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Guilds.Regattas.Screens;

internal sealed record RegattaRewardScreenController(int Position, int RegattaId) : IScreenController;

/// <summary>The prize-giving on the quay: the guild's place, and its rewards, which one tap claims.</summary>
internal sealed partial class RegattaRewardScreen : UIScreen<RegattaRewardScreenController>
{
    internal required Button m_claimButton;
    internal required EventRankPositionCardView m_cardView;
    internal required CellList<EventHeroMomentRewardView> m_rewardViews;
    internal required ScrollView m_scrollRect;
    internal required HostFigure m_host;

    [Inject]
    private readonly RegattaManager m_regattaManager = null!;

    [Inject]
    private readonly RegattaPersistence m_persistence = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IShopItemManager m_shopItemManager = null!;

    [Inject]
    private readonly CurrencyService m_currencyService = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    /// <summary>A copy, since the manager's are gone for a moment whenever the window regains focus.</summary>
    private List<Reward> m_rewards = [];

    protected override void OnInit() => m_claimButton.Clicked += OnClaimReward;

    protected override void OnBeforeShow()
    {
        m_rewards = [.. m_regattaManager.RegattaRewards];
        var (place, ordinal) = (Controller.Position, Extensions.GetOrdinalNumberString(Controller.Position));
        m_cardView.SetCardView(place, hasLeaderboard: true, ordinal);
        m_rewardViews.Show(
            m_rewards.Select(PrizeOf).OfType<Prize>(),
            (card, prize) =>
                card.Construct(
                    prize.Icon,
                    prize.Name,
                    prize.Quantity,
                    "",
                    isLocked: false,
                    place,
                    ordinal,
                    FontStyleType.Brown,
                    prize.Item,
                    prize.ShopItem
                )
        );
        m_scrollRect.ScrollToStart();
    }

    protected override void OnAfterShow()
    {
        if (m_persistence.HasJoined)
            m_host.Cheer();
        else
            Hide();
    }

    /// <summary>Null for a reward that gets no card. It is granted all the same.</summary>
    private Prize? PrizeOf(Reward reward)
    {
        if (reward is ItemReward goods)
        {
            var item = m_itemManager.GetItem(goods.ItemId);
            var quantity = m_currencyService.GetMultipliedHardCurrencyValueAsText(goods.Quantity, item.Id);
            return new(m_assetService.GetItemSprite(item), item.Name, quantity, item, null);
        }
        if (reward is not IshopItemReward building)
            return null;
        if (m_shopItemManager.GetShopItemById(building.ShopItemId) is not { } shopItem)
        {
            Log.Warning($"ShopItem with ID {building.ShopItemId} is null");
            return null;
        }
        var model = m_shopItemManager.GetBuildingModelByShopItem(shopItem);
        return new(
            m_assetService.GetBuildingSpriteByLevel(model.Key, 1),
            model.Name,
            $"{building.Quantity}",
            null,
            shopItem
        );
    }

    private void OnClaimReward()
    {
        if (m_rewards is [])
            return;
        var claimed = new OnRegattaRewardsClaimedSignal(
            m_persistence.JoinedGuildID ?? "",
            m_persistence.JoinedGuildName ?? "",
            m_persistence.CompletedTasks,
            m_persistence.ExpiredTasks,
            m_persistence.DiscardedTasks,
            m_persistence.TasksCount,
            m_persistence.SpeedUpTasks,
            m_persistence.GetPlayerScore()
        );
        (var rewards, m_rewards) = (m_rewards, []);
        m_explosionService.DoRewardExplosion(rewards, m_claimButton.Node.Position);
        m_rewardService.ForceClaim(
            rewards,
            new RewardClaimerInfo(
                Vector2.Zero,
                ActionType.Other,
                AnalyticsOrigin.Regatta,
                $"Regatta ID: {Controller.RegattaId}"
            )
        );
        m_persistence.OnRewardClaimed(Controller.RegattaId);
        m_signalBus.Fire(claimed);
        m_regattaManager.CloseRegatta();
        Hide();
    }

    private sealed record Prize(Sprite? Icon, string Name, string Quantity, IItem? Item, IShopItem? ShopItem);
}
