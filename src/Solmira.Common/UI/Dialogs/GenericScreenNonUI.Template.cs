namespace Solmira.Common.UI.Dialogs;

internal sealed partial class GenericScreenNonUI
{
    // Its raycaster is the plain one, so that it answers even while a tutorial locks input.
    public static Node Template() =>
        new Node(nameof(GenericScreenNonUI))
            .Add(Kit.Screen(Kit.Scrim(), MessageBox.Template(out var box)).Out(out var screen))
            .With(
                new Canvas { SortingLayer = SortingLayers.SYSTEM, SortingOrder = 100 },
                new CanvasRaycaster(),
                new GenericScreenNonUI { m_box = box, m_screenContainer = screen }
            );
}
