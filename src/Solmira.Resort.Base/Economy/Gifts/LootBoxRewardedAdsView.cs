using Solmira.Resort.Economy.Payments;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Economy.Gifts;

/// <summary>One more reward beside a gift's own, which stays wrapped until an ad has been watched.</summary>
internal sealed class LootBoxRewardedAdsView : Component
{
    public const string LOOT_BOX_AD_PLACEMENT_KEY = "bonus_ad_reward_loot_boxes";

    internal required ItemRewardView m_rewardView;
    internal required Node m_placeholder;
    internal required Button m_watchButton;

    [Inject]
    private readonly IAdvertiseManager m_advertiseManager = null!;

    [Inject]
    private readonly IRewardedAds m_rewardedAds = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    public Reward? ActualReward { get; private set; }

    /// <summary>The ad has been watched.</summary>
    public bool CanGetAdReward { get; private set; }

    public static Node Template() =>
        Kit.Stack(
                ResortKit.Reward(out var reward, isFramed: false),
                Kit.Icon("resort/icons/gift", 112).Out(out var placeholder),
                Kit.SmallButton(ButtonStyle.Primary, "screen.iap.get_it", out var watch)
                    .Named("Watch")
                    .Pinned(Anchor.Center, 0, -84)
            )
            .Pinned(Anchor.Center)
            .With(
                new LootBoxRewardedAdsView
                {
                    m_rewardView = reward,
                    m_placeholder = placeholder,
                    m_watchButton = watch,
                }
            );

    /// <summary>With no reward, the slot goes.</summary>
    public void SetReward(Reward? reward)
    {
        ActualReward = reward;
        SetWatched(false);
        Node.SetActive(reward is not null);
    }

    protected override void OnCreate() => m_watchButton.Clicked += Watch;

    private void SetWatched(bool isWatched)
    {
        CanGetAdReward = isWatched;
        m_rewardView.Construct(isWatched ? ActualReward : null);
        m_placeholder.SetActive(!m_rewardView.Node.IsActiveSelf);
        m_watchButton.Node.SetActive(!isWatched);
    }

    private void Watch()
    {
        if (m_advertiseManager.CanShowAdPlacement(LOOT_BOX_AD_PLACEMENT_KEY) && ActualReward is { } reward)
            m_advertiseManager.ShowAd(LOOT_BOX_AD_PLACEMENT_KEY, () => OnAdSuccess(reward), OnAdFail);
        else
            m_rewardedAds.OpenGenericErrorADScreen(null, LOOT_BOX_AD_PLACEMENT_KEY);
    }

    private void OnAdSuccess(Reward reward)
    {
        m_rewardService.ForceClaim(
            reward,
            new RewardClaimerInfo(default, ActionType.IAP, AnalyticsOrigin.ADS, "LootBoxAds")
        );
        SetWatched(true);
        m_rewardedAds.OnAdFinished(LOOT_BOX_AD_PLACEMENT_KEY, RewardedAdsAction.ON_AD_SUCCESS);
    }

    private void OnAdFail(AdError error) => m_rewardedAds.OnAdFailed(error, LOOT_BOX_AD_PLACEMENT_KEY);
}
