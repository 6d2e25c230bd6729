using Solmira.Common.Core.Audio;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Shop.PiggyBank;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.UI;

namespace Solmira.Resort.Trade.Post.Screens;

// What the three buttons under the counter do.
internal sealed partial class TradingPostScreen
{
    private const string COMPLETE_DEAL_SOUND = "play_ui_tradingpost_deal_complete";

    internal required DealCelebration m_celebration;

    [Inject]
    private readonly IAPService m_iapService = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly BuyMissingItemScreenController.Factory m_missingItems = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    private void CompleteDeal()
    {
        if (SelectedActorDeal is not { } deal)
            return;
        if (m_tradeDealService.CanFinish(deal))
            Finish(deal);
        else if (!deal.IsUnlocked(m_timeManager))
            m_announcer.Refuse("floating_text.trade_not_ready");
        else
            m_missingItems.Offer(deal.Requirements, () => Finish(deal), ActionType.TradingPostDeal);
    }

    private void Finish(TradeDeal deal)
    {
        // While the player was buying, an event's end may have taken the deal, or a daily task its goods.
        if (deal != SelectedActorDeal || SelectedView is not { } card || !m_tradeDealService.CanFinish(deal))
        {
            Refresh();
            return;
        }
        EnableDealButtons(false);
        PlaySound(COMPLETE_DEAL_SOUND);
        foreach (var (place, reward) in deal.Rewards.Index().ToList())
            deal.Rewards[place] = m_tradeDealManager.GetPaidReward(deal, reward);
        Celebrate(deal, card);
        card.Node.SetActive(false);

        // The row is not drawn between the old deal's going and the new one's coming.
        m_ignoreRefresh = m_tradeDealManager.AllDeals.Count <= m_tradeDealService.GetMaxDealsAmount();
        m_tradeDealService.FinishAndCreateNewOne(deal);
        m_iapService.IncreasePiggyBankReward(PiggyBankRewardType.TradingPost);
        MilestonesTab.UpdateMilestones();
    }

    private void Celebrate(TradeDeal deal, TradeDealView card)
    {
        var paid = deal.Rewards.FindAll(m_tradeDealManager.IsShownReward);
        m_celebration.End();
        if (m_spawnedVisitor is null || SpawnVisitor(deal.VisitorId, m_celebration.m_stage) is not { } served)
            return;
        served.Node.LocalScale = m_spawnedVisitor.Node.LocalScale;
        var goods = m_requirementViews.Where(basket => basket.Node.IsActiveSelf).Select(basket => basket.Icon);
        m_celebration.Play(served, goods, paid, card.Node);
    }

    private void SkipDeal()
    {
        if (SelectedActorDeal is not { } deal)
            return;
        m_tradeDealService.SkipAndCreateDeal(deal);
        EnableDealButtons(false);
        SelectedView?.Node.SetActive(false);
        var others = m_tradeDealManager.AllDeals.OfType<TradeDeal>().ToList();
        m_previousSelectedDeal = (others.Find(m_tradeDealService.CanFinish) ?? others.LastOrDefault())?.Index ?? 0;
        Refresh();
        ScrollToSelection();
    }

    private void OnUseCoupon()
    {
        if (SelectedActorDeal is not { } deal)
            return;
        m_confirmCoupon.Guard(
            needsAsking: m_tradeDealService.CanFinish(deal),
            () =>
            {
                if (deal.IsUnlocked(m_timeManager))
                    RedeemCoupon(deal);
                CompleteDeal();
            }
        );
    }

    private void RedeemCoupon(TradeDeal deal)
    {
        foreach (var asked in deal.Requirements.OfType<ItemRequirement>())
        {
            Supply(asked.ItemId, asked.Quantity);
            // Somebody may take the goods the moment that they are there, and the coupon must still pay the deal.
            if (asked.Quantity - m_storageManager.GetItemAmount(asked.ItemId) is > 0 and var taken)
                Supply(asked.ItemId, taken);
        }
        m_storageManager.RemoveCoupon(
            (int)ItemID.Trading_Post_Deal_Coupom,
            1,
            ActionType.Upgrade,
            AnalyticsOrigin.Building,
            TradeDealService.TRADING_POST_KEY,
            "TradingPostDeal"
        );

        void Supply(int item, int amount) =>
            m_storageManager.AddItem(item, amount, ActionType.Deal, AnalyticsOrigin.VisitorDeal, true, "Coupon");
    }

    private void PlaySound(string sound) => m_audioManager.PostEvent(sound, m_audioManager.Node);
}
