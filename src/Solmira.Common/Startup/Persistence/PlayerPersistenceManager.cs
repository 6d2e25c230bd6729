using Corvane.Models;
using Corvane.Models.DTO;
using Corvane.Models.Entities;
using Corvane.Models.Enums;
using Corvane.Models.Requests;
using Corvane.SDK;
using Newtonsoft.Json;
using Solmira.Common.UI.Dialogs;

namespace Solmira.Common.Startup.Persistence;

/// <summary>The backend's side of the save: loads it, sends to it, and deals with its refusals.</summary>
public sealed class PlayerPersistenceManager(ILocalDataSaver localDataSaver, SignalBus signalBus)
{
    private const string FIRST_SESSION_KEY = "isFirstSession";
    private const string SYNC_FAILED = "[PlayerPersistenceManager].[OnSyncSaveProgressFailed]";

    private int m_latestLoad;

    // Kept until the copy has been replaced: any answer clears the backend's flag, also one that comes too late.
    private bool m_changedByAcp;

    /// <summary>What the backend held at the last load; empty if it did not answer.</summary>
    public PersistenceItem[] ServerCopy { get; private set; } = [];

    public static AttributeItem? GetAttributeItem(IEnumerable<AttributeItem> attributes, string name) =>
        attributes.FirstOrDefault(attribute => attribute.Name == name);

    /// <summary>
    /// Replaces the device's copy by the backend's if that is marked as changed or is the only one. Without an answer
    /// the device's copy will do; if there is none while the backend has one, the load fails, because a new game would
    /// overwrite the backend's progress. A further call supersedes this one.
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
        var onlyServerHasSave = existsServerSaves && !existsLocalSaves;
        m_changedByAcp |= changedByAcp;
        CorvaneSDK.SyncController.Get(OnAnswer, OnFailure);

        void OnAnswer(SyncGetInfo.Response response)
        {
            if (load != m_latestLoad)
                return;
            ServerCopy = response.Persistences;
            if (m_changedByAcp || onlyServerHasSave)
                ReplaceDeviceCopy(response.Persistences);
            finishCallback();
            FennickPlayerPrefs.Set(FIRST_SESSION_KEY, !existsLocalSaves);
        }

        void OnFailure(CorvaneError error)
        {
            LogFailure(error);
            if (onlyServerHasSave)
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

    public void DeletePlayer(Action<DeletePlayer.Response>? success) =>
        CorvaneSDK.Player.DeletePlayer(success, LogFailure);

    /// <summary>Runs the callback unless the link was refused because another account owns it.</summary>
    public void OnSocialMediaConnectFailure(string errorMessage, Action? isNotDuplicatedCallback)
    {
        if (
            ReadRefusal<ConnectMediaDuplicatedSocialIdError>(errorMessage) is
            { ErrorCode: ErrorCode.DUPLICATE_SOCIAL_ID }
        )
            ShowMigrateScreen();
        else
            isNotDuplicatedCallback?.Invoke();
    }

    /// <summary>Two saves compete. The game offers no choice between them, so this only leaves a trace in the log.</summary>
    public void ShowMigrateScreen() => Log.Error("SAVED FAILED, SHOW MIGRATE SCREEN");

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

    private void ReplaceDeviceCopy(PersistenceItem[] items)
    {
        FennickPlayerPrefs.DeleteAll();
        foreach (var (key, value) in items)
            localDataSaver.Save(key, value ?? "");
        m_changedByAcp = false;
    }

    private void OnSyncSaveProgressFailed(CorvaneError error)
    {
        if (
            error.Message
            is nameof(ErrorCode.IS_LOCAL_PERCISTENCE_OUTDATED)
                or nameof(ErrorCode.INVALID_LOCAL_DEVICE_CACHE)
        )
        {
            signalBus.Fire<OnLockSaveSignal>();
            OfferRestart();
            return;
        }
        Log.Info($"{SYNC_FAILED}: error.Message: {error.Message}");
        if (ReadRefusal<DeviceMightBeOutdatedError>(error.Message) is { ErrorCode: ErrorCode.OUTDATED_DEVICE })
            ShowMigrateScreen();
        else
            Log.Error($"{SYNC_FAILED} Error  OnSyncSaveProgress : {error.Message}.");
    }

    private void OfferRestart() =>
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
}
