using Solmira.Common.Debugging;
using Solmira.Common.Tutorial;

namespace Solmira.Game.Cheats;

// Only the lessons of the scene in front are known. What the rest of a skipped lesson would have undone stays as it is
// until a reload.
internal sealed partial class SROptions
{
    private const string TUTORIAL = "Tutorial";

    [Option(TUTORIAL)]
    public string TutorialKey { get; set; } = "";

    [Option(TUTORIAL)]
    public void ResetTutorial() => Find<TutorialPersistence>()?.RemoveTutorialFromPersistence(TutorialKey);

    [Option(TUTORIAL)]
    public void StartTutorial() => Find<TutorialManager>()?.TryStartTutorial(TutorialKey);

    [Option(TUTORIAL)]
    public void SkipTutorial()
    {
        if (Find<TutorialManager>() is { CurrentTutorial: { } running } tutorials)
            Skip(tutorials, [running]);
    }

    [Option(TUTORIAL)]
    public void SkipAllTutorials()
    {
        if (Find<TutorialManager>() is { } tutorials)
            Skip(tutorials, tutorials.Tutorials);
    }

    private static void Skip(TutorialManager manager, IEnumerable<Tutorial> tutorials)
    {
        foreach (var tutorial in tutorials)
        {
            if (manager.CurrentTutorial == tutorial)
                tutorial.CompleteTutorialAndAllSteps();
            if (!tutorial.IsCompleted)
                Find<TutorialPersistence>()!.AddCompletedTutorial(tutorial.TutorialName);
        }
        Saver?.TrySaveLocalAndServer(force: true);
    }
}
