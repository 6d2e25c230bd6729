namespace Solmira.Game.UI.Dialogs;

internal sealed partial class GenericScreenNonUI
{
    public static Node Template() =>
        Kit.Canvas(
                SortingLayers.SYSTEM,
                100,
                Kit.Screen(Kit.Scrim(), MessageBox.Template(out var box)).Out(out var screen)
            )
            .Named(nameof(GenericScreenNonUI))
            .With(new GenericScreenNonUI { m_box = box, m_screenContainer = screen });
}
