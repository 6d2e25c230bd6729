namespace Solmira.Common.UI;

/// <summary>Stars of which the first few are lit.</summary>
public sealed class StarRow : Component
{
    /// <summary>Whether the stars that are not lit show as sockets or not at all. Set it before the value.</summary>
    public bool ShowsUnlit { get; set; } = true;

    public int Value
    {
        get;
        set
        {
            field = value;
            foreach (var (index, star) in Node.Children.Index())
            {
                star.Get<Image>().Sprite = Art.Get(index < value ? "icons/star" : "icons/star-empty");
                star.SetActive(ShowsUnlit || index < value);
            }
        }
    }
}
