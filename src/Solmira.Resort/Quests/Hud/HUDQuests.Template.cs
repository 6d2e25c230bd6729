using Solmira.Resort.Editing;
using Solmira.Resort.Quests.Screens;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Quests.Hud;

internal sealed partial class HUDQuests
{
    /// <summary>The window is wider than the entries, for the hand and the clock beside them.</summary>
    private const float WINDOW_WIDTH = 300;

    /// <summary>How far the shade runs past the window's edge, so that only its inner corners are seen.</summary>
    private const float OFF_SCREEN = 80;

    /// <summary>The list has a canvas of its own, since it may stand in front of a screen.</summary>
    public static Node Template(out HUDQuests quests)
    {
        var entries = Kit.Column().Named("Entries").Gap(0).Aligned(Align.Start).Justified(Align.Start);
        var scroll = new ScrollView(Axis.Vertical, entries);
        var window = new Node("Window")
            .Add(entries)
            .With(scroll, new Mask(), new HUDScrollController())
            .Sized(WINDOW_WIDTH, ENTRIES_IN_VIEW * HUDQuest.HEIGHT);
        var (above, below) = (new QuestsOutOfSight("above"), new QuestsOutOfSight("below"));
        var rail = Kit.Stack(
                HudKit.MoreAbove(scroll, above.Marks).Out(out var up),
                HudKit.MoreBelow(scroll, HUDQuest.HEIGHT, below.Marks).Out(out var down)
            )
            .Wide(HUDQuest.WIDTH)
            .Docked(Anchor.Left);
        var shadow = HudKit.Shade(new Edges(-OFF_SCREEN, -60, WINDOW_WIDTH - HUDQuest.WIDTH - 80, -70));
        var list = Kit.Stack(shadow, window, rail).Anchored(Anchor.TopLeft, 8, 186);
        var canvas = Kit.Canvas(
            SortingLayers.HUD,
            0,
            Kit.Screen(Kit.Screen(list).With(new HUDEditModeGuard(editingAlpha: 0)))
                .With(new SafeAreaHelper(), new HUDCurtain { ExceptFor = typeof(QuestScreen) })
        );
        quests = new HUDQuests
        {
            m_canvas = canvas.Get<Canvas>(),
            m_scrollRect = scroll,
            m_shadowBackground = shadow,
            m_upperArrow = up,
            m_bottomArrow = down,
            m_above = above,
            m_below = below,
        };
        list.AsWidget("Quests", quests);
        return canvas.Named("QuestHud");
    }
}
