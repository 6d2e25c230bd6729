using Solmira.Resort.UI;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Hud.Settings;

internal sealed partial class DeleteAccountScreen
{
    public static Node Template()
    {
        var question = Kit.Dialog(
            Kit.Title(out var title, ButtonStyle.Danger),
            Kit.Row(Kit.Icon("warning", 130), Kit.Body(out var description).LeftAligned().Wide(620)),
            Kit.Field(out var input, "screen.delete_account.type_here"),
            Kit.Row(
                Kit.Button(ButtonStyle.Secondary, "screen.delete_account.cancel", out var cancel).Named("Cancel"),
                Kit.Button(ButtonStyle.Danger, out var confirm, out var deed).Named("Confirm")
            )
        );
        var feedback = Kit.Dialog(
            Kit.Title(out var feedbackTitle, ButtonStyle.Secondary),
            Kit.Row(ResortKit.Host("cappy", out _, 280), Kit.Body(out var feedbackDescription).LeftAligned().Wide(500)),
            Kit.Button(ButtonStyle.Primary, "screen.delete_account_success.quit", out var quit).Named("Quit")
        );
        return Kit.Screen(ResortKit.Dusk(), question, feedback.Hidden(), InternalLoadingView.Template(out var loading))
            .Popping(question)
            .With(
                new DeleteAccountScreen
                {
                    m_question = question,
                    m_title = title,
                    m_description = description,
                    m_input = input,
                    m_confirmButton = confirm,
                    m_confirmText = deed,
                    m_cancelButton = cancel,
                    m_loadingView = loading,
                    m_feedbackPanel = feedback,
                    m_feedbackTitle = feedbackTitle,
                    m_feedbackDescription = feedbackDescription,
                    m_feedbackButton = quit,
                    ShouldShowWorld = true,
                }
            );
    }
}
