using Solmira.Resort.Quests.Hud;
using Solmira.Resort.UI.Widgets;
using Solmira.Resort.World.Editing;

namespace Solmira.Resort.Hud.Offers;

internal sealed partial class HUDSpecialOffers
{
    public static Node Template(out HUDSpecialOffers column)
    {
        var entries = Kit.Column(HUDPiggyBank.Template(out var piggyBank)).Gap(0).Justified(Align.Start);
        var scroll = new ScrollView(Axis.Vertical, entries);

        // A fourth entry peeps in, to show that there is more.
        var window = new Node("Window")
            .Add(entries)
            .With(scroll, new Mask(), new HUDScrollController())
            .Sized(HUDOfferEntry.WIDTH, (ENTRIES_IN_VIEW + 0.45f) * HUDOfferEntry.HEIGHT);
        var shadow = HudKit.Shade(new Edges(-6, -10, -80, -14));
        column = new HUDSpecialOffers
        {
            m_scrollRect = scroll,
            m_shadowBackground = shadow,
            m_hudPiggyBank = piggyBank,
        };
        var list = Kit.Stack(shadow, window).Anchored(Anchor.TopRight, 4, 128).AsWidget("Offers", column);
        return Kit.Screen(list).With(new HUDEditModeGuard(editingAlpha: 0));
    }
}
