using Solmira.Common.Tutorial.Triggers;

namespace Solmira.Common.Tutorial;

/// <summary>All that a scene needs to run tutorials: their manager, the lock, the pointers and the spotlights.</summary>
internal sealed class TutorialModuleInstaller(IEnumerable<Tutorial> lessonsElsewhere) : IInstaller
{
    public void InstallBindings(Container container)
    {
        var pointers = Kit.Canvas(SortingLayers.TOOLTIP, TutorialPointer.SORTING_ORDER).Named("TutorialCanvas");
        container.Resolve<Scene>().Add(pointers);

        container.BindInstance(new LessonsElsewhere([.. lessonsElsewhere.Select(lesson => lesson.TutorialName)]));
        container.Bind<LockManager>();
        container.Bind<TutorialService>();
        container.Bind<TutorialManager>();
        container.Bind<TutorialPersistence>();
        container.Bind<TutorialTriggerManager>();
        container.Bind<ITutorialTriggerCondition, GameInitTutorialCondition>();
        container.Bind<ITutorialPointerManager, TutorialPointerManager>().WithArguments(pointers);
        container.BindClaimer<TutorialReward, TutorialRewardClaimer>();
        container.Install(new VignetteModuleInstaller());
    }
}

internal static class TutorialBindings
{
    /// <summary>Makes a tutorial known to the scene. Its trigger, its predecessor or a reward starts it.</summary>
    public static void BindTutorial(this Container container, Tutorial tutorial) => container.BindInstance(tutorial);
}
