using Solmira.Resort.UI;

namespace Solmira.Resort.Shop.Offers;

internal sealed record OneTimeOfferDeclineScreenController(Action? OnConfirmCallback, Action? OnCancelCallback)
    : IScreenController;

/// <summary>Asks once more before a one-time offer is given up.</summary>
internal sealed class OneTimeOfferDeclineScreen : UIScreen<OneTimeOfferDeclineScreenController>
{
    private const string TEXTS = "screen.special_offer.one_time_only.";

    internal required DialogScreenAvatar m_avatar;
    internal required Button m_confirmButton;
    internal required Button m_cancelButton;

    public static Node Template()
    {
        var avatar = new DialogScreenAvatar();
        return ResortKit
            .Popup(
                Kit.Title(TEXTS + "title.default"),
                Kit.Row(
                    new Node("Portrait").Sized(280).With(avatar),
                    Kit.Column(Kit.Heading(TEXTS + "description.default").Wrapped(), Kit.Body(TEXTS + "info.default"))
                        .Wide(500)
                ),
                Kit.Row(
                    Kit.Button(ButtonStyle.Secondary, TEXTS + "cancel", out var cancel).Named("LookAgain").Wide(300),
                    Kit.Button(ButtonStyle.Danger, TEXTS + "confirm", out var confirm).Named("LetItGo").Wide(300)
                )
            )
            .With(
                new OneTimeOfferDeclineScreen
                {
                    m_avatar = avatar,
                    m_confirmButton = confirm,
                    m_cancelButton = cancel,
                }
            );
    }

    public void OnConfirmClicked() => Answer(Controller.OnConfirmCallback);

    public void OnCancelClicked() => Answer(Controller.OnCancelCallback);

    protected override void OnInit()
    {
        m_confirmButton.Clicked += OnConfirmClicked;
        m_cancelButton.Clicked += OnCancelClicked;
    }

    protected override void OnBeforeShow() =>
        m_avatar.SetAvatar(SpecialOfferScreen.DEFAULT_ACTOR_KEY, isSpeaking: true, ActorDialogView.DEFAULT_EXPRESSION);

    private void Answer(Action? callback)
    {
        callback?.Invoke();
        Hide();
    }
}
