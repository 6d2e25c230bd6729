using Corvane.SDK;
using Solmira.Resort.Friends.Profile;

namespace Solmira.Resort.Lessons.Steps.Names;

/// <summary>Waits until the player is done with the field, and it holds a name that may be used.</summary>
internal sealed class ClickOnNickNameInputFieldTutorialStep : NickNameTutorialStep
{
    protected override void Ask(ChangeNickNameScreen screen)
    {
        var field = screen.InputField;
        Point(
            new(field.Node, PointerDirection.LowerLeft, PointerType.CURVE_ARROW) { Offset = new(0.14f, -0.35f) },
            [field.Node, screen.ConfirmButton.Node] // A press on the button leaves the field, and is the next step's.
        );
        field.ValueChanged += OnValueChanged;
        field.Submitted += OnEndEdit;
        field.Deselected += OnEndEdit;
        OnLeaving(() =>
        {
            field.ValueChanged -= OnValueChanged;
            field.Submitted -= OnEndEdit;
            field.Deselected -= OnEndEdit;
        });

        void OnValueChanged(string text)
        {
            if (!screen.IsValidWord(text))
                return;
            field.ValueChanged -= OnValueChanged;
            TutorialPointer.HidePointer();
        }

        void OnEndEdit(string text)
        {
            if (screen.IsValidWord(text) && !CorvaneSDK.LanguageFilterController.IsWordBanned(text))
                CompleteStep();
        }
    }
}
