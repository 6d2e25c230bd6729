using Solmira.Common.Accounts;

namespace Solmira.Resort.Loading;

/// <summary>Asks for the choice between two saves that the sign-in has found due. Loading does not wait for it.</summary>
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

    /// <summary>A choice that failed is offered again at the next load.</summary>
    public void FinishLoad(bool isSuccess) => socialManager.ShouldShowMigrateScreen = !isSuccess;

    protected override void Start(LoadingArguments args)
    {
        if (socialManager.ShouldShowMigrateScreen)
            persistenceManager.ShowMigrateScreen(
                socialManager.GetID(),
                socialManager.CloudPersistence,
                socialManager.MediaPlatform,
                FinishLoad
            );
        Succeed();
    }
}
