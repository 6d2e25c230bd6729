using Corvane.Models;
using Corvane.Models.DTO;
using Corvane.Models.Entities;
using Corvane.Models.Enums;
using Corvane.Models.Requests;
using Corvane.SDK;
using Newtonsoft.Json;
using Solmira.Common.Accounts;
using Solmira.Common.UI.Dialogs;
using Solmira.Engine.Storage;

namespace Solmira.Common.Startup.Persistence;

/// <summary>The backend's side of the save: loads it, sends to it, and deals with its refusals.</summary>
public sealed class PlayerPersistenceManager(ILocalDataSaver localDataSaver, SignalBus signalBus)
{
    /// <summary>The preference that says that the player has deleted the account of the device's save.</summary>
    public const string DELETED_KEY = "account_deleted";

    private const string FIRST_SESSION_KEY = "isFirstSession";
    private const string SYNC_FAILED = "[PlayerPersistenceManager].[OnSyncSaveProgressFailed]";

    private int m_latestLoad;

    /// <summary>What the backend held at the last load; null if it did not answer.</summary>
    public Dictionary<string, string>? ServerCopy { get; private set; }

    /// <summary>Since the last load, a request to move this device to another account has had no answer.</summary>
    public bool MayHaveMoved { get; set; }

    public static AttributeItem? GetAttributeItem(IEnumerable<AttributeItem> attributes, string name) =>
        attributes.FirstOrDefault(attribute => attribute.Name == name);

    /// <summary>
    /// Replaces the device's copy by the backend's if that is marked as changed or is the only one. In those cases the
    /// load fails without an answer, because playing on would overwrite the backend's progress; otherwise the device's
    /// copy will do. A further call supersedes this one.
    /// </summary>
    public void LoadGame(
        Action finishCallback,
        Action<CorvaneError> errorCallback,
        bool existsLocalSaves,
        bool existsServerSaves,
        bool changedByAcp
    )
    {
        var load = ++m_latestLoad;
        MayHaveMoved = false;
        var needsServerCopy = changedByAcp || (existsServerSaves && !existsLocalSaves);
        CorvaneSDK.SyncController.Get(OnAnswer, OnFailure);

        void OnAnswer(SyncGetInfo.Response response)
        {
            if (load != m_latestLoad)
                return;
            ServerCopy = response.Persistences.ToDictionary(item => item.Key, item => item.Value ?? "");
            var isOutdated = response.Player is { IsLocalPersistenceOutdated: true };
            if (isOutdated || needsServerCopy)
                ReplaceDeviceCopy(ServerCopy, existsLocalSaves || ServerCopy.Keys.Any(localDataSaver.Exists));
            FennickPlayerPrefs.Set(FIRST_SESSION_KEY, !existsLocalSaves);
            if (isOutdated)
                ConfirmNewCopy(response.Player!, finishCallback, errorCallback);
            else
                finishCallback();
        }

        void OnFailure(CorvaneError error)
        {
            LogFailure(error);
            if (needsServerCopy)
                errorCallback(error);
            else
                finishCallback();
        }
    }

    public void SyncSaveProgress(
        PersistenceItem[] persistences,
        AttributeItem[] attributes,
        Action<SyncSaveProgress.Response>? callback,
        Action<CorvaneError>? onFailure = null,
        bool forceSave = false
    ) =>
        CorvaneSDK.SyncController.Save(
            CorvaneSDK.Player.Player,
            persistences,
            attributes,
            callback,
            onFailure + OnSyncSaveProgressFailed,
            forceSave
        );

    public void SyncSaveAttributes(
        AttributeItem[] attributes,
        Action<SyncSaveProgress.Response>? callback,
        Action<CorvaneError>? onFailure = null,
        bool forceSave = false
    ) => SyncSaveProgress([], attributes, callback, onFailure, forceSave);

    public void DeletePlayer(Action<DeletePlayer.Response>? success, Action? failure = null) =>
        CorvaneSDK.Player.DeletePlayer(
            response =>
            {
                FennickPlayerPrefs.Set(DELETED_KEY, true);
                success?.Invoke(response);
            },
            error =>
            {
                LogFailure(error);
                failure?.Invoke();
            }
        );

    /// <summary>Offers the choice between two saves if another account owns the id, and runs the callback otherwise.</summary>
    public void OnSocialMediaConnectFailure(
        string errorMessage,
        string socialId,
        SocialMediaPlatform platform,
        Action? isNotDuplicatedCallback
    )
    {
        if (
            ReadRefusal<ConnectMediaDuplicatedSocialIdError>(errorMessage) is
            { ErrorCode: ErrorCode.DUPLICATE_SOCIAL_ID } refusal
        )
            ShowMigrateScreen(socialId, new(refusal.Player, refusal.Attributes), platform, null);
        else
            isNotDuplicatedCallback?.Invoke();
    }

    /// <summary>
    /// Stops all saving and offers a restart if the backend has refused because another device has saved since, or because this
    /// one has moved to another account.
    /// </summary>
    public bool TryOfferRestart(CorvaneError error)
    {
        if (
            error.Message
                is not (nameof(ErrorCode.IS_LOCAL_PERCISTENCE_OUTDATED) or nameof(ErrorCode.INVALID_LOCAL_DEVICE_CACHE))
            && !(MayHaveMoved && error.Message == LoginPlayer.REQUIRED)
        )
            return false;
        signalBus.Fire<OnLockSaveSignal>();
        signalBus.Fire(
            new ShowGenericScreenNonUISignal(
                new GenericScreenData(
                    () => Runtime.Current.Scenes.Load(SceneNames.LOADING),
                    OnCancelCallback: null,
                    "screen.changed_by_csr.title",
                    "screen.changed_by_csr.description",
                    CloseByOverlay: false
                )
            )
        );
        return true;
    }

    public void ShowMigrateScreen(
        string userID,
        PlayerPersistenceData cloudPersistence,
        SocialMediaPlatform platform,
        Action<bool>? onMigrateFinish
    ) => signalBus.Fire(new OnShowMigrateScreenSignal(userID, cloudPersistence, platform, onMigrateFinish));

    /// <summary>Null, with a warning, if the backend's message is not such a record.</summary>
    internal static T? ReadRefusal<T>(string message)
        where T : class
    {
        try
        {
            return Wire.Read<T>(message);
        }
        catch (JsonException exception)
        {
            Log.Warning($"Unable to generate JSON for {typeof(T).Name}. {exception.Message}");
            return null;
        }
    }

    private static void LogFailure(CorvaneError error) =>
        Log.Error($"[PlayerPersistenceManager]: Error: {error.Message}");

    /// <summary>The backend keeps its mark until the new copy is on the disk, so no mishap can revive the old one.</summary>
    private static void ConfirmNewCopy(Player player, Action finishCallback, Action<CorvaneError> errorCallback)
    {
        if (Preferences.Current.TryWriteNow())
            CorvaneSDK.SyncController.Confirm(player.LastSaveGame, _ => finishCallback(), errorCallback);
        else
            errorCallback(new CorvaneError { Message = "The backend's save could not be written to the device." });
    }

    private void ReplaceDeviceCopy(Dictionary<string, string> items, bool holdsRecords)
    {
        if (holdsRecords)
            SetAside.Keep("save", JsonConvert.SerializeObject(FennickPlayerPrefs.GetAll(), Formatting.Indented));
        FennickPlayerPrefs.DeleteAll();
        foreach (var (key, value) in items)
            localDataSaver.Save(key, value);
    }

    private void OnSyncSaveProgressFailed(CorvaneError error)
    {
        if (TryOfferRestart(error))
            return;
        Log.Info($"{SYNC_FAILED}: error.Message: {error.Message}");
        if (ReadRefusal<DeviceMightBeOutdatedError>(error.Message) is { ErrorCode: ErrorCode.OUTDATED_DEVICE })
            Log.Error("SAVED FAILED, SHOW MIGRATE SCREEN");
        else
            Log.Error($"{SYNC_FAILED} Error  OnSyncSaveProgress : {error.Message}.");
    }
}
