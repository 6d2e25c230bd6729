using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Campaign.BattleMeta.Hud;
using Solmira.Common.Hud;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Campaign.BattleMeta.Campaign.Team;

internal sealed partial class CharacterSelectionScreen
{
    private const int SPELL_SLOTS = 6;

    public static Node Template()
    {
        var slots = new DeckSlot[DeckService.DECK_SIZE];
        var spells = new SpellSlot[SPELL_SLOTS];
        var root = Kit.Screen(
            Kit.Backdrop("backdrops/camp").With(new Button()).Out(out Button ground),
            Kit.Row(
                    Kit.Column(
                            Kit.Row([.. slots.Select((_, index) => DeckColumn(index, out slots[index]))]).Gap(0),
                            Kit.Row(
                                Kit.Panel(
                                        Kit.Row([.. spells.Select((_, index) => Spell(index, out spells[index]))])
                                            .Gap(12)
                                    )
                                    .Named("Spells")
                                    .Padded(new Edges(24, 14, 24, 20))
                                    .Entering(5),
                                PowerPanel(out var power, out var powerTooltip).Entering(6)
                            )
                        )
                        .Gap(16),
                    CampaignKit
                        .SidePanel(
                            Kit.Title("character_selection.enemies", ButtonStyle.Danger),
                            StageBanner.Template(out var banner, 170),
                            Kit.Scroll(
                                    Axis.Vertical,
                                    out _,
                                    Kit.Column(Kit.Grid(3).Gap(6).Padded(0, 6).Out(out var enemies)),
                                    hasScrollbar: false
                                )
                                .AtMost(height: 432),
                            Kit.MainButton(ButtonStyle.Primary, "character_selection.start", out var start)
                                .Named("Start")
                        )
                        .Entering(1)
                )
                .Gap(24)
                .Padded(new Edges(Top: 130)),
            Kit.Title(out var title, ButtonStyle.Secondary).Anchored(Anchor.Top, 18).SlidingIn(0, 150),
            CampaignKit.WayOut(out var back, out var home),
            BattleWithoutCharacterView.Template().Out(out BattleWithoutCharacterView message)
        );
        var screen = new CharacterSelectionScreen
        {
            m_selectSlots = slots,
            m_skillSlots = spells,
            m_teamPower = power,
            m_powerTooltip = powerTooltip,
            m_screenTitle = title,
            m_stageBanner = banner,
            m_backButton = back,
            m_homeButton = home,
            m_battleWithoutCharacterView = message,
            m_enemyViewContainer = enemies,
            StartBattleButton = start,
            HUDElements = HUDElements.CurrencyHUD,
        };
        ground.Clicked += screen.DisableAllTooltips;
        return screen.On(root);
    }

    private static Node DeckColumn(int index, out DeckSlot slot)
    {
        var column = Kit.Column(
            BattleCharacterSelectionSlotView.Template(out var card, 1.3f),
            Kit.Stack(
                    Kit.Picture("map/stage-ring")
                        .Tinted(Color.White.WithAlpha(0.3f))
                        .Sized(170, 116)
                        .Pinned(Anchor.Bottom, 0, 34)
                        .Out(out var vacancy),
                    UnitFigure.Template(out var figure, 1.38f).Pinned(Anchor.Bottom, 0, 16)
                )
                .Tall(350)
        );
        figure.Skeleton.TimeScale = 0.9f + index * 0.05f;
        slot = new DeckSlot(card, figure, vacancy);
        return column.Named($"Slot {index + 1}").Gap(0).Wide(270).Entering(index);
    }

    private static Node Spell(int index, out SpellSlot slot)
    {
        var face = Kit.Stack(
            Kit.Picture("kit/skill-stone").Sized(108),
            Kit.Icon(out var icon, 92),
            Kit.Stack(Kit.Picture("kit/skill-empty").Sized(108), Kit.Icon("lock", 52)).Out(out var padlock)
        );
        var node = Kit.Tappable(out var button, face).Named($"Spell slot {index + 1}");
        slot = new SpellSlot(icon, button, padlock);
        return node;
    }

    private static Node PowerPanel(out Label power, out TooltipGenericShower tooltip) =>
        Kit.Panel(
                Kit.Row(
                    Kit.Icon("swords", 92),
                    Kit.Column(
                            Kit.Text(Theme.HeadingOnDark, "character_selection.team_power"),
                            Kit.Text(Theme.Huge, out power)
                        )
                        .Gap(-12)
                )
            )
            .Named("TeamPower")
            .Padded(new Edges(32, 8, 40, 14))
            .Solid()
            .Stretched()
            .With(tooltip = new TooltipGenericShower { PointsAtEdge = true });
}
