using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Shop.Ads;
using static Solmira.Resort.Production.Factories.FactoryScreen;

namespace Solmira.Resort.Production.Factories;

// Watching an advert takes a share of its time off the job.
internal sealed partial class MainJobItemView
{
    internal required Button m_speedAdButton;
    internal required Label m_speedAdText;

    [Inject]
    private readonly IAdvertiseManager m_advertiseManager = null!;

    [Inject]
    private readonly RewardedAdsService m_rewardedAdsService = null!;

    [Inject]
    private readonly FactoryPersistence m_factoryPersistence = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    private GameFactory GameFactory =>
        m_gameFactoryManager.GetGameFactory(CurrentBuilding.Id, CurrentBuilding.Model.Id);

    private string GetCurrentPlacementType() => GameFactory.GetFactoryCategoryKey(FACTORY_AD_BASE_TYPE_PLACEMENT);

    private string AdKey(string format) => string.Format(format, GetCurrentPlacementType());

    private string GetFactoryAdPlacement() => AdKey(FACTORY_AD_PLACEMENT_BASE_KEY);

    private bool CanShowAd() =>
        !m_tutorialManager.HasActiveTutorial
        && GameFactory.GetAdvertiseSpeedUp().IsReady()
        && m_advertiseManager.CanShowAdPlacement(GetFactoryAdPlacement());

    private float GetValueToDecreaseInSeconds(JobItem jobItem) =>
        MathF.Max(
            m_settings.Get("ADs", AdKey(FACTORY_AD_MIN_VALUE_BASE_KEY), 120),
            m_settings.Get("ADs", AdKey(FACTORY_AD_PERCENTAGE_BASE_KEY), 25) / 100f * jobItem.TimeToComplete
        );

    private string GetTimeToDecreaseText(JobItem jobItem) =>
        $"{m_i18N.Get(AdKey(FACTORY_AD_BASE_TEXT))} {TimeSpan.FromSeconds(GetValueToDecreaseInSeconds(jobItem)).FormatTimeWithoutZeros()}";

    private void RefreshAdButton()
    {
        m_speedAdButton.Node.SetActive(CanShowAd());
        if (m_speedAdButton.Node.IsActiveSelf)
            m_speedAdText.Text = GetTimeToDecreaseText(JobItem!);
    }

    private void OnAdButtonClicked()
    {
        if (CanShowAd())
            m_advertiseManager.ShowAd(GetFactoryAdPlacement(), OnAdSuccess, OnAdFail);
        else
            m_rewardedAdsService.OnAdIsNotAvailable();
    }

    private void OnAdSuccess()
    {
        m_rewardedAdsService.OnAdFinished(GetFactoryAdPlacement(), RewardedAdsAction.ON_AD_SUCCESS);
        if (JobItem is not { StartTime: { } start, IsCompleted: false })
            return;
        JobItem.StartTime = start.AddSeconds(-GetValueToDecreaseInSeconds(JobItem));
        m_factoryPersistence.SetSpeedUpCooldown(m_playerFactory.Guid, JobItem.GetDateToComplete());
        UpdateTimerText(JobItem);
    }

    private void OnAdFail(AdError error) => m_rewardedAdsService.OnAdFailed(error, GetFactoryAdPlacement());
}
