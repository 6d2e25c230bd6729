/*
 * Builds the node tree of the desk and hands its live parts to a new BuildingUpgradeController.
 * The out variables catch the nodes that the controller later fills, and the picture, name,
 * choices and cost get their content only when Setup runs. The offer and the message for a
 * finished building are both built here, and ShowBuilding switches between them. The host figure
 * comes from the caller and is not placed in this tree; the controller only keeps it to make it
 * cheer.
 */
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Buildings.Powerups.Observatory;

internal sealed partial class BuildingUpgradeController
{
    /// <summary>Lies over the whole picture of the dome.</summary>
    public static Node Template(HostFigure host)
    {
        var sheet = Kit.Stack(
                Kit.Icon(out var picture, 276).Pinned(Anchor.Center, 0, -24).Entering(0),
                Kit.Number(out var name).Named("Name").AtMost(440).Pinned(Anchor.Top, 0, -44),
                BuildingLevelView.Template(out var badge, 112).Pinned(Anchor.Left, 92, 34),
                Kit.Button(ButtonStyle.Secondary, out var inspect, Kit.Icon("resort/icons/lens", 62))
                    .Padded(new Edges(Top: 4, Bottom: 22))
                    .AtLeast(0)
                    .Sized(100, 104)
                    .Named("Inspect")
                    .Anchored(Anchor.BottomRight, 30, 24),
                TechnologyCenterScreen.Sparkles(out var sparkles, 300)
            )
            .Named("Sheet")
            .Sized(600, 352);

        // Starts without content; ShowBuilding fills it with one cell for each distinct power-up
        // type of the building.
        var choices = new CellList<SelectedBuildingUpgradeView>(SelectedBuildingUpgradeView.Template);
        var buttons = Kit.Row(
                ResortKit.Coupon(ItemID.Upgrade_Building_Coupom, out var coupon),
                Kit.Button(ButtonStyle.Primary, "screen.technology_center.buy", out var upgrade).Named("Upgrade").Flex()
            )
            .Gap(Theme.SMALL_GAP);
        // Grouped under one node so that a single SetActive hides choices, advice, cost and
        // buttons together. The cost tray runs from 706 to 1126 across, which leaves 20 before the
        // button tray at 1146; a change to either width or offset has to keep them apart.
        var offer = Kit.Stack(
            Kit.Row().Named("Flasks").Gap(8).Wide(640).With(choices).Anchored(Anchor.TopLeft, 672, 542),
            Kit.Bubble(Kit.Body(out var advice), Kit.BubbleArrow()).Wide(350).Anchored(Anchor.BottomRight, 76, 596),
            Tray(ResortKit.Requirements(out var cost, 108), 420).Anchored(Anchor.TopLeft, 706, 780),
            Tray(buttons.Wide(480), 514).Anchored(Anchor.TopLeft, 1146, 780)
        );

        // Shares its place with the flasks, which start at 672 and are 640 wide. They do not
        // collide because ShowBuilding shows either this or the offer.
        var maximum = Kit.Row(
                Kit.Icon("trophy", 150).Rocking(4, 1.4f),
                Kit.Bubble(
                        Kit.Heading("screen.technology_center.max_level"),
                        Kit.Body("screen.technology_center.max_level.description"),
                        Kit.BubbleArrow(Anchor.Right)
                    )
                    .Wide(380)
            )
            .Anchored(Anchor.TopLeft, 715, 552);

        // The offer fills the desk, so the offsets of its children count from the same corner as
        // those of the sheet and the message. The controller's node fields are required members,
        // so a new one has to be set here as well or this does not compile.
        return Kit.Stack(sheet.Anchored(Anchor.TopLeft, 690, 150), offer.Fill(), maximum)
            .Named("Desk")
            .With(
                new BuildingUpgradeController
                {
                    m_selectedBuildingImage = picture,
                    m_buildingName = name,
                    m_buildingLevelView = badge,
                    m_inspectorButton = inspect,
                    m_upgradeParticle = sparkles,
                    m_upgradeViewList = choices,
                    m_powerupText = advice,
                    m_requirements = cost,
                    m_couponButton = coupon,
                    m_upgradeButton = upgrade,
                    m_offer = offer,
                    m_maxLevelText = maximum,
                    m_host = host,
                }
            );
    }

    /// <summary>
    /// The fixed height of 148 lets trays of different widths line up in one row.
    /// </summary>
    private static Node Tray(Node content, float width) =>
        Kit.Stack(content).On(PowerupAssets.FOLDER + "tray").Sized(width, 148);
}
