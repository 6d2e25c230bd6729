using Solmira.Resort.Shop.Ads;
using Solmira.Resort.Shop.PiggyBank;

namespace Solmira.Resort.Shop.Purchases;

// The countdowns of free products, offers and the piggy bank; the dots of the counters; the filling of the bank.
internal sealed partial class IAPService : IOnLoadComplete
{
    [Inject]
    private readonly AdvertiseScheduler m_adScheduler = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject(HUDCurrency.SOFTCURRENCY_INSTANCE_ID)]
    private readonly HUDCurrency m_hudSoftCurrency = null!;

    [Inject(HUDCurrency.HARDCURRENCY_INSTANCE_ID)]
    private readonly HUDCurrency m_hudHardCurrency = null!;

    public void OnLoadComplete()
    {
        ReloadTimers();
        m_signalBus.Subscribe<OnApplicationFocusSignal>(OnApplicationFocus);
    }

    /// <summary>Starts every countdown again from its saved date. What is overdue ends in the next frame.</summary>
    public void ReloadTimers()
    {
        ScheduleAllStartedTimedProductsOnLoad();
        foreach (var offer in m_persistence.RunningSpecialOffers.ToList())
            Schedule(offer);
        if (m_persistence.RunningPiggyBank is { } bank)
            bank.StartScheduledTimer(() => OnPiggyBankFinished(bank.ID), SecondsUntil(bank.EndDate));
    }

    public void ScheduleAllStartedTimedProductsOnLoad()
    {
        foreach (var timer in m_persistence.TimedProducts.Where(timer => timer.HasStarted()))
            timer.StartScheduledTimer(() => OnTimedProductTimeCompleted(timer.ID), SecondsUntil(timer.EndDate!.Value));
        UpdateNotifications();
    }

    public void OnTimedProductTimeCompleted(int id)
    {
        m_persistence.RemoveTimedProduct(id);
        ShowNotifications(true);
    }

    public void OnSpecialOfferFinished(int id)
    {
        var key = m_persistence.GetSpecialOfferByID(id)?.Key ?? m_manager.GetIAPSpecialOfferDataByID(id)?.Key;
        m_persistence.RemoveSpecialOffer(id);
        m_signalBus.Fire(new OnSpecialOfferFinishedSignal(key ?? ""));
    }

    public void OnPiggyBankFinished(int id)
    {
        m_persistence.RemovePiggyBank();
        m_signalBus.Fire(new OnPiggyBankFinishedSignal(id));
    }

    /// <summary>Of the active set, or -1.</summary>
    public int GetSpecialOfferIDByKey(string key)
    {
        if (
            m_manager.AllSpecialOffers.FirstOrDefault(offer =>
                offer.Key == key && IsActiveSpecialOfferStore(offer.Store)
            ) is
            { } found
        )
            return found.ID;
        Log.Warning($"Cannot find special offer id with key: {key}");
        return -1;
    }

    /// <summary>Whether the store has something to take for free.</summary>
    public bool HasNotification() =>
        m_manager.HasTimedProducts && m_persistence.TimedProducts is []
        || m_manager.AllProducts.Any(IsWaitingToBeTaken)
        || ShouldShowNotificationForAd();

    public bool ShouldShowNotificationForAd() =>
        m_adScheduler.Initialized ? m_adScheduler.CanNotificate : m_adScheduler.CanShowIapAD();

    public void IncreasePiggyBankReward(PiggyBankRewardType type)
    {
        if (m_persistence.RunningPiggyBank is not { } running)
            return;
        if (m_manager.GetPiggyBankDataByID(running.ID) is not { } bank)
        {
            m_persistence.RemovePiggyBank();
            return;
        }
        var (before, added) = (m_persistence.PiggyBankHardCurrencyAmount, bank.ValueOf(type));
        if (before >= bank.Capacity || added < 1)
            return;
        m_persistence.IncreasePiggyBankCurrencyAmount(Math.Min(added, bank.Capacity - before));

        var (amount, next) = (
            m_persistence.PiggyBankHardCurrencyAmount,
            bank.Milestones.FindIndex(milestone => milestone > before)
        );
        var action =
            amount < bank.Milestones[next] ? PiggyMilestoneActionType.Item_Added
            : amount < bank.Capacity ? PiggyMilestoneActionType.Reached
            : PiggyMilestoneActionType.Finished;
        m_signalBus.Fire(
            new OnPiggyBankMilestoneUpdatedSignal(bank, amount, SecondsUntil(running.EndDate), action)
            {
                AmountAdded = added,
                ReachedMilestoneIndex = action == PiggyMilestoneActionType.Item_Added ? next : next + 1,
                CurrencyOrigin = $"{type}",
            }
        );
    }

    private int SecondsUntil(DateTime date) => (int)(date - m_timeManager.UtcNow).TotalSeconds;

    private bool IsWaitingToBeTaken(IAPStoreProduct product) =>
        product is { IsFree: true, RefreshTimeSeconds: > 0 }
        && IsActiveStore(product.Store)
        && m_persistence.GetTimedProductByID(product.ID)?.IsCompleted(m_timeManager.UtcNow) != false;

    private void Schedule(SpecialOffer offer)
    {
        // It was saved by its key alone.
        if (offer.ID == 0)
            (offer.ID, m_persistence.IsDirty) = (GetSpecialOfferIDByKey(offer.Key), true);
        if (offer.ID == -1)
            m_persistence.RemoveSpecialOffer(offer.ID);
        else
            offer.StartScheduledTimer(() => OnSpecialOfferFinished(offer.ID), SecondsUntil(offer.EndDate));
    }

    private void OnApplicationFocus(OnApplicationFocusSignal signal)
    {
        if (signal.Focus)
            ReloadTimers();
    }

    private void UpdateNotifications() => ShowNotifications(HasNotification());

    private void ShowNotifications(bool state)
    {
        m_hudSoftCurrency.ShowNotification(state);
        m_hudHardCurrency.ShowNotification(state);
    }
}
