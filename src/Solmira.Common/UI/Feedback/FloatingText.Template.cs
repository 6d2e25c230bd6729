namespace Solmira.Common.UI.Feedback;

internal sealed partial class FloatingText
{
    private const float WIDEST = 1300;

    public static Node Template()
    {
        var group = new CanvasGroup();
        var canvas = new Canvas { SortingLayer = SortingLayers.OVER_ALL };
        return Kit.Row(Kit.Icon(out var icon), Kit.Text(Theme.Title, out var text).Wrapped().AtMost(WIDEST))
            .Gap(4)
            .Out(out LinearLayout row)
            .With(
                group,
                canvas,
                new FloatingText
                {
                    TextComponent = text,
                    ItemIcon = icon,
                    m_layoutGroup = row,
                    m_canvasGroup = group,
                    m_canvas = canvas,
                }
            );
    }
}
