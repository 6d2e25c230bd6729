using Solmira.Resort.Economy.Claimers;
using Solmira.Resort.Shop.Chains;
using Solmira.Resort.Shop.PiggyBank;
using Solmira.Resort.Shop.Purchases;

namespace Solmira.Resort.Shop.Offers;

/// <summary>Starts something that is on sale for a time.</summary>
internal abstract class OfferClaimer<T>(T reward) : GrantClaimer<T>(reward)
    where T : Reward
{
    [Inject]
    private readonly TimeManager m_timeManager = null!;

    /// <summary>A row's seconds, unless a tester has overridden all timers.</summary>
    protected int Duration(int seconds) =>
        m_timeManager.ShouldOverrideTimers ? (int)m_timeManager.GeneralTimeOverride : seconds;

    protected DateTime After(int seconds) => m_timeManager.UtcNow.AddSeconds(seconds);
}

internal sealed class SpecialOfferRewardClaimer(
    SpecialOfferReward reward,
    IIAPManager manager,
    IAPService service,
    IAPPersistence persistence,
    SignalBus signalBus
) : OfferClaimer<SpecialOfferReward>(reward)
{
    protected override void OnClaim()
    {
        if (manager.GetIAPSpecialOfferDataByID(Reward.ID) is not { } data)
        {
            Log.Warning($"Cannot find offer data with ID: {Reward.ID}");
            return;
        }
        var seconds = Duration(data.DurationInSeconds);
        var end = seconds >= 1 ? After(seconds) : DateTime.MaxValue;
        var isServerSide = Info.AnalyticsItemId == AnalyticsOrigin.DDNADecisionPoint;
        persistence.InsertSpecialOffer(
            new(data.ID, data.Key, seconds, end, isServerSide, data.IsOneTimeOnly),
            () => service.OnSpecialOfferFinished(data.ID),
            seconds
        );
        signalBus.Fire(new OnSpecialOfferStartedSignal(data, persistence.RunningSpecialOffers.Count, isServerSide));
    }
}

internal sealed class PiggyBankRewardClaimer(
    PiggyBankReward reward,
    IIAPManager manager,
    IAPService service,
    IAPPersistence persistence,
    SignalBus signalBus
) : OfferClaimer<PiggyBankReward>(reward)
{
    /// <summary>A bank that is being bought keeps its gems until they are granted, even if its time has run out.</summary>
    private bool IsBeingBought =>
        persistence.CurrentPurchaseType == CurrentPurchaseType.PiggyBank
        && (manager.HasPurchaseInProgress || persistence.IsPurchasePaid);

    protected override void OnClaim()
    {
        if (persistence.RunningPiggyBank is not null || IsBeingBought)
            return;
        if (manager.GetPiggyBankDataByID(Reward.ID) is not { } data)
            Log.Error($"Cannot find piggy bank data with ID: {Reward.ID}");
        else if (Duration(data.DurationInSeconds) is var seconds and > 0)
            Start(data, seconds);
        else
            Log.Error($"Piggy Bank duration is zero, ID: {Reward.ID}");
    }

    private void Start(PiggyBankData data, int seconds)
    {
        var amount = data.ResetCurrency ? 0 : Math.Min(persistence.PiggyBankHardCurrencyAmount, data.Capacity);
        persistence.SetPiggyBankCurrencyAmount(amount);
        persistence.InsertPiggyBank(
            new(data.ID, seconds, After(seconds)),
            () => service.OnPiggyBankFinished(data.ID),
            seconds
        );
        signalBus.Fire(new OnPiggyBankAppearedSignal(data, amount));
    }
}

internal sealed class ChainOfferRewardClaimer(ChainOfferReward reward, ChainOfferManager manager)
    : OfferClaimer<ChainOfferReward>(reward)
{
    protected override void OnClaim()
    {
        if (manager.GetChainOfferData(Reward.Key) is not { } data)
            return;
        var seconds = Duration(data.Duration);
        manager.StartNewChainOffer(new(data.Key, After(seconds), seconds));
    }
}
