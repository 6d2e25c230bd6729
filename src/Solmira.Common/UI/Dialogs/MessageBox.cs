namespace Solmira.Common.UI.Dialogs;

/// <summary>The panel that both kinds of generic dialog show: a title, a text and up to two buttons.</summary>
internal sealed class MessageBox : Component
{
    internal required Label m_titleText;
    internal required Label m_descriptionText;
    internal required Node m_buttons;
    internal required Button m_confirmButton;
    internal required Label m_confirmButtonText;
    internal required Button m_cancelButton;
    internal required Label m_cancelButtonText;

    /// <param name="box">The component, for the owner to fill.</param>
    /// <param name="extras">Goes between the text and the buttons.</param>
    public static Node Template(out MessageBox box, params ReadOnlySpan<Node> extras) =>
        Kit.Dialog([
                Kit.Title(out var title),
                Kit.Body(out var description).AtLeast(height: 120),
                .. extras,
                Kit.Grid(
                        2,
                        Kit.Button(ButtonStyle.Secondary, out var cancel, out Label cancelText).Named("Cancel"),
                        Kit.Button(ButtonStyle.Primary, out var confirm, out Label confirmText).Named("Confirm")
                    )
                    .Out(out var buttons),
            ])
            .AtLeast(760)
            .With(
                box = new MessageBox
                {
                    m_titleText = title,
                    m_descriptionText = description,
                    m_buttons = buttons,
                    m_confirmButton = confirm,
                    m_confirmButtonText = confirmText,
                    m_cancelButton = cancel,
                    m_cancelButtonText = cancelText,
                }
            );

    public void SetTexts(string title, string description, string confirm, string cancel)
    {
        m_titleText.Text = title;
        m_descriptionText.Text = description;
        m_confirmButtonText.Text = confirm == "" ? "Confirm" : confirm;
        m_cancelButtonText.Text = cancel == "" ? "Cancel" : cancel;
    }

    public void SetDanger(bool isDangerous) =>
        m_confirmButton.Dress(isDangerous ? ButtonStyle.Danger : ButtonStyle.Primary);

    public void SetButtons(bool confirm, bool cancel)
    {
        m_confirmButton.Node.SetActive(confirm);
        m_cancelButton.Node.SetActive(cancel);
        m_buttons.SetActive(confirm || cancel);
    }
}
