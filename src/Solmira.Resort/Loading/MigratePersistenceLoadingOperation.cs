using Solmira.Common.Accounts;

namespace Solmira.Resort.Loading;

/// <summary>Where a choice between two saves would be offered after a sign-in. It only reports that one is due.</summary>
[LoadingGroup(GroupNames.GAME)]
internal sealed class MigratePersistenceLoadingOperation(
    BaseSocialManager socialManager,
    PlayerPersistenceManager persistenceManager
) : SimpleLoadingOperation
{
    public override bool HasTimeout => false;
    public override string DisplayMessage => Texts.Get("loading_operation.migrate_persistence");
    public override string FailTitle => Texts.Get("loading_operation.migrate_persistence.title");
    public override string FailDescription => Texts.Get("loading_operation.migrate_persistence.description");

    /// <summary>Ends the step with the outcome of a choice.</summary>
    public void FinishLoad(bool isSuccess)
    {
        socialManager.ShouldShowMigrateScreen = !isSuccess;
        if (isSuccess)
            Succeed();
        else
            Fail();
    }

    protected override void Start(LoadingArguments args)
    {
        if (socialManager.ShouldShowMigrateScreen)
            persistenceManager.ShowMigrateScreen();
        Succeed();
    }
}
