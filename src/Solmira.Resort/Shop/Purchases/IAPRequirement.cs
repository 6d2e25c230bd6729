using Newtonsoft.Json;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.Shop.Purchases;

/// <summary>A price in real money.</summary>
[StoredAs("IAPRequirement")]
internal sealed class IAPRequirement : Requirement, IProduct
{
    public enum TargetType
    {
        None,
        ChainOffer,
    }

    [JsonProperty("p1")]
    public string? ProductId { get; init; }

    public IAPData? IAPData { get; private set; }
    public string UniqueKey { get; private set; } = "";
    public string Store { get; private set; } = "";

    /// <summary>What it pays for.</summary>
    public TargetType Target { get; private set; }

    public void Initialize(string uniqueKey, IAPData data, TargetType targetType, string store) =>
        (UniqueKey, IAPData, Target, Store) = (uniqueKey, data, targetType, store);
}

/// <summary>Starts the purchase, and calls back at the next requirement that is bought, whichever that is.</summary>
internal sealed class IAPRequirementChecker(
    IAPRequirement requirement,
    IIAPManager manager,
    IAPService service,
    SignalBus signalBus
) : RequirementChecker<IAPRequirement>(requirement)
{
    private Action? m_callback;

    public override bool CanConsume() => !manager.HasPurchaseInProgress;

    public override void Consume(Action? callback)
    {
        service.Buy(Requirement);
        m_callback = callback;
        signalBus.Subscribe<OnIAPRequirementBoughtSignal>(OnIAPBought);
    }

    private void OnIAPBought()
    {
        signalBus.Unsubscribe<OnIAPRequirementBoughtSignal>(OnIAPBought);
        m_callback?.Invoke();
    }
}
