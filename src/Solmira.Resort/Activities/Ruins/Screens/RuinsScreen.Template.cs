using Solmira.Resort.Activities.Ruins.Tools;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Help;

namespace Solmira.Resort.Activities.Ruins.Screens;

internal sealed partial class RuinsScreen
{
    public static Node Template()
    {
        var depth = Kit.Stack(
                Kit.Picture(RuinsKit.ART + "depth"),
                Kit.Row(Kit.Caption("screen.ruins.depth"), Kit.Row().Gap(2).Out(out var digits))
                    .Gap(12)
                    .Padded(new Edges(Bottom: 10))
            )
            .Named("Depth");
        var tray = Kit.Stack(
                Kit.Picture(RuinsKit.ART + "tray"),
                Kit.Row(
                        RuinsToolView.Template(DamageType.SingleBlock, "pickaxe", "slot-blue", out var pickaxe),
                        RuinsToolView.Template(DamageType.Vertical, "dynamite", "slot-gold", out var dynamite),
                        RuinsToolView.Template(DamageType.Area, "tnt", "slot-stone", out var tnt)
                    )
                    .Gap(40)
            )
            .Named("Tray");
        var bag = Kit.Stack(
            Kit.Picture(RuinsKit.ART + "slot-blue"),
            Kit.Picture(RuinsKit.ART + "bag").Out(out var bagObject),
            Kit.Pill(Kit.Caption(out var count)).AtLeast(76).Pinned(Anchor.BottomRight, -16, 32)
        );
        // This stays on the scenery in a window of any shape.
        var cave = Kit.Stack(
                ResortKit.Host("quill", out var host, 340).Pinned(Anchor.TopLeft, 184, -538),
                depth.Pinned(Anchor.Top, 0, -74),
                Hint("screen.ruins.hint").Out(out var hint),
                Hint("screen.ruins.find_slipping_away").Hidden().Out(out var warning),
                tray.Pinned(Anchor.Bottom, 0, 84),
                Kit.Tappable(out var storage, bag).Named("Bag").Pinned(Anchor.BottomRight, -170, 84),
                Kit.Text(Theme.Small, out var debug).Pinned(Anchor.BottomRight, -440, 62).Hidden()
            )
            .Sized(Canvas.DesignSize.X, Canvas.DesignSize.Y);

        return Kit.Screen(
                cave,
                ResortKit.Purses(),
                HelperButton.Template(HelperScreenType.ruins),
                Kit.CloseButton(out _).Pinned(Anchor.TopRight, -70, -64).With(new UIScreenCloseButton())
            )
            .With(
                new FillsWindow(),
                new RuinsScreen
                {
                    ToolsViews = [pickaxe, dynamite, tnt],
                    RuinsBagObject = bagObject,
                    m_depthRow = digits,
                    m_storageButton = storage,
                    m_storageCountText = count,
                    m_floorKeyDebugText = debug,
                    m_host = host,
                    m_hint = hint,
                    m_warning = warning,
                    ShouldShowWorld = true,
                }
            );
    }

    private static Node Hint(string key) => Kit.Caption(key).Wrapped().Wide(560).Pinned(Anchor.BottomLeft, 310, 66);

    private Label AddDigit()
    {
        m_depthRow.Add(Kit.Stack(Kit.Picture(RuinsKit.ART + "digit"), Kit.Text(Theme.Title, out var digit)));
        return digit;
    }
}
