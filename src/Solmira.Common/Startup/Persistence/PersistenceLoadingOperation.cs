using Corvane.SDK;

namespace Solmira.Common.Startup.Persistence;

/// <summary>Settles whether the device's save or the backend's counts, and fills every persistable from it.</summary>
[LoadingGroup(GroupNames.GAME, GroupNames.BATTLE)]
public sealed class PersistenceLoadingOperation(
    List<ILocalDataPersistable> persistables,
    PlayerPersistenceManager persistenceManager,
    ILocalDataSaver localDataSaver,
    IOstrelSettings settings
) : LoadingOperation
{
    public override string FailTitle => "Failed to load persistence";
    public override string FailDescription => "There was an error loading persistence." + TRY_AGAIN;

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        CorvaneSDK.LanguageFilterController.Initialize(settings);
        var player = CorvaneSDK.Player.Player ?? throw BrokenPrecondition("[PersistenceLoadingOperation]: No login!");
        var finishedRequest = false;
        persistenceManager.LoadGame(
            () => finishedRequest = true,
            error => Fail(error.Message),
            existsLocalSaves: localDataSaver.GetString(ScheduledSaver.LAST_SAVE_KEY, "") != "",
            existsServerSaves: player.LastSaveGame != default,
            changedByAcp: player.IsLocalPersistenceOutdated
        );
        yield return Wait.Until(() => finishedRequest || IsDone);

        // Populating appends to lists, so it must not happen here as well as in the retry.
        if (IsDone || HasTimedOut)
            yield break;
        persistables.ForEach(Populate);
        Succeed();
    }

    private static void Populate(ILocalDataPersistable persistable)
    {
        try
        {
            persistable.PopulateIfReady();
        }
        catch (Exception exception)
        {
            Log.Error($"Error populating persistence, file type: {persistable.GetType()}");
            Log.Exception(exception);
        }
    }
}
