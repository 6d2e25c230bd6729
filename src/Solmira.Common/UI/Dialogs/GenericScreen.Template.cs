namespace Solmira.Common.UI.Dialogs;

internal sealed partial class GenericScreen
{
    public static Node Template() =>
        Kit.Screen(
                Kit.Scrim(out _).With(new UIScreenCloseButton()).Out(out UIScreenCloseButton overlay),
                MessageBox.Template(
                    out var box,
                    Kit.Icon(out var picture, 150),
                    Kit.Row(Kit.Toggle(out var toggle), Kit.Body(out var toggleText))
                        .Padded(new Edges(Bottom: 36))
                        .With(new PointerArea(), new Button())
                        .Out(out Button toggleRow)
                )
            )
            .Popping(box.Node)
            .With(
                new GenericScreen
                {
                    m_box = box,
                    m_closingKeys = AddClosingKeys(box.m_confirmButton),
                    m_picture = picture,
                    m_dontShowAgainRow = toggleRow,
                    m_dontShowAgainToggle = toggle,
                    m_DontShowAgainButtonText = toggleText,
                    m_uIScreenCloseButton = overlay,
                    ShouldShowWorld = true,
                }
            );

    private static ReadOnKeys AddClosingKeys(Button button)
    {
        var keys = new ReadOnKeys();
        button.Node.With(keys);
        return keys;
    }
}
