using Solmira.Common.Hud;

namespace Solmira.Resort.UI.Widgets;

/// <summary>What the templates of the HUD's widgets share.</summary>
internal static class HudKit
{
    /// <summary>A blue button of the bottom row.</summary>
    public static Node Tile(string icon, string key, out Button button) =>
        Kit.TileButton(ButtonStyle.Secondary, Kit.Icon($"resort/icons/{icon}", 96), key, out button);

    /// <summary>The shade behind a list that is longer than its window. Hidden at first.</summary>
    public static Node Shade(Edges margin)
    {
        var image = new Image { Sprite = Art.Get("resort/hud/shade"), SpriteScale = 2.6f };
        return new Node("Shadow").With(image).Tinted(Color.Hex(0x2B2A9C, 0.24f)).Fill(margin).Hidden();
    }

    /// <summary>The arrow that says that a list goes on below its window. A click moves it on by an entry.</summary>
    public static Node MoreBelow(ScrollView list, float entryHeight, params ReadOnlySpan<Node> marks) =>
        ScrollArrow("More below", 0, () => list.Roll(entryHeight), marks).Pinned(Anchor.Bottom, 0, -18);

    /// <summary>The arrow that shows at the end of a list, and leads back to its start.</summary>
    public static Node MoreAbove(ScrollView list, params ReadOnlySpan<Node> marks) =>
        ScrollArrow("More above", 180, () => list.Roll(-list.Content.Size.Y), marks).Pinned(Anchor.Top, 0, 2);

    extension(Node node)
    {
        /// <summary>Makes the node a widget that can be shown and hidden.</summary>
        public Node AsWidget(string name, HUDBase widget)
        {
            node.GetOrAdd<LayoutItem>();
            return node.Named(name).With(new CanvasGroup(), widget);
        }

        /// <summary>Draws the eye to something that has just changed.</summary>
        public void Bump()
        {
            node.KillTweens(complete: true);
            node.PunchScale(0.25f, 0.3f).Unscaled();
        }
    }

    private static Node ScrollArrow(string name, float rotation, Action scroll, ReadOnlySpan<Node> marks)
    {
        var arrow = Kit.Icon("arrow-down", 52);
        arrow.LocalRotation = rotation;
        var tappable = Kit.Tappable(out var button, Kit.Stack([arrow, .. marks]).Wide(140)).Named(name).Hidden();
        button.Clicked += scroll;
        return tappable;
    }
}
