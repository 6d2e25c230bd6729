using Corvane.Models.Entities;
using Corvane.Models.Requests;
using Corvane.SDK;
using Solmira.Common.Startup.Steps;
using Solmira.Resort.Loading;
using Solmira.Resort.Map;

namespace Solmira.Resort.Friends;

/// <summary>Fills the scene's records from the visited player's save, which is kept in memory only.</summary>
[LoadingGroup(GroupNames.FRIEND_LOAD)]
internal sealed class FriendModePersistenceLoadingOperation(
    FriendModeManager friendModeManager,
    List<ILocalDataPersistable> persistables,
    ILocalDataSaver localDataSaver,
    IOstrelSettings settings
) : LoadingOperation
{
    public override float Progress => 0;
    public override string FailTitle => Texts.Get("loading_operation.friend_persistence_loading_fail.title");
    public override string FailDescription => Texts.Get("loading_operation.friend_loading_fail.description");

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        CorvaneSDK.LanguageFilterController.Initialize(settings);
        var (isAnswered, items) = (false, (PersistenceItem[]?)null);
        RequestItems(answer => (isAnswered, items) = (true, answer));
        yield return Wait.Until(() => isAnswered);

        // Populating appends to lists, so it must not happen here as well as in the retry.
        if (HasTimedOut)
            yield break;
        // An older backend sends a save of any length.
        if (
            items is null
            || items.Sum(item => (long)(item.Value?.Length ?? 0)) > GetPlayerPersistenceFromRoute.LONGEST_SAVE
        )
        {
            Fail();
            yield break;
        }
        foreach (var (key, value) in items)
            localDataSaver.Save(key, value ?? "");
        PersistenceLoadingOperation.PopulateAll(persistables);
        Succeed();
    }

    private void RequestItems(Action<PersistenceItem[]?> onAnswer)
    {
        if (friendModeManager.FriendPlayerId == "")
            CorvaneSDK.SnapshotController.GetSnapshot(
                friendModeManager.NpcSnapshotId,
                friendModeManager.NpcSnapshotEnvironment,
                answer => onAnswer(answer.Items),
                OnFailure
            );
        else
            CorvaneSDK.PlayerPersistence.LoadAllPlayerPersistence(
                friendModeManager.FriendPlayerId,
                answer => onAnswer(answer.PlayerPersistences),
                OnFailure
            );

        void OnFailure(CorvaneError error)
        {
            Log.Info($"[{nameof(FriendModePersistenceLoadingOperation)}] {error.Message}");
            onAnswer(null);
        }
    }
}

/// <summary>Builds the visited city.</summary>
[LoadingGroup(GroupNames.FRIEND_LOAD)]
internal sealed class FriendModeScenePersistenceLoadingOperation : ScenePersistenceLoadingBase
{
    public override string FailTitle => Texts.Get("loading_operation.friend_scene_persistence_loading_fail.title");
    public override string FailDescription => Texts.Get("loading_operation.friend_loading_fail.description");
}

/// <summary>Calls every <see cref="IOnFriendLoadComplete"/> once: the scene's components, then its services.</summary>
[LoadingGroup(GroupNames.FRIEND_LOAD)]
internal sealed class DispatchFriendLoadCompleteLoadingOperation(Scene scene, List<IOnFriendLoadComplete> services)
    : LoadingOperation
{
    public override float Progress => 0;
    public override string FailTitle => "Failed to dispatch friend load complete";
    public override string FailDescription => "There was an error dispatching friend load complete." + TRY_AGAIN;

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        foreach (var listener in DispatchLoadCompleteLoadingOperation.Listeners(scene, services))
            listener.OnLoadComplete();
        yield return Wait.Frame;
        Succeed();
    }
}
