using Corvane.SDK;
using Solmira.Common.Tutorial;

namespace Solmira.Resort.Lessons.Steps.Names;

/// <summary>Ends the whole lesson for a player who has a name. Nothing calls this yet.</summary>
internal sealed class AlreadyChangedTheNickNameTutorialStep : TutorialStep
{
    protected override void OnStart()
    {
        if (string.IsNullOrEmpty(CorvaneSDK.Player.Player?.Nickname))
            CompleteStep();
        else
            EndTutorial();
    }
}
