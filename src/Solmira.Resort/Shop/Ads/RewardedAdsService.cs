using Newtonsoft.Json;
using Solmira.Common.UI.Dialogs;
using Solmira.Resort.Economy.Payments;
using Solmira.Resort.UI;

namespace Solmira.Resort.Shop.Ads;

internal sealed record OnAdFinishedSignal(string PlacementKey, RewardedAdsAction RewardedAdAction);

internal sealed class OnIapADIsAvailableSignal;

/// <summary>The ad of one of the store's cards is over, watched or not.</summary>
internal sealed class OnIapADFinishSignal;

/// <summary>A row of "adsrewards": what one ad of a placement is worth.</summary>
internal sealed class AdsRewardsData
{
    [JsonProperty("placement_key")]
    public string PlacementKey { get; init; } = "";

    [JsonProperty("rewards", NullValueHandling = NullValueHandling.Ignore)]
    public List<Reward> Rewards { get; init; } = [];
}

internal sealed class RewardedAdsService : IRewardedAds
{
    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly GenericScreenController.Factory m_dialogFactory = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    public Dictionary<string, AdsRewardsData> AdsRewardsData { get; } = [];
    public int DefaultFallbackRewardQuantity { get; set; } = 97;
    public ItemID DefaultFallbackRewardItemID { get; set; } = ItemID.Soft_Currency;

    private GenericScreenController ErrorDialog =>
        field ??= m_dialogFactory.Create(new(null, null, "ad_reward.error.title", "ad_reward.error.description"));

    /// <summary>Of two rows for one placement, the first counts.</summary>
    public void OnLoadComplete(List<AdsRewardsData> rows) =>
        rows.ForEach(row => AdsRewardsData.TryAdd(row.PlacementKey, row));

    /// <summary>Reports a placement without a reward, and answers what to give instead.</summary>
    public ItemReward FallBack(string placement)
    {
        SendRewardErrorMessage(placement);
        return new((int)DefaultFallbackRewardItemID, DefaultFallbackRewardQuantity);
    }

    public static void SendRewardErrorMessage(string placement) =>
        Log.Error($"This placement({placement}) don't have rewards");

    public void OnAdIsNotAvailable() => m_announcer.Refuse("screen.iap.ad_not_available_float_text");

    public void OnAdFinished(string placement, RewardedAdsAction action) =>
        m_signalBus.Fire(new OnAdFinishedSignal(placement, action));

    public void OnAdFailed(AdError error, string placement)
    {
        OpenGenericErrorADScreen(error, placement);
        OnAdFinished(placement, RewardedAdsAction.ON_AD_FAILED);
    }

    public void OpenGenericErrorADScreen(AdError? error, string placement)
    {
        m_screenManager.GetScreen<GenericScreen>().Show(ErrorDialog);
        if (error is { Code: not AdError.INTERNET_FAIL_ERROR_CODE })
            Log.Error(
                $"Rewarded Ads Error\nError code: {error.Code}\nDescription: {error.Description}\nPlacement: {placement}\nFINISH"
            );
    }
}
