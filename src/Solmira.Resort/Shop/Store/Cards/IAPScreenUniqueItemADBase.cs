using Solmira.Common.UI.Feedback;
using Solmira.Resort.Economy.Payments;
using Solmira.Resort.Shop.Ads;

namespace Solmira.Resort.Shop.Store.Cards;

/// <summary>A ware for watching an ad. Its price is grey while there is none.</summary>
internal abstract class IAPScreenUniqueItemADBase(string placement) : IAPScreenProductItem
{
    private static readonly Color s_inactiveIconColor = Theme.Stone.Base;

    [Inject]
    private readonly AdvertiseScheduler m_scheduler = null!;

    [Inject]
    private readonly IAdvertiseManager m_advertiseManager = null!;

    [Inject]
    private readonly RewardedAdsService m_rewardedAds = null!;

    public override void OnBuy()
    {
        Refresh();
        if (CanWatchADS())
            m_advertiseManager.ShowAd(placement, OnADSuccess, OnADFailed);
        else
            m_rewardedAds.OnAdIsNotAvailable();
    }

    public void OnADSuccess()
    {
        m_iapService.OnBuyingAdsFinish(BurstOrigin, placement, AnalyticsOrigin.IAPStoreADS, doExplosion: true);
        Refresh();
        if (!CanWatchADS())
            m_scheduler.StartRefreshADCountdown();
        m_signalBus.Fire<OnIapADFinishSignal>();
        m_rewardedAds.OnAdFinished(placement, RewardedAdsAction.ON_AD_SUCCESS);
    }

    public void OnADFailed(AdError error)
    {
        m_rewardedAds.OnAdFailed(error, placement);
        m_signalBus.Fire<OnIapADFinishSignal>();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (CanWatchADS())
            m_scheduler.StopRefreshADCountdown();
        else
            m_scheduler.ResetRefreshADCountdown();
    }

    protected override void OnStart()
    {
        base.OnStart();
        Listen<OnIapADIsAvailableSignal>(Refresh);
    }

    protected override void ShowPrice()
    {
        Parts.Price.Show(m_i18N.Get("screen.iap.get_it"), Art.Get("resort/icons/film"));
        Refresh();
    }

    private bool CanWatchADS() => HasNotification = m_advertiseManager.CanShowAdPlacement(placement);

    private void Refresh() => ChangeButtonState(CanWatchADS());

    private void ChangeButtonState(bool isOn)
    {
        Parts.Price.Dress(isOn ? ButtonStyle.Primary : ButtonStyle.Stone);
        Parts.Price.Icon.Color = isOn ? Color.White : s_inactiveIconColor;
        m_assetService.ChangeFontByPreset(Parts.Price.Text, isOn ? FontStyleType.Green : FontStyleType.Gray);
    }
}

internal sealed class IAPScreenRewardedAdsItem() : IAPScreenUniqueItemADBase(PLACEMENT)
{
    public const string PLACEMENT = "iap_store_hard_currency";

    public static Node Template()
    {
        var parts = CardParts.Make("pink", ButtonStyle.Stone);
        return parts.Assemble(new IAPScreenRewardedAdsItem { Parts = parts });
    }
}

internal sealed class IAPScreenFertilizerADItem() : IAPScreenUniqueItemADBase(PLACEMENT)
{
    public const string PLACEMENT = "iap_store_fertilizer";

    public static Node Template()
    {
        var parts = CardParts.Make("blue", ButtonStyle.Stone);
        return parts.Assemble(new IAPScreenFertilizerADItem { Parts = parts });
    }
}
