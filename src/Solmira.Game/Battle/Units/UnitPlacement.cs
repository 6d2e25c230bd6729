namespace Solmira.Game.Battle.Units;

/// <summary>Places the small things that hang on a unit. They follow its figure, so no layout arranges them.</summary>
internal static class UnitPlacement
{
    /// <summary>In design pixels from the middle of the parent.</summary>
    public static Node At(this Node node, float x, float y, float width = 0, float height = 0)
    {
        node.Size = new Vector2(width, height);
        node.AnchoredPosition = new Vector2(x, y);
        return node;
    }
}
