using Newtonsoft.Json;

namespace Solmira.Resort.Shop.Chains;

/// <summary>A chain offer that is running. Its countdown is not saved, and stops with the scene.</summary>
[StoredAs("ChainOffer")]
internal sealed class ChainOffer()
{
    private Routine? m_countdown;

    public ChainOffer(string key, DateTime endDate, int duration)
        : this() => (Key, EndDate, Duration) = (key, endDate, duration);

    [JsonProperty("key")]
    public string Key { get; init; } = "";

    [JsonProperty("end_date")]
    public DateTime EndDate { get; private set; }

    [JsonProperty("duration")]
    public int Duration { get; init; }

    public void SetEndDate(DateTime date) => EndDate = date;

    public void StartScheduledTimer(Action<ChainOffer> callback, int durationSeconds)
    {
        RemoveScheduledTimer();
        m_countdown = Coroutiner.WaitForSeconds(() => callback(this), durationSeconds);
    }

    public void RemoveScheduledTimer() => m_countdown?.Stop();
}

[StoredAs("ChainOfferPersistence")]
internal sealed class ChainOfferPersistence : BasePersistable<ChainOfferPersistence>
{
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly List<ChainOffer> m_activeChainOffers = [];

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    private readonly Dictionary<string, int> m_chainOfferProgress = [];

    public IReadOnlyList<ChainOffer> ActiveChainOffers => m_activeChainOffers;

    /// <summary>Takes the place of a running offer of the same key, and keeps its progress.</summary>
    public void AddChainOffer(ChainOffer offer, Action<ChainOffer> callback, int duration)
    {
        DeleteChainOffer(offer.Key, resetProgress: false);
        offer.StartScheduledTimer(callback, duration);
        m_activeChainOffers.Add(offer);
        IsDirty = true;
    }

    public ChainOffer? GetChainOfferActive(string key) => m_activeChainOffers.Find(offer => offer.Key == key);

    /// <summary>A step's key is its offer's, an underscore and a number.</summary>
    public ChainOffer? GetChainOfferByStepKey(string stepKey) =>
        GetChainOfferActive(stepKey[..Math.Max(0, stepKey.LastIndexOf('_'))]);

    /// <summary>The step that is open, from 1.</summary>
    public int GetChainOfferProgress(string key) => m_chainOfferProgress.GetValueOrDefault(key, 1);

    public void IncrementChainOfferProgress(string key) =>
        (m_chainOfferProgress[key], IsDirty) = (GetChainOfferProgress(key) + 1, true);

    public void DeleteChainOffer(ChainOffer offer, bool resetProgress)
    {
        offer.RemoveScheduledTimer();
        m_activeChainOffers.Remove(offer);
        if (resetProgress)
            m_chainOfferProgress.Remove(offer.Key);
        IsDirty = true;
    }

    public void DeleteChainOffer(string key, bool resetProgress)
    {
        if (GetChainOfferActive(key) is { } offer)
            DeleteChainOffer(offer, resetProgress);
    }
}
