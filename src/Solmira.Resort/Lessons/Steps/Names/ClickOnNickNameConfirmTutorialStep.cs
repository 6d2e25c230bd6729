using Solmira.Common.Tutorial;
using Solmira.Resort.Friends.Profile;

namespace Solmira.Resort.Lessons.Steps.Names;

/// <summary>Waits until the name has been accepted. After a refusal the player may type another, or leave.</summary>
internal sealed class ClickOnNickNameConfirmTutorialStep : NickNameTutorialStep
{
    protected override void Ask(ChangeNickNameScreen screen)
    {
        CompleteOn<OnScreenAfterHideSignal>(signal => signal.Screen is ChangeNickNameScreen);
        OnLeaving(() => screen.CancelButton.Node.SetActive(true));
        Point(new(screen.ConfirmButton.Node, PointerDirection.Left, PointerType.CURVE_ARROW), [screen.ConfirmButton.Node, screen.InputField.Node]);
        screen.Refused += AllowLeaving;
        OnLeaving(() => screen.Refused -= AllowLeaving);

        void AllowLeaving()
        {
            screen.CancelButton.Node.SetActive(true);
            LockManager.AllowClickOnGameObjects([screen.CancelButton.Node]);
        }
    }
}
