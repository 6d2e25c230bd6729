using Solmira.Common.UI.Dialogs;
using Solmira.Resort.UI;

namespace Solmira.Resort.Shop.Ads;

internal enum RewardedAdsAction
{
    ON_AD_FAILED,
    ON_AD_SUCCESS,
}

internal sealed record OnAdFinishedSignal(string PlacementKey, RewardedAdsAction RewardedAdAction);

/// <summary>What every ad button does around its ad: it says that there is none, that it failed, or that it is over.</summary>
internal sealed class RewardedAdsService
{
    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly GenericScreenController.Factory m_dialogFactory = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    private GenericScreenController ErrorDialog =>
        field ??= m_dialogFactory.Create(new(null, null, "ad_reward.error.title", "ad_reward.error.description"));

    public void OnAdIsNotAvailable() => m_announcer.Say("screen.iap.ad_not_available_float_text");

    public void OnAdFinished(string placement, RewardedAdsAction action) =>
        m_signalBus.Fire(new OnAdFinishedSignal(placement, action));

    public void OpenGenericErrorADScreen(AdError? error, string placement)
    {
        m_screenManager.GetScreen<GenericScreen>().Show(ErrorDialog);
        if (error is { Code: not AdError.INTERNET_FAIL_ERROR_CODE })
            Log.Error(
                $"Rewarded Ads Error\nError code: {error.Code}\nDescription: {error.Description}\nPlacement: {placement}\nFINISH"
            );
    }
}
