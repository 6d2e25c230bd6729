namespace Solmira.Common.UI.Feedback;

internal sealed partial class FloatingText
{
    private const float WIDEST = 1700;

    public static Node Template()
    {
        var group = new CanvasGroup();
        var canvas = new Canvas();
        var plate = new Node("Plate").On("kit/pill").Fill(Edges.Symmetric(-40, -16));
        return Kit.Row(plate, Kit.Icon(out var icon), Kit.Text(Theme.Title, out var text).Wrapped().AtMost(WIDEST))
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
                    m_plate = plate,
                }
            );
    }
}
