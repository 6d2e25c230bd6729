using Newtonsoft.Json;
using Solmira.Engine.Storage;

namespace Solmira.Resort.Shop.Purchases;

/// <summary>How far the running purchase has come.</summary>
internal enum PurchaseStepIdentify
{
    None,
    StartPurchase,

    /// <summary>Paid, and still to be saved on the backend.</summary>
    StoreValidated,

    /// <summary>Saved on the backend, and still to be granted.</summary>
    CorvaneValidated,
    InvalidPurchase,
    PurchaseFinished,
}

[StoredAs("IAPPersistence")]
internal sealed class IAPPersistence : BasePersistable<IAPPersistence>
{
    // A preference outside the game's index, like the store's open transactions: it outlives a save that is replaced.
    private const string ON_DEVICE_KEY = "running_purchase";

    [JsonProperty]
    private int m_purchaseStepIdentify;

    [JsonProperty("m_uniqueKey", NullValueHandling = NullValueHandling.Ignore)]
    public string UniqueKey { get; private set; } = "";

    [JsonProperty("current_purchase_type")]
    public CurrentPurchaseType CurrentPurchaseType { get; private set; }

    [JsonProperty("piggy_bank_hard_currency_amount")]
    public int PiggyBankHardCurrencyAmount { get; private set; }

    [JsonProperty("m_timedProducts", NullValueHandling = NullValueHandling.Ignore)]
    public List<TimedProductInfo> TimedProducts { get; } = [];

    [JsonProperty("m_runningSpecialOffers", NullValueHandling = NullValueHandling.Ignore)]
    public List<SpecialOffer> RunningSpecialOffers { get; } = [];

    /// <summary>When the next piggy bank is offered.</summary>
    [JsonProperty("m_dateTimeNewPiggyBank")]
    public DateTime? DateTimeNewPiggyBank { get; private set; }

    [JsonProperty("running_piggy_bank")]
    public PiggyBankSaveInfo? RunningPiggyBank { get; private set; }

    [JsonProperty("m_purchasedOffersWithBonus", NullValueHandling = NullValueHandling.Ignore)]
    public HashSet<string> PurchasedOffersWithBonus { get; } = [];

    public PurchaseStepIdentify PurchaseStepIdentify => (PurchaseStepIdentify)Math.Max(0, m_purchaseStepIdentify);

    /// <summary>Whether the player has paid for something that is not granted yet.</summary>
    public bool IsPurchasePaid =>
        PurchaseStepIdentify is PurchaseStepIdentify.StoreValidated or PurchaseStepIdentify.CorvaneValidated;

    public void SetPurchaseStepIdentify(PurchaseStepIdentify step) =>
        (m_purchaseStepIdentify, IsDirty) = ((int)step, true);

    public void SetProductId(string uniqueKey, CurrentPurchaseType kind)
    {
        (UniqueKey, CurrentPurchaseType, IsDirty) = (uniqueKey, kind, true);
        var gems = kind == CurrentPurchaseType.PiggyBank ? PiggyBankHardCurrencyAmount : 0;
        Preferences.Current.SetString(ON_DEVICE_KEY, uniqueKey == "" ? "" : $"{(int)kind} {gems} {uniqueKey}");
    }

    /// <summary>Another device's save, which may have taken the place of this one's, does not know what is being bought here.</summary>
    public void RecallPurchase()
    {
        if (
            Preferences.Current.GetString(ON_DEVICE_KEY).Split(' ', 3) is not [var kind, var gems, var uniqueKey]
            || uniqueKey == UniqueKey
        )
            return;
        SetPurchaseStepIdentify(PurchaseStepIdentify.StartPurchase);
        SetPiggyBankCurrencyAmount(Math.Max(PiggyBankHardCurrencyAmount, int.Parse(gems)));
        SetProductId(uniqueKey, (CurrentPurchaseType)int.Parse(kind));
    }

    /// <summary>Forgets what was being bought.</summary>
    public void EndPurchase(PurchaseStepIdentify step)
    {
        SetPurchaseStepIdentify(step);
        SetProductId("", CurrentPurchaseType.None);
    }

    public void InsertTimedProduct(TimedProductInfo timer, Action callback, int durationSeconds) =>
        Insert(TimedProducts, timer, callback, durationSeconds);

    public TimedProductInfo? GetTimedProductByID(int id) => TimedProducts.Find(timer => timer.IsEqual(id));

    public void RemoveTimedProduct(int id) => Remove(TimedProducts, id);

    public void InsertSpecialOffer(SpecialOffer offer, Action callback, int durationSeconds) =>
        Insert(RunningSpecialOffers, offer, callback, durationSeconds);

    public SpecialOffer? GetSpecialOfferByID(int id) => RunningSpecialOffers.Find(offer => offer.IsEqual(id));

    public void RemoveSpecialOffer(int id) => Remove(RunningSpecialOffers, id);

    public void InsertPiggyBank(PiggyBankSaveInfo piggyBank, Action callback, int durationSeconds)
    {
        RemovePiggyBank();
        piggyBank.StartScheduledTimer(callback, durationSeconds);
        (RunningPiggyBank, IsDirty) = (piggyBank, true);
    }

    public void RemovePiggyBank()
    {
        if (RunningPiggyBank is null)
            return;
        RunningPiggyBank.RemoveScheduledTimer();
        (RunningPiggyBank, IsDirty) = (null, true);
    }

    public void SetPiggyBankCurrencyAmount(int amount) => (PiggyBankHardCurrencyAmount, IsDirty) = (amount, true);

    public void IncreasePiggyBankCurrencyAmount(int amount) =>
        SetPiggyBankCurrencyAmount(PiggyBankHardCurrencyAmount + amount);

    public void ResetPiggyBankCurrencyAmount() => SetPiggyBankCurrencyAmount(0);

    public void AddNewPiggyBankTimeTrigger(DateTime date) => (DateTimeNewPiggyBank, IsDirty) = (date, true);

    public void AddPurchasedOfferWithBonus(string key) => IsDirty |= PurchasedOffersWithBonus.Add(key);

    public void ClearPurchasedOffersWithBonus()
    {
        PurchasedOffersWithBonus.Clear();
        IsDirty = true;
    }

    private void Insert<T>(List<T> records, T record, Action callback, int durationSeconds)
        where T : TimedRecord
    {
        Remove(records, record.ID);
        record.StartScheduledTimer(callback, durationSeconds);
        records.Add(record);
    }

    private void Remove<T>(List<T> records, int id)
        where T : TimedRecord
    {
        if (records.Find(record => record.IsEqual(id)) is { } found)
        {
            found.RemoveScheduledTimer();
            records.Remove(found);
        }
        IsDirty = true;
    }
}
