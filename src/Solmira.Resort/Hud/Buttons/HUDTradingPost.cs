using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Trade.Post;
using Solmira.Resort.Trade.Post.Screens;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Hud.Buttons;

/// <summary>Opens the trading post, and counts the deals that can be met.</summary>
internal sealed class HUDTradingPost() : HUDFeatureButton(FeatureKeys.TRADING_POST)
{
    internal required Button m_toggleButton;
    internal required Node m_dealsCompleted;
    internal required Label m_dealsCompletedText;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly NotificationManager m_notificationManager = null!;

    [Inject]
    private readonly TradeDealService m_tradeDealService = null!;

    public static Node Template(out HUDTradingPost widget) =>
        HudKit
            .Tile("trade", "hud.trading_post", out var button)
            .Add(Kit.Badge(out var count).Hidden().Out(out var badge))
            .AsWidget(
                "TradingPost",
                widget = new HUDTradingPost
                {
                    m_toggleButton = button,
                    m_dealsCompleted = badge,
                    m_dealsCompletedText = count,
                }
            );

    protected override void WireFeature()
    {
        m_toggleButton.Clicked += () =>
            OpenOrLeadToRuin(
                m_tradeDealService.Building,
                () => m_screenManager.GetScreen<TradingPostScreen>().Show(new())
            );
        Listen<OnStorageAddItemSignal>(RefreshBadge);
        Listen<OnStorageRemoveItemSignal>(RefreshBadge);
        Listen<OnTradeDealCreatedSignal>(RefreshBadge);
        Listen<OnTradeDealSkipedSignal>(RefreshBadge);
        Listen<OnBuildingUnlockedSignal>(RefreshBadge);
    }

    // Counting also raises the building's balloon, which a player who cannot trade yet must not get.
    protected override void RefreshBadge()
    {
        var isClosed = CheckFeatureLocked() || m_tradeDealService.Building is { IsLocked: true };
        var count = isClosed ? 0 : m_notificationManager.TradingPostDealsCompleted();
        m_dealsCompleted.SetActive(count > 0);
        m_dealsCompletedText.Text = $"{count}";
    }
}
