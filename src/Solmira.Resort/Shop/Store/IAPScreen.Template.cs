using Solmira.Resort.UI;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Shop.Store;

internal sealed partial class IAPScreen
{
    private const float PANEL_GAP = 12;

    /// <summary>The middle of Starling's counter.</summary>
    private const float COUNTER_X = 706;

    public static Node Template()
    {
        var tabs = Kit.Row().Gap(4).Aligned(Align.End).Justified(Align.Start).With(new ToggleGroup());
        var panels = Kit.Row().Gap(PANEL_GAP).Padded(PANEL_GAP / 2, 0).Justified(Align.Start);
        var shop = Kit.Stack(
                Kit.Picture(StoreAssets.ART + "shop"),
                Kit.Scroll(Axis.Horizontal, out var tabsScroll, tabs, hasScrollbar: false)
                    .Named("Tabs")
                    .Sized(1672, 88)
                    .Pinned(Anchor.Center, 0, 296),
                Kit.Scroll(Axis.Horizontal, out var scroll, panels, hasScrollbar: false)
                    .Named("Cabinets")
                    .Sized(1384, 606)
                    .Pinned(Anchor.Center, -150, -82),
                ResortKit
                    .Host("starling", out var host, 400, facesLeft: true)
                    .Pinned(Anchor.Center, COUNTER_X - 20, -110),
                Kit.Picture(StoreAssets.ART + "counter"),
                Greeting(out var greeting).Pinned(Anchor.Center, COUNTER_X - 6, 150),
                Till(ItemID.Fertilizer, "fertilizer").Pinned(Anchor.Center, COUNTER_X - 64, -340),
                Till(ItemID.SolmiraToken, "solmira_token").Pinned(Anchor.Center, COUNTER_X + 64, -340),
                StoreAssets.PretendNotice().Pinned(Anchor.Center, 0, -455),
                Kit.IconButton(ButtonStyle.Secondary, "resort/icons/film", out var adBox, 88)
                    .Named("AdBox")
                    .Pinned(Anchor.Center, COUNTER_X, -456)
                    .Hidden()
            )
            .Named("Shop");
        var purses = ResortKit.Purses();
        return ResortKit
            .Place(Kit.Title("screen.iap.title"), shop, purses)
            .With(
                new IAPScreen
                {
                    SoftCurrencyView = purses.Children[0].Get<HUDIndependentView>(),
                    HardCurrencyView = purses.Children[1].Get<HUDIndependentView>(),
                    m_packagesContainer = panels,
                    m_toggleGroup = tabs.Get<ToggleGroup>(),
                    m_groupsScroll = scroll,
                    m_tabsScroll = tabsScroll,
                    m_adBox = adBox,
                    m_host = host,
                    m_greeting = greeting,
                    ShouldShowWorld = true,
                }
            );
    }

    /// <summary>How much the player has of what else is taken as money here.</summary>
    private static Node Till(ItemID item, string picture) =>
        Kit.Counter($"resort/goods/{picture}", out var icon, out var amount)
            .With(new HUDIndependentView(item, icon, amount))
            .AtLeast(160)
            .Scaled(0.78f);

    private static Node Greeting(out Label words) =>
        Kit.Bubble(Kit.Text(Theme.Subheading, out words).Wrapped().Wide(220), Kit.BubbleArrow());
}
