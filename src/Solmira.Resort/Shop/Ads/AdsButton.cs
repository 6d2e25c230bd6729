using Solmira.Resort.Economy.Payments;
using Solmira.Resort.UI;

namespace Solmira.Resort.Shop.Ads;

/// <summary>
/// Plays a rewarded video when its node's button is clicked. Without a video, the button is soon switched off.
/// Nothing calls this yet.
/// </summary>
internal sealed class AdsButton(string placementName) : Component
{
    private const float CHECK_SECONDS = 1;

    [Inject]
    private readonly IAdvertiseManager m_advertiseManager = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    private float m_timeToCheckIfAds;

    public Action? OnAdsSuccess { get; set; }
    public Action<AdError>? OnAdsFail { get; set; }
    public Button Button => field ??= Node.Get<Button>();

    public void CheckIfHasAds() => Button.Interactable = m_advertiseManager.IsRewardedVideoAvailable;

    public void OnClick()
    {
        if (m_advertiseManager.IsRewardedVideoAvailable)
            m_advertiseManager.ShowAd(placementName, () => OnAdsSuccess?.Invoke(), error => OnAdsFail?.Invoke(error));
        else
            m_announcer.Refuse("floating_text.no_ads_available");
    }

    protected override void OnCreate() => Button.Clicked += OnClick;

    protected override void OnUpdate()
    {
        m_timeToCheckIfAds += Time.Delta;
        if (m_timeToCheckIfAds < CHECK_SECONDS)
            return;
        m_timeToCheckIfAds = 0;
        CheckIfHasAds();
    }
}
