namespace Solmira.Campaign.Battle.Spells;

/// <summary>A line of guidance at the foot of the battle screen.</summary>
internal sealed class GenericFooterTextView : Component
{
    internal required Label m_textView;

    public static Node Template() =>
        Kit.Pill(Kit.Caption(out var text))
            .Named("Guide")
            .Padded(32, 14)
            .Anchored(Anchor.BottomRight, Theme.MARGIN, 156)
            .Hidden()
            .With(new GenericFooterTextView { m_textView = text });

    public void Show(string text)
    {
        m_textView.Text = text;
        Node.SetActive(true);
        Node.Pop(0.2f, from: 0.8f);
    }

    public void Hide() => Node.SetActive(false);
}
