using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Shop.Purchases;

namespace Solmira.Resort.Shop.Offers;

/// <summary>Opens the screen of each pop-up offer that starts, once the other screens have closed. The queue is not saved.</summary>
[StoredAs("SpecialOfferService")]
internal sealed class SpecialOfferService : BasePersistable<SpecialOfferService>, IOnLoadComplete
{
    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly SpecialOfferScreenController.Factory m_controllerFactory = null!;

    [Inject]
    private readonly IAPPersistence m_persistence = null!;

    [Inject]
    private readonly IIAPManager m_iapManager = null!;

    [Inject]
    private readonly LootBoxService m_lootBoxService = null!;

    private readonly Queue<int> m_specialOfferQueue = [];

    public void OnLoadComplete()
    {
        m_signalBus.Subscribe<OnSpecialOfferStartedSignal>(OnSpecialOfferStarted);
        m_signalBus.Subscribe<OnScreenAfterHideSignal>(CheckByOnScreenAfterHideSignal);
    }

    public void ShowSpecialOfferScreen()
    {
        if (m_specialOfferQueue.Count == 0 || m_screenManager.GetScreen<SpecialOfferScreen>().IsShown())
            return;
        var id = m_specialOfferQueue.Dequeue();
        IsDirty = true;
        if (m_persistence.GetSpecialOfferByID(id) is not { } offer)
            Log.Error($"[SpecialOfferService][ShowSpecialOfferScreen] specialOffer id {id} is null");
        else if (m_iapManager.GetIAPSpecialOfferDataByID(id) is not { } data)
            Log.Warning(
                $"[SpecialOfferService][ShowSpecialOfferScreen] SpecialOffer {id} / IAPSpecialOfferData is null"
            );
        else
            Open(offer, data, "[SpecialOfferService][ShowSpecialOfferScreen]");
    }

    /// <param name="caller">Named in the warning if the store does not sell the offer.</param>
    public void Open(SpecialOffer offer, IAPSpecialOfferData data, string caller)
    {
        var storeId = data.IAPData?.GetStoreID();
        if (storeId is not null && m_iapManager.GetProductWithId(storeId) is { } product)
        {
            OfferReminder.NoteSeen();
            m_screenManager.GetScreen<SpecialOfferScreen>().Show(m_controllerFactory.Create(offer, product, data));
        }
        else
            Log.Warning($"{caller} StoreId {storeId} / Product is null");
    }

    private void OnSpecialOfferStarted(OnSpecialOfferStartedSignal signal)
    {
        if (!signal.NeedScreenShow || m_specialOfferQueue.Contains(signal.Id))
            return;
        m_specialOfferQueue.Enqueue(signal.Id);
        IsDirty = true;
        if (m_iapManager.IsInitialized && m_screenManager.ScreenStackCount == 0)
            ShowSpecialOfferScreen();
    }

    private void CheckByOnScreenAfterHideSignal(OnScreenAfterHideSignal signal)
    {
        var isMapInFront = m_screenManager.ScreenStackCount == 0 && m_lootBoxService.LootBoxQueue is [];
        if (m_iapManager.IsInitialized && (isMapInFront || signal.Screen is SpecialOfferScreen))
            ShowSpecialOfferScreen();
    }
}
