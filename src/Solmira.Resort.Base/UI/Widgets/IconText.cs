namespace Solmira.Resort.UI.Widgets;

/// <summary>A small picture beside a text. Nothing calls this yet.</summary>
internal sealed class IconText(Image image, Label label) : Component
{
    public Sprite? Icon => image.Sprite;

    public static Node Template(out IconText widget, float size = 56) =>
        Kit.Row(Kit.Icon(out var image, size), Kit.Caption(out var label))
            .Gap(Theme.SMALL_GAP)
            .With(widget = new IconText(image, label));

    public void SetIconText(Sprite? sprite, string text) => (image.Sprite, label.Text) = (sprite, text);

    public void SetText(string text) => label.Text = text;

    public void Show() => Node.SetActive(true);

    public void Hide() => Node.SetActive(false);
}
