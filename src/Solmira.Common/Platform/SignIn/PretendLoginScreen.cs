/*
 * Asks the player to confirm a login and hands the outcome to the controller's Answer. Template
 * builds the dialog and passes its label and buttons to the screen, and OnInit connects the
 * clicks. Each showing starts with m_isAccepted cleared in OnBeforeShow; only the continue button
 * sets it, and OnAfterHide reports it.
 */
namespace Solmira.Common.Platform.SignIn;

/// <param name="Answer">Hears whether the player has agreed, once the dialog has closed.</param>
internal sealed record PretendLoginScreenController(string UserName, Action<bool> Answer) : IScreenController;

/// <summary>The local login's question. Whatever closes it, other than its continue button, cancels.</summary>
internal sealed class PretendLoginScreen : UIScreen<PretendLoginScreenController>
{
    internal required Label m_name;
    internal required Button m_continueButton;
    internal required Button m_cancelButton;

    private bool m_isAccepted;

    public static Node Template() =>
        Kit.Screen(
                Kit.Scrim(),
                Kit.Dialog(
                        Kit.Title("login.title", ButtonStyle.Secondary),
                        Kit.Entry(Kit.Icon("person", 84), Kit.PlayerText(Theme.Heading, out var name).AtMost(560)),
                        Kit.Body("login.notice"),
                        Kit.Row(
                            Kit.Button(ButtonStyle.Secondary, "login.cancel", out var cancel).Named("LoginCancel"),
                            Kit.Button(ButtonStyle.Primary, "login.continue", out var accept).Named("LoginContinue")
                        )
                    )
                    .Out(out var dialog)
            )
            .Popping(dialog)
            .With(
                new PretendLoginScreen
                {
                    m_name = name,
                    m_continueButton = accept,
                    m_cancelButton = cancel,
                    ShouldShowWorld = true,
                }
            );

    protected override void OnInit()
    {
        // Handlers run in the order they were added, so the flag must be set by the first one,
        // before Hide can lead to OnAfterHide.
        m_continueButton.Clicked += () => m_isAccepted = true;
        m_continueButton.Clicked += Hide;
        m_cancelButton.Clicked += Hide;
    }

    /// <summary>
    /// Without the reset, a yes from an earlier showing would turn a later cancel into a yes.
    /// </summary>
    protected override void OnBeforeShow() => (m_name.Text, m_isAccepted) = (Controller.UserName, false);

    protected override void OnAfterHide() => Controller.Answer(m_isAccepted);
}
