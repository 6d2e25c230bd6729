namespace Solmira.Common.Tutorial.Pointing;

internal sealed partial class TutorialPointer
{
    // The node's origin is the tip, and unturned every icon points up.
    public static Node Template() =>
        new Node("TutorialPointer")
            .Add(
                new Node("Icons")
                    .Add(
                        Icon("arrow", scale: 0.72f, rotation: 180, out var arrow),
                        Icon("curve-arrow", scale: 0.72f, rotation: 180, out var curveArrow),
                        Icon("hand", scale: 0.7f, rotation: 14, out var hand)
                    )
                    .Out(out var icons)
            )
            .With(
                new CanvasGroup(),
                new TutorialPointer
                {
                    m_icons = icons,
                    m_arrowIcon = arrow,
                    m_curveArrowIcon = curveArrow,
                    m_handIcon = hand,
                }
            )
            .Hidden();

    private static Node Icon(string art, float scale, float rotation, out Node icon)
    {
        var sprite = Art.Get($"tutorial/{art}");
        icon = new Node(art)
        {
            Pivot = sprite.Pivot,
            Size = sprite.Size * scale,
            LocalRotation = rotation,
        };
        return icon.With(new Image { Sprite = sprite });
    }
}
