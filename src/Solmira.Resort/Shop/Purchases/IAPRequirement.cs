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

    /// <summary>Set by whoever waits for its purchase.</summary>
    public IDisposable? Wait { get; set; }

    public void Initialize(string uniqueKey, IAPData data, TargetType targetType, string store) =>
        (UniqueKey, IAPData, Target, Store) = (uniqueKey, data, targetType, store);
}

/// <summary>Starts the purchase, and calls back once it is bought. A new attempt replaces the wait of the last.</summary>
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
        Requirement.Wait?.Dispose();
        Requirement.Wait = signalBus.Subscribe<OnIAPRequirementBoughtSignal>(OnIAPBought);
    }

    private void OnIAPBought(OnIAPRequirementBoughtSignal signal)
    {
        if (signal.IAPRequirement.UniqueKey != Requirement.UniqueKey)
            return;
        Requirement.Wait?.Dispose();
        m_callback?.Invoke();
    }
}
