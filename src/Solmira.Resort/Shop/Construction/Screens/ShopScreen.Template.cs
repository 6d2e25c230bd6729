using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Tabs;
using static Solmira.Resort.Shop.Construction.ShopAssets;

namespace Solmira.Resort.Shop.Construction.Screens;

internal sealed partial class ShopScreen
{
    private const float CARD_GAP = 2;

    // From the crane's tower to the scaffold, and from the jib to the ground.
    private static readonly Edges s_underTheJib = new(240, 214, 48, 202);
    private static readonly Edges s_clearOfTheCab = new(Left: 124, Right: 24);

    public static Node Template()
    {
        var cards = Kit.Row().Named("Cards").Gap(CARD_GAP).Padded(s_clearOfTheCab).Justified(Align.Start);
        var shop = Kit.Screen(
            Kit.Scroll(Axis.Horizontal, out var scroll, cards, hasScrollbar: false).Fill(s_underTheJib),
            Filters().Anchored(Anchor.BottomLeft, 512, 42).Out(out var filters)
        );
        // The pallets hang a little closer and smaller when an event brings one more.
        var pallets = Kit.Row().Gap(8).Padded(s_clearOfTheCab).With(new TabsContainer());
        var categories = Kit.Screen(
            Kit.Column(pallets.Scaled(1)).Justified(Align.Start).Fill(s_underTheJib),
            Kit.Bubble(Kit.Heading("screen.shopping.greeting")).SilentInLessons().Pinned(Anchor.Bottom, 130, 108)
        );
        var yard = Kit.Stack(
            Kit.Picture(ART + "yard"),
            ResortKit.TabPanels(),
            categories.Named("Categories"),
            shop.Named("Shop").Hidden(),
            Kit.Picture(ART + "cab").Anchored(Anchor.TopLeft),
            Driver().Anchored(Anchor.TopLeft, 102, 292),
            Kit.Picture(ART + "scaffold"),
            Kit.IconButton(ButtonStyle.Secondary, "arrow-left", out var back)
                .Named("Back")
                .Anchored(Anchor.TopLeft, 76, 146)
        );
        return ResortKit
            .Place(Kit.Title(out var title, ButtonStyle.Secondary), yard, ResortKit.Purses())
            .With(
                new ShopScreen
                {
                    m_scrollRect = scroll,
                    m_categoryBuildingModelKeys =
                    [
                        "fountain",
                        "bungalow",
                        "carousel",
                        "sweet_kitchen",
                        "oil_press",
                        "gazebo",
                    ],
                    m_backToCategoryButton = back,
                    m_categoryPanel = categories,
                    m_shopPanel = shop,
                    m_titleText = title,
                    m_decorationsFilterTabContent = filters,
                    TabButtonTemplate = TabButtonShopVariant.Template,
                }
            );
    }

    private static Node Driver() =>
        Kit.Stack(ResortKit.Host("bruna", out _, 240).Pinned(Anchor.Center, -10, -46)).Sized(190, 152).With(new Mask());

    private static Node Filters()
    {
        var group = new ToggleGroup();
        var tabs = Enum.GetValues<ShopDecorationFilters>().Where(filter => filter != ShopDecorationFilters.None);
        return Kit.Column(
                Kit.Row([.. tabs.Select(filter => ShopFilterTab.Template(filter, group))]).With(group).Gap(14),
                Kit.Picture(ART + "barrier")
            )
            .Named("Filters")
            .Gap(-10);
    }
}
