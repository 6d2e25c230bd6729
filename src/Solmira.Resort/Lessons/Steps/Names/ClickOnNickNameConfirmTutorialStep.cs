using Solmira.Resort.Friends.Profile;

namespace Solmira.Resort.Lessons.Steps.Names;

/// <summary>Waits until the name has been accepted. After a refusal the player may type another, or leave.</summary>
internal sealed class ClickOnNickNameConfirmTutorialStep : NickNameTutorialStep
{
    private const float ANSWER_SECONDS = 1;

    protected override void Ask(ChangeNickNameScreen screen)
    {
        CompleteOn<OnScreenAfterHideSignal>(signal => signal.Screen is ChangeNickNameScreen);
        OnLeaving(() => screen.CancelButton.Node.SetActive(true));
        var confirm = screen.ConfirmButton.Node;
        LockManager.AllowClickOnGameObjects([confirm, screen.InputField.Node]);

        // Enter has sent the name already, and most answers come at once.
        var arrow = new TutorialPointer.Data(confirm, PointerDirection.Left, PointerType.CURVE_ARROW);
        Run(Coroutiner.DoWaitForSeconds(() => TutorialPointer.ShowPointer(arrow), ANSWER_SECONDS));
        screen.Refused += AllowLeaving;
        OnLeaving(() => screen.Refused -= AllowLeaving);

        void AllowLeaving()
        {
            screen.CancelButton.Node.SetActive(true);
            LockManager.AllowClickOnGameObjects([screen.CancelButton.Node]);
        }
    }
}
