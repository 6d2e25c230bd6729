namespace Solmira.Common.Debugging;

internal sealed partial class DebugPanel
{
    private const float CORNER = 88;

    // Its raycaster is the plain one, so that it answers even while a tutorial locks input.
    public static Node Template()
    {
        // A quarter of it shows, in the corner that no HUD reaches.
        var trigger = Kit.Tappable(
                out var button,
                Kit.Stack(Disc(CORNER, Theme.Ink), Disc(CORNER - 12, Theme.Magic.Base))
            )
            .Named("DebugTrigger")
            .Sized(CORNER)
            .Pinned(Anchor.TopLeft);
        return new Node(nameof(DebugPanel))
            .Add(trigger)
            .With(
                new Canvas { SortingLayer = SortingLayers.SYSTEM, SortingOrder = 1000 },
                new CanvasRaycaster(),
                new DebugPanel { m_trigger = trigger, m_triggerButton = button }
            );

        static Node Disc(float size, Color color) => Kit.Icon("kit/disc", size).Tinted(color);
    }
}
