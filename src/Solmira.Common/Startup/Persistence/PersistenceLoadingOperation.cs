using Corvane.SDK;

namespace Solmira.Common.Startup.Persistence;

/// <summary>Settles whether the device's save or the backend's counts, and fills every persistable from it.</summary>
[LoadingGroup(GroupNames.GAME, GroupNames.BATTLE)]
public sealed class PersistenceLoadingOperation(
    List<ILocalDataPersistable> persistables,
    PlayerPersistenceManager persistenceManager,
    ILocalDataSaver localDataSaver,
    IOstrelSettings settings,
    Container container
) : LoadingOperation
{
    public override string FailTitle => "Failed to load persistence";
    public override string FailDescription => "There was an error loading persistence." + TRY_AGAIN;

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        CorvaneSDK.LanguageFilterController.Initialize(settings);
        var player = CorvaneSDK.Player.Player ?? throw BrokenPrecondition("[PersistenceLoadingOperation]: No login!");
        var existsServerSaves = player.LastSaveGame != default;
        var finishedRequest = false;
        persistenceManager.LoadGame(
            () => finishedRequest = true,
            error => Fail(error.Message),
            existsLocalSaves: localDataSaver.GetString(ScheduledSaver.LAST_SAVE_KEY, "") != "",
            existsServerSaves,
            changedByAcp: player.IsLocalPersistenceOutdated
        );
        yield return Wait.Until(() => finishedRequest || IsDone);

        // Populating appends to lists, so it must not happen here as well as in the retry.
        if (IsDone || HasTimedOut)
            yield break;
        var rescue = container.Create<RecordRescue>();
        if (persistenceManager.ServerCopy is { } serverCopy)
            rescue.Run(persistables, serverCopy);
        else if (existsServerSaves && rescue.IsNeeded(persistables))
        {
            Fail("A record on the device is damaged, and the backend has not sent its copy.");
            yield break;
        }
        PopulateAll(persistables);
        Succeed();
    }

    /// <summary>Fills all but the records that a later step fills. One that fails does not stop the others.</summary>
    public static void PopulateAll(List<ILocalDataPersistable> persistables)
    {
        foreach (var persistable in persistables.Where(persistable => persistable is not IPopulatedLater))
            TryPopulate(persistable);
    }

    /// <summary>Logs a failure instead of throwing it.</summary>
    /// <param name="populate">For a record that takes more than <see cref="ILocalDataPersistable.PopulateIfReady"/>.</param>
    public static bool TryPopulate(ILocalDataPersistable persistable, Action? populate = null)
    {
        try
        {
            (populate ?? persistable.PopulateIfReady)();
            return true;
        }
        catch (Exception exception)
        {
            Log.Error($"Error populating persistence, file type: {persistable.GetType()}");
            Log.Exception(exception);
            return false;
        }
    }
}
