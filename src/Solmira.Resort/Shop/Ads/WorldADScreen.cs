using Solmira.Common.Core.Audio;
using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Payments;

namespace Solmira.Resort.Shop.Ads;

/// <param name="Button">What the bubble points at.</param>
internal sealed record WorldADScreenController(Node WorldADObject, Node Button) : IScreenController;

/// <summary>The bubble beside the balloon: watch its ad for a gift, or pop it.</summary>
internal sealed class WorldADScreen : UIScreen<WorldADScreenController>
{
    private const string POP_SOUND = "play_like_balloon_pop";

    /// <summary>From the balloon's middle to the bubble's.</summary>
    private const float DISTANCE = 360;

    internal required Button m_cleanUpButton;
    internal required Button m_watchButton;
    internal required Node m_bubble;
    internal required Node m_leftPointer;
    internal required Node m_rightPointer;

    [Inject]
    private readonly IAdvertiseManager m_advertiseManager = null!;

    [Inject]
    private readonly RewardedAdsService m_rewardedAds = null!;

    [Inject]
    private readonly WorldADManager m_worldADManager = null!;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly LootBoxService m_lootBoxService = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    public static Node Template()
    {
        var bubble = Kit.Bubble(
                Kit.Row(Kit.Icon("resort/gifts/yellow-closed", 110), Kit.Heading("screen.world_ad.title")),
                Kit.Row(
                    Kit.SmallButton(ButtonStyle.Secondary, "screen.world_ad.pop", out var pop).Named("Pop"),
                    Kit.SmallButton(ButtonStyle.Primary, "screen.iap.get_it", out var watch).Named("Watch")
                ),
                Kit.BubbleArrow(Anchor.Left).Out(out var left),
                Kit.BubbleArrow(Anchor.Right).Out(out var right)
            )
            .Wide(480)
            .Pinned(Anchor.Center);
        return Kit.Screen(bubble)
            .With(
                new WorldADScreen
                {
                    m_cleanUpButton = pop,
                    m_watchButton = watch,
                    m_bubble = bubble,
                    m_leftPointer = left,
                    m_rightPointer = right,
                    ShouldShowWorld = true,
                }
            );
    }

    public void WatchAD()
    {
        if (m_worldADManager.ForceWorldADSucces)
            OnAdSuccess();
        else if (m_advertiseManager.CanShowAdPlacement(WorldADManager.PLACEMENT))
            m_advertiseManager.ShowAd(WorldADManager.PLACEMENT, OnAdSuccess, OnAdFail);
        else
            m_rewardedAds.OpenGenericErrorADScreen(null, WorldADManager.PLACEMENT);
    }

    public void OnAdSuccess()
    {
        ClaimRewards();
        PopBalloon(isCleanUp: false);
        m_rewardedAds.OnAdFinished(WorldADManager.PLACEMENT, RewardedAdsAction.ON_AD_SUCCESS);
    }

    public void OnAdFail(AdError error) => m_rewardedAds.OnAdFailed(error, WorldADManager.PLACEMENT);

    /// <summary>Grants at once. The chest only shows it, unless the gift is a chest itself.</summary>
    public void ClaimRewards()
    {
        List<Reward> rewards = m_rewardedAds.AdsRewardsData.GetValueOrDefault(WorldADManager.PLACEMENT)
            is { Rewards.Count: > 0 } row
            ? [.. row.Rewards]
            : [m_rewardedAds.FallBack(WorldADManager.PLACEMENT)];
        m_rewardService.ForceClaim(
            rewards,
            new RewardClaimerInfo(default, ActionType.WorldAd, AnalyticsOrigin.ADS, "WorldAD")
        );
        if (rewards[0] is ItemReward first && !LootBoxService.IsLootbox(m_itemManager.GetItem(first.ItemId).ItemType))
            m_lootBoxService.AddLootBoxInQueue(
                new()
                {
                    LootBoxKey = LootBoxInfo.GIFT,
                    Rewards = rewards,
                    Resource = "loot_box/gift.yellow",
                }
            );
    }

    public void ClearAD() => PopBalloon(isCleanUp: true);

    public void PopBallonSound() => m_audioManager.PostEvent(POP_SOUND, m_audioManager.Node);

    protected override void OnInit()
    {
        m_cleanUpButton.Clicked += ClearAD;
        m_watchButton.Clicked += WatchAD;
    }

    protected override void OnUpdate()
    {
        if (!Pointer.WentDown || m_tutorialManager.HasActiveTutorial)
            return;
        var pressed = Pointer.Over?.FindInParents<Button>();
        if (pressed != m_cleanUpButton && pressed != m_watchButton)
            Hide();
    }

    // It stands on the side that has more room, and follows the balloon while the view still glides.
    protected override void OnLateUpdate()
    {
        var balloon =
            Node.ToLocal(Canvas.WorldToScreen(Controller.Button, Controller.Button.CenterOnWorld())) - Node.Rect.Center;
        var isOnRight = balloon.X > 0;
        m_bubble.AnchoredPosition = balloon + new Vector2(isOnRight ? -DISTANCE : DISTANCE, 0);
        m_leftPointer.SetActive(!isOnRight);
        m_rightPointer.SetActive(isOnRight);
    }

    private void PopBalloon(bool isCleanUp)
    {
        Controller.WorldADObject.SetActive(false);
        m_worldADManager.OnTileDeactivated(isCleanUp);
        PopBallonSound();
        Hide();
    }
}
