using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.UI;

namespace Solmira.Resort.Shop.Chains;

/// <summary>Starts, advances and ends chain offers.</summary>
internal sealed partial class ChainOfferManager : IOnLoadComplete
{
    public const string CHAIN_OFFER_COMPLETED_DIALOG = "offer.completed_chain_offer";

    private const int MINUTES_TO_FINISH_COMPLETED_OFFER = 5;

    private static readonly RewardClaimerInfo s_claimerInfo = new(
        default,
        ActionType.ChainOffer,
        AnalyticsOrigin.ChainOffer,
        "ChainOfferScreen"
    );

    [Inject]
    private readonly ChainOfferPersistence m_persistence = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly IDialogService m_dialogService = null!;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    public List<ChainOfferData> ChainOfferDatas { get; private set; } = [];

    public void Initialize(List<ChainOfferData> chainOfferDatas)
    {
        ChainOfferDatas = chainOfferDatas;
        m_signalBus.Subscribe<OnIAPRequirementBoughtSignal>(OnIAPRequirementBought);
        m_signalBus.Subscribe<OnChainOfferStepBoughtSignal>(OnChainOfferStepBought);
    }

    public void OnLoadComplete()
    {
        m_signalBus.Subscribe<OnScreenAfterHideSignal>(() => TryShowChainOffer());
        RescheduleChainOffers(showPopUpChainOffers: true);
    }

    public void OnApplicationFocus(OnApplicationFocusSignal signal)
    {
        if (signal.Focus)
            RescheduleChainOffers(showPopUpChainOffers: false);
    }

    public void RescheduleChainOffers(bool showPopUpChainOffers)
    {
        foreach (var offer in m_persistence.ActiveChainOffers.ToList())
            RescheduleChainOffer(offer, showPopUpChainOffers);
    }

    public void RescheduleChainOffer(ChainOffer offer, bool showPopUpChainOffers)
    {
        var secondsLeft = (int)(offer.EndDate - m_timeManager.UtcNow).TotalSeconds;
        if (secondsLeft < 1)
        {
            FinishChainOffer(offer);
            return;
        }
        offer.StartScheduledTimer(FinishChainOffer, secondsLeft);
        if (showPopUpChainOffers)
            CheckChainOfferPopUp(offer, running => m_reminder.RemindNext(() => TryShowChainOffer(running)));
    }

    public void StartNewChainOffer(ChainOffer offer)
    {
        m_persistence.AddChainOffer(offer, FinishChainOffer, offer.Duration);
        m_signalBus.Fire(new OnChainOfferStartedSignal(offer, GetChainOfferData(offer.Key)));
        CheckChainOfferPopUp(offer);
    }

    public void FinishChainOffer(string key) => FinishChainOffer(m_persistence.GetChainOfferActive(key));

    public void FinishChainOffer(ChainOffer? offer)
    {
        if (offer is null)
            return;
        var progress = m_persistence.GetChainOfferProgress(offer.Key);
        m_persistence.DeleteChainOffer(offer, resetProgress: true);
        m_chainOffersToShow.Remove(offer.Key);
        m_signalBus.Fire(new OnChainOfferFinishedSignal(offer, GetChainOfferData(offer.Key), progress));
    }

    /// <summary>The finished row stays on show for a few minutes.</summary>
    public void CompleteChainOffer(string key)
    {
        if (m_persistence.GetChainOfferActive(key) is not { } offer)
            return;
        offer.SetEndDate(m_timeManager.UtcNow.AddMinutes(MINUTES_TO_FINISH_COMPLETED_OFFER));
        m_persistence.IsDirty = true;
        RescheduleChainOffer(offer, showPopUpChainOffers: false);
        m_dialogService.ShowDialog(CHAIN_OFFER_COMPLETED_DIALOG);
    }

    /// <summary>
    /// Grants a step that has been paid for. If its offer has ended meanwhile, that is all, and so it is for money if another
    /// device's save has put the offer back.
    /// </summary>
    public void TakeStep(ChainOfferStepData step)
    {
        var offer = m_persistence.GetChainOfferByStepKey(step.Key);
        var isNext = IsChainOfferOnCorrectStep(offer, step);
        if (offer is not null && !isNext && step.Requirements is not [IAPRequirement, ..])
            return;
        if (step.Rewards is [var reward, ..])
            m_rewardService.ForceClaim(reward, s_claimerInfo);
        if (!isNext || GetChainOfferDataByStepKey(step.Key) is not { } data)
            return;
        m_persistence.IncrementChainOfferProgress(offer!.Key);
        m_signalBus.Fire(new OnChainOfferStepBoughtSignal(offer, data, step.StepIndex));
    }

    public bool IsChainOfferOnCorrectStep(ChainOffer? offer, ChainOfferStepData? step) =>
        offer is not null && m_persistence.GetChainOfferProgress(offer.Key) == step?.StepIndex;

    public ChainOfferData? GetChainOfferData(string key) =>
        Find(data => data.Key == key, $"GetChainOfferData]: Chain offer with key \"{key}\"");

    public ChainOfferData? GetChainOfferDataByStepKey(string stepKey) =>
        Find(
            data => data.ChainOfferStepDatas.Exists(step => step.Key == stepKey),
            $"GetChainOfferDataByStepKey]: Chain offer for step key \"{stepKey}\""
        );

    public ChainOfferStepData? GetChainOfferStepData(string stepKey) =>
        GetChainOfferDataByStepKey(stepKey)?.ChainOfferStepDatas.Find(step => step.Key == stepKey);

    private ChainOfferData? Find(Predicate<ChainOfferData> isSought, string sought)
    {
        var data = ChainOfferDatas.Find(isSought);
        if (data is null)
            Log.Error($"[ChainOfferManager.{sought} not found!");
        return data;
    }

    private void OnIAPRequirementBought(OnIAPRequirementBoughtSignal signal)
    {
        if (
            signal.IAPRequirement is { Target: IAPRequirement.TargetType.ChainOffer } price
            && GetChainOfferStepData(price.UniqueKey) is { } step
        )
            TakeStep(step);
    }

    private void OnChainOfferStepBought(OnChainOfferStepBoughtSignal signal)
    {
        if (signal.StepIndex == signal.ChainOfferData.ChainOfferStepDatas.Count)
            CompleteChainOffer(signal.ChainOffer.Key);
    }
}
