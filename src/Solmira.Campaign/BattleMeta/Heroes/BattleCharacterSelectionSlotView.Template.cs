using Solmira.Campaign.BattleMeta.Campaign;

namespace Solmira.Campaign.BattleMeta.Heroes;

internal sealed partial class BattleCharacterSelectionSlotView
{
    private static readonly Color s_dimmed = Color.Hex(0x9A92C8);

    /// <param name="scale">Of the kit's card.</param>
    public static Node Template(out BattleCharacterSelectionSlotView view, float scale)
    {
        var card = Kit.Card(out var face)
            .Add(
                Kit.Icon("plus", 84)
                    .Tinted(Theme.Primary.Base)
                    .Pinned(Anchor.Center, 0, 20)
                    .Pulsing(1.12f, 0.7f)
                    .Out(out var plus),
                Kit.Icon("lock", 64).Pinned(Anchor.Center, 0, -18).Out(out var padlock),
                CampaignKit.UpgradeMark().Out(out var mark)
            );
        var plates = Kit.Stack(
            Kit.Pill(Kit.Icon(out var classIcon, 52), Kit.Caption(out var level))
                .Tall(72)
                .Wide(200)
                .Padded(0, 0)
                .Out(out var available),
            Kit.Pill(Kit.Text(Theme.Small, out var unlockLevel)).Tall(60).Padded(20, 0).Out(out var unlockPlate)
        );

        // Between the name and the level, where it hides neither the portrait nor the rarity.
        var inTeam = Kit.Pill(Kit.Icon("check", 30).Tinted(Theme.Primary.Base), Kit.Text(Theme.Small, "card.in_team"))
            .Named("In team")
            .Gap(4)
            .Tall(40)
            .Padded(12, 0)
            .Pinned(Anchor.Top, 0, -card.Size.Y * scale);

        // The actions lie on the card itself, so that neither its neighbours nor the list's edge can cover them.
        var tooltip = Kit.Bubble(
                Kit.SmallButton(ButtonStyle.Primary, out var primary, Kit.Caption(out _)).Wide(200),
                Kit.SmallButton(ButtonStyle.Secondary, out var secondary, Kit.Caption(out _)).Wide(200),
                Kit.BubbleArrow(Anchor.Top)
            )
            .Named("Actions")
            .Padded(new Edges(16, 16, 16, 18))
            .Solid()
            .Anchored(Anchor.Bottom)
            .Entering(0)
            .Hidden();
        face.Marks.Icon = CampaignKit.RARITY_ICON;
        var root = Kit.Stack(
            Kit.Tappable(out var button, Kit.Column(card.Scaled(scale), plates.Tall(72)).Gap(22).Add(inTeam)),
            tooltip
        );
        view = new BattleCharacterSelectionSlotView
        {
            m_face = face,
            m_avaliableCard = available,
            m_characterClass = classIcon,
            m_level = level,
            m_characterUpgradeAvailableIcon = mark,
            m_inTeamMark = inTeam,
            m_lockedIcon = padlock,
            m_plusIcon = plus,
            m_unlockLevel = unlockLevel,
            m_unlockPlate = unlockPlate,
            m_tooltip = tooltip,
            m_secondaryActionTooltip = secondary,
            TooltipToggleButton = button,
            PrimaryActionTooltip = primary,
        };
        return root.Named("HeroCard").With(view);
    }
}
