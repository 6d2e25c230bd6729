namespace Solmira.Campaign.Battle.Units.Hud;

/// <summary>Places the small things that hang on a unit. They follow its figure, so no layout arranges them.</summary>
internal static class UnitPlacement
{
    public static Node Symbol(string art, float size) =>
        new Node(art) { Size = new Vector2(size) }.With(new Image { Sprite = Art.Get(art), Mode = ImageMode.Fit });

    /// <summary>In design pixels from the middle of the parent.</summary>
    public static Node At(this Node node, float x, float y, Vector2? size = null)
    {
        node.Size = size ?? node.Size;
        node.AnchoredPosition = new Vector2(x, y);
        return node;
    }
}
