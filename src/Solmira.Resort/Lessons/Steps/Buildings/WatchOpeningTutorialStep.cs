using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Levels;

namespace Solmira.Resort.Lessons.Steps.Buildings;

/// <summary>Leaves the view to a building whose ribbon has just been cut, until the confetti has come down.</summary>
internal sealed class WatchOpeningTutorialStep : TutorialStep
{
    private const float SECONDS = 3;

    [Inject]
    private readonly LevelScreenHold m_levelScreenHold = null!;

    protected override void OnStart()
    {
        m_levelScreenHold.HoldFor(SECONDS);
        m_levelScreenHold.Then(IfStillRunning(CompleteStep));
    }
}
