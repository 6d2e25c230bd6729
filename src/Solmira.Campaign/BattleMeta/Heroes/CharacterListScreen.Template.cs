using Solmira.Campaign.BattleMeta.Campaign;
using Solmira.Common.Hud;

namespace Solmira.Campaign.BattleMeta.Heroes;

internal sealed partial class CharacterListScreen
{
    private const int COLUMNS = 6;
    private const float COMING_SCALE = 0.6f;
    private const float CELL_HEIGHT = 396;
    private const float HEADER_HEIGHT = 150;

    public static Node Template()
    {
        var cards = new BattleCharacterSelectionSlotView[MAX_AMOUNT];
        var grid = Kit.Grid(
                COLUMNS,
                [
                    .. cards.Select(
                        (_, index) =>
                            BattleCharacterSelectionSlotView
                                .Template(out cards[index], 1.3f)
                                .Entering(index % COLUMNS * 0.5f + index / COLUMNS)
                    ),
                ]
            )
            .Gap(0)
            .Padded(new Edges(0, 40, 0, 0));
        var coming = Kit.Grid(MAX_AMOUNT).Gap(0);
        var later = Kit.Column(Kit.Pill(Kit.Text(Theme.HeadingOnDark, "list.coming")), coming.Scaled(COMING_SCALE))
            .Gap(8)
            .Padded(new Edges(0, 0, 0, 30));
        var root = Kit.Screen(
            Kit.Backdrop("backdrops/hall"),
            Kit.Scroll(Axis.Vertical, out var scroll, Kit.Column(grid, later), thumbColor: Theme.Lavender)
                .Fill(new Edges(12, HEADER_HEIGHT, 12, 0)),
            Kit.Panel(Kit.Icon("question", 96), Kit.Text(Theme.BodyOnDark, "list.no_match"))
                .Hidden()
                .Out(out var noMatch),
            new Node("HeaderBand").On("kit/panel").Tall(HEADER_HEIGHT + 66).Docked(Anchor.Top, -60),
            CampaignKit.WayOut(out var back, out var home),
            Kit.Row(
                    Kit.Text(Theme.Title, out var title),
                    Kit.Pill(Kit.Caption(out var counter)).Named("HeroCount"),
                    Kit.Spacer(),
                    Kit.Dropdown(out var rarity).Named("RarityFilter").Wide(280),
                    Kit.Dropdown(out var classes).Named("ClassFilter").Wide(280)
                )
                .Padded(new Edges(Left: 290, Right: 298))
                .Tall(HEADER_HEIGHT)
                .Docked(Anchor.Top)
        );
        return new CharacterListScreen
        {
            m_gridLayout = grid.Get<GridLayout>(),
            m_comingLayout = coming.Get<GridLayout>(),
            m_coming = later,
            m_scroll = scroll,
            m_title = title,
            m_unitListCounter = counter,
            m_noMatch = noMatch,
            m_rarityDropdown = rarity,
            m_classDropdown = classes,
            m_backButton = back,
            m_homeButton = home,
            CharacterListViews = cards,
            HUDElements = HUDElements.CurrencyHUD,
        }.On(root);
    }
}
