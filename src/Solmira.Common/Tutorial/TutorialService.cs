namespace Solmira.Common.Tutorial;

/// <summary>What other features ask before they open a screen unbidden.</summary>
internal sealed class TutorialService(TutorialManager tutorialManager, LockManager lockManager)
{
    public Tutorial? CurrentTutorial => tutorialManager.CurrentTutorial;

    public void Init() => tutorialManager.Init();

    public bool IsScreenLocked(LockShowScreenTypes kind) => (kind & lockManager.LockedScreenTypes) == kind;
}
