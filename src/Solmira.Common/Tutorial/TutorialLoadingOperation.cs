/*
 * Runs TutorialService.Init, then reads the trigger rows from the cached game data and passes them
 * to the trigger manager, which begins listening. Without the rows the operation fails and no
 * trigger listens.
 */
using Solmira.Common.Tutorial.Triggers;

namespace Solmira.Common.Tutorial;

/// <summary>Readies the scene's tutorials and their triggers. They start when the whole group has loaded.</summary>
[LoadingGroup(GroupNames.GAME, GroupNames.BATTLE, GroupNames.FRIEND_LOAD)]
internal sealed class TutorialLoadingOperation(
    TutorialService tutorialService,
    ICacheManager cacheManager,
    TutorialTriggerManager triggerManager
) : SimpleLoadingOperation
{
    public override float Progress => 0;
    public override string FailTitle => "Failed to init tutorials";
    public override string FailDescription => "There was an error initializing tutorials." + TRY_AGAIN;

    protected override void Start(LoadingArguments args)
    {
        tutorialService.Init();
        List<TutorialTriggerData>? rows = null;
        if (!cacheManager.TryGetLatestGameData("tutorialtriggers", ref rows))
        {
            Fail();
            return;
        }

        // The GameInit condition waits for the end-loading signal, so it has to subscribe while
        // the group is still loading.
        triggerManager.Init(rows);
        Succeed();
    }
}
