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
        var image = new Image { Sprite = Art.Get("resort/hud/shade"), SpriteScale = 1.8f };
        return new Node("Shadow").With(image).Tinted(Theme.Ink.WithAlpha(0.42f)).Fill(margin).Hidden();
    }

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
}
