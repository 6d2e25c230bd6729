using Solmira.Resort.Editing;
using Solmira.Resort.Quests.Hud;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Hud.Offers;

internal sealed partial class HUDSpecialOffers
{
    public static Node Template(out HUDSpecialOffers column)
    {
        var entries = Kit.Column(HUDPiggyBank.Template(out var piggyBank)).Gap(0).Justified(Align.Start);
        var scroll = new ScrollView(Axis.Vertical, entries);

        var window = new Node("Window")
            .Add(entries)
            .With(scroll, new Mask(), new HUDScrollController())
            .Sized(HUDOfferEntry.WIDTH, ENTRIES_IN_VIEW * HUDOfferEntry.HEIGHT);
        var (up, down) = (HudKit.MoreAbove(scroll), HudKit.MoreBelow(scroll, HUDOfferEntry.HEIGHT));
        var shadow = HudKit.Shade(new Edges(-80, -60, -80, -90));
        column = new HUDSpecialOffers
        {
            m_scrollRect = scroll,
            m_shadowBackground = shadow,
            m_upperArrow = up,
            m_bottomArrow = down,
            m_hudPiggyBank = piggyBank,
        };
        var list = Kit.Stack(shadow, window, up, down).Anchored(Anchor.TopRight, 4, 128).AsWidget("Offers", column);
        return Kit.Screen(list).With(new HUDEditModeGuard(editingAlpha: 0));
    }
}
