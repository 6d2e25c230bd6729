using Solmira.Common.Platform.Billing;

namespace Solmira.Resort.Economy.Payments;

internal sealed record OnProductPurchaseFailedSignal(BillingProduct Product, BillingFailure Reason);

/// <summary>A purchase for real money has been granted and confirmed. Its quantities are without any bonus.</summary>
internal sealed record OnProductPurchaseSuccessSignal(
    BillingProduct Product,
    IReadOnlyList<Reward> Rewards,
    string RewardKey,
    string StoreGroup,
    string PurchaseType
)
{
    public string RewardGroup { get; init; } = "";
    public int RewardQuantity { get; init; } = 1;
    public float IapDataAnalyticsCost { get; init; }
    public bool WasDouble { get; init; }

    /// <summary>Set for every card of the store, whatever it sells.</summary>
    public bool IsHardCurrency { get; init; }
}

/// <summary>A building of the store has been paid for with an item.</summary>
internal sealed class OnBuildingPurchaseSuccessSignal;

internal sealed class OnBuildingPurchaseFailedSignal;
