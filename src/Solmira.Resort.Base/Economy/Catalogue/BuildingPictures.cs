namespace Solmira.Resort.Economy.Catalogue;

/// <summary>The drawn pictures of buildings.</summary>
internal static class BuildingPictures
{
    public const string FOLDER = "resort/buildings/";

    private static readonly Dictionary<string, string> s_borrowed = new() { ["storage_placebo"] = "warehouse" };

    /// <summary>Ruined below level 1 (at 0, half mended if that is drawn), and grander with each drawn level. Null without art.</summary>
    public static Sprite? Picture(string modelKey, int level)
    {
        IEnumerable<string> endings = level switch
        {
            < 0 => ["-ruined", ""],
            0 => ["-mending", "-ruined", ""],
            _ => [.. Enumerable.Range(2, level - 1).Reverse().Select(drawn => $"-{drawn}"), ""],
        };
        var name = FOLDER + s_borrowed.GetValueOrDefault(modelKey, modelKey);
        return endings.Select(ending => ArtAddresses.FindArt(name + ending)).FirstOrDefault(art => art is not null);
    }

    /// <summary>The cells that a picture is drawn for.</summary>
    public static Int2 Footprint(this Sprite picture) =>
        picture.Data["footprint"].Split('x') is [var x, var y] ? new(int.Parse(x), int.Parse(y)) : new(1, 1);

    /// <summary>Scales a node that is drawn for 3 x 3 cells, and moves it, so that it covers another footprint.</summary>
    public static Node FittedTo(this Node node, Int2 footprint)
    {
        const float HALF_CELL_WIDTH = 0.86f;
        node.LocalScale = new Vector2((footprint.X + footprint.Y) / 6f);
        node.LocalPosition = new Vector2((footprint.X - footprint.Y) * HALF_CELL_WIDTH / 2, 0);
        return node;
    }
}
