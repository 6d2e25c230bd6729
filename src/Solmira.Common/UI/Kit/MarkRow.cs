namespace Solmira.Common.UI;

/// <summary>
/// Equal marks of which the first few are lit. Stars count a hero's level in a fight, and nothing else: what never changes
/// has marks of its own.
/// </summary>
public sealed class MarkRow : Component
{
    /// <summary>The icon of a lit mark. That of an unlit one has the same name with "-empty". Set it before the value.</summary>
    public string Icon { get; set; } = "star";

    /// <summary>Whether the marks that are not lit show as sockets or not at all. Set it before the value.</summary>
    public bool ShowsUnlit { get; set; } = true;

    public int Value
    {
        get;
        set
        {
            field = value;
            foreach (var (index, mark) in Node.Children.Index())
            {
                var isLit = index < value;
                if (isLit || ShowsUnlit)
                    mark.Get<Image>().Sprite = Art.Get(isLit ? $"icons/{Icon}" : $"icons/{Icon}-empty");
                mark.SetActive(isLit || ShowsUnlit);
            }
        }
    }
}
