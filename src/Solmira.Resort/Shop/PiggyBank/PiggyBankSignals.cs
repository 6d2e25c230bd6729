namespace Solmira.Resort.Shop.PiggyBank;

internal enum PiggyMilestoneActionType
{
    Item_Added,
    Reached,
    Finished,
    Started,
    Purchased,
}

/// <param name="TimeLeft">In seconds.</param>
internal abstract record PiggyBankSignal(
    PiggyBankData Bank,
    int CurrentCurrencyValue,
    int TimeLeft,
    PiggyMilestoneActionType PiggyMilestoneActionType
)
{
    public int AmountAdded { get; init; }
    public int ReachedMilestoneIndex { get; init; }
    public string CurrencyOrigin { get; init; } = "";
    public string UniqueKey => Bank.UniqueKey;
    public int TotalOfMilestones => Bank.Milestones.Count;
    public int TotalDuration => Bank.DurationInSeconds;
    public int LastMilestoneValue => Bank.Capacity;
    public string StoreID => Bank.Store;
    public string? GoogleOrAppleID => Bank.IAPData?.GetStoreID();
}

internal sealed record OnPiggyBankAppearedSignal(PiggyBankData Bank, int CurrentCurrencyValue)
    : PiggyBankSignal(Bank, CurrentCurrencyValue, Bank.DurationInSeconds, PiggyMilestoneActionType.Started);

internal sealed record OnPiggyBankMilestoneUpdatedSignal(
    PiggyBankData Bank,
    int CurrentCurrencyValue,
    int TimeLeft,
    PiggyMilestoneActionType PiggyMilestoneActionType
) : PiggyBankSignal(Bank, CurrentCurrencyValue, TimeLeft, PiggyMilestoneActionType);

internal sealed record OnPiggyBankBoughtSignal(PiggyBankData Bank, int CurrentCurrencyValue, int TimeLeft)
    : PiggyBankSignal(Bank, CurrentCurrencyValue, TimeLeft, PiggyMilestoneActionType.Purchased);

/// <summary>The bank has run out, or has been bought.</summary>
internal sealed record OnPiggyBankFinishedSignal(int ID);
