using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Shop.Ads;

namespace Solmira.Resort.Production.Workshops;

// One advert shortens the jobs of all machines.
internal sealed partial class WorkshopScreen
{
    private const string WORKSHOP_BASE_TYPE_KEY = "workshop";
    private const string AD_PLACEMENT_BASE_KEY = "{0}_speed_up";
    private const string AD_PERCENTAGE_BASE_KEY = "{0}_speed_up_percentage";
    private const string AD_MIN_VALUE_BASE_KEY = "{0}_speed_up_min_value";
    private const string AD_BUTTON_LOCALIZATION_BASE_KEY = "screen.{0}.speed_up_ad_cooldown_text";

    internal required Button m_speedUpAdButton;
    internal required Label m_speedUpAdText;

    [Inject]
    private readonly IAdvertiseManager m_advertiseManager = null!;

    [Inject]
    private readonly RewardedAdsService m_rewardedAdsService = null!;

    [Inject]
    private readonly FactoryPersistence m_persistence = null!;

    private AdvertiseSpeedUpBase? m_adCooldown;

    private string Placement => Controller.WorkshopAdPlacementKey;

    public string GetCurrentPlacementType() =>
        Controller.GetGameFactory().GetFactoryCategoryKey(WORKSHOP_BASE_TYPE_KEY);

    public void ResetSpeedUpAdCooldown()
    {
        m_persistence.ResetSpeedUpAdCooldown(CurrentFactory.Guid);
        UpdateSpeedUpAdButton();
    }

    private string AdKey(string format) => string.Format(format, GetCurrentPlacementType());

    private void SetAdInfo()
    {
        SetAdVariablesForController();

        // The producer before the arrow may have had another rule.
        m_adCooldown?.UnsubscribeSignals();
        m_adCooldown = Controller.GetGameFactory().GetAdvertiseSpeedUp();
        m_adCooldown.SetPlayerFactory(CurrentFactory);
        m_adCooldown.SubscribeSignals();
    }

    private void SetAdVariablesForController() =>
        Controller.SetAdVariables(
            AdKey(AD_PERCENTAGE_BASE_KEY),
            AdKey(AD_MIN_VALUE_BASE_KEY),
            AdKey(AD_PLACEMENT_BASE_KEY)
        );

    private void UpdateSpeedUpAdButton()
    {
        var isAvailable = Controller.IsWorkshopAdAvailable();
        m_speedUpAdButton.Node.SetActive(isAvailable);
        if (isAvailable)
            m_speedUpAdText.Text = GetTimeToDecreaseText();
    }

    private string GetTimeToDecreaseText()
    {
        var time = TimeSpan.FromSeconds(Controller.GetValueToDecreaseInSeconds());
        return $"{m_i18N.Get(AdKey(AD_BUTTON_LOCALIZATION_BASE_KEY))} {time.FormatTimeWithoutZeros()}";
    }

    private void OnSpeedUpAdButtonClicked()
    {
        if (Controller.IsWorkshopAdAvailable())
            m_advertiseManager.ShowAd(Placement, OnAdSuccess, OnAdFail);
        else
            m_rewardedAdsService.OnAdIsNotAvailable();
    }

    private void OnAdSuccess()
    {
        Controller.DecreaseJobsTime();
        Controller.SetAdCooldown();
        m_rewardedAdsService.OnAdFinished(Placement, RewardedAdsAction.ON_AD_SUCCESS);
        LoadWorkshopScreenItems();
        UpdateSpeedUpAdButton();
    }

    private void OnAdFail(AdError error) => m_rewardedAdsService.OnAdFailed(error, Placement);
}
