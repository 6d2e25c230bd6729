using Solmira.Common.Tutorial;

namespace Solmira.Resort.Lessons.Steps.Screens;

/// <summary>Chooses which kinds of screen are held back from now on.</summary>
internal class LockScreenShowTutorialStep(LockShowScreenTypes lockShowScreenTypes) : InstantTutorialStep
{
    protected override void Execute() => LockManager.SetScreensLocked(lockShowScreenTypes);
}

/// <summary>Lets every kind of screen open again.</summary>
internal sealed class UnlockScreensTutorialStep() : LockScreenShowTutorialStep(LockShowScreenTypes.None);
