using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Shop.Ads;

namespace Solmira.Resort.Trade.Post.Screens;

/// <summary>Offers an ad that raises the chosen deal's coins and experience.</summary>
internal sealed class TradingPostADButton : Component
{
    public const string PLACEMENT = "dispensary_reward_booster";

    internal required Button m_button;

    [Inject]
    private readonly IAdvertiseManager m_advertiseManager = null!;

    [Inject]
    private readonly RewardedAdsService m_rewardedAdsService = null!;

    [Inject]
    private readonly TradeDealPersistence m_persistence = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    /// <summary>The placement is switched on, and no lesson runs.</summary>
    public bool IsOffered =>
        !m_tutorialManager.HasActiveTutorial && m_advertiseManager.IsAdActiveFromFirebase(PLACEMENT);

    public bool CanWatchTradingPostAD =>
        !m_tutorialManager.HasActiveTutorial
        && Screen.SelectedActorDeal is { HasAdBooster: false }
        && m_advertiseManager.CanShowAdPlacement(PLACEMENT);

    private TradingPostScreen Screen => field ??= m_screenManager.GetScreen<TradingPostScreen>();

    protected override void OnCreate() => m_button.Clicked += OnWatchAdsButtonClicked;

    private void OnWatchAdsButtonClicked()
    {
        if (CanWatchTradingPostAD)
            m_advertiseManager.ShowAd(
                PLACEMENT,
                OnAdSuccess,
                error => m_rewardedAdsService.OnAdFailed(error, PLACEMENT)
            );
        else
            m_rewardedAdsService.OnAdIsNotAvailable();
    }

    private void OnAdSuccess()
    {
        if (Screen.SelectedActorDeal is { } deal)
        {
            m_persistence.SetBoostedDeal(deal, true);
            Screen.OnAdSuccess(deal.Rewards);
        }
        m_rewardedAdsService.OnAdFinished(PLACEMENT, RewardedAdsAction.ON_AD_SUCCESS);
    }
}
