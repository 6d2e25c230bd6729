/*
 * Sends locally saved records to the backend on a countdown or on request, and resends those whose
 * attributes it lacks. OnLoadComplete calls ResendDifferences, and each update then runs
 * UpdateAttributeCheck and UpdateServerSave. A record travels in two steps: IsDirty makes the
 * local save write it and put its key in PersistenceKeysToDirtyForServer, and Send reads that set.
 * Keys leave the set only when the backend accepts, and the set is stored on the device, so unsent
 * work survives a restart.
 */
using Corvane.Models.Entities;
using Corvane.Models.Requests;
using Corvane.SDK;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Solmira.Common.Startup.Persistence;

// One request is in flight at a time. An answer that outlives the scene is ignored, so its keys stay dirty.
public sealed partial class ScheduledSaver
{
    private const float SYNC_ATTRIBUTES_DELAY = 50;

    [Inject]
    private readonly PlayerPersistenceManager m_persistenceManager = null!;

    [Inject]
    private readonly CorvaneAttributeExtractor m_attributeExtractor = null!;

    [Inject]
    private readonly CorvaneAttributeConfig m_attributeConfig = null!;

    /// <summary>
    /// Records in the latest request that have not been saved locally since. SaveLocally removes a
    /// record from here, so a change made during the request keeps its key dirty after the answer.
    /// </summary>
    private HashSet<ILocalDataPersistable> m_unchangedSinceRequest = [];
    /// <summary>
    /// Callbacks of requests refused during another one, combined into one delegate that a single
    /// follow-up save serves.
    /// </summary>
    private Action<SyncSaveProgress.Response>? m_waitingCallbacks;
    private bool m_isServerSaving;
    private bool m_shouldSyncAttributes;
    private bool m_isSyncingAttributes;
    private float m_serverSaveDelay;
    private float m_syncAttributesDelay = SYNC_ATTRIBUTES_DELAY;

    private float AutoSaveServerDelay => m_settings.Get(SECTION, "auto_save_server_delay", 60f);

    /// <summary>Saves locally and sends what is dirty. During another request, it is sent when that one has ended.</summary>
    /// <param name="from">Who asks, for the log.</param>
    /// <param name="callback">Runs only if the backend accepts the save.</param>
    public void ExecuteServerSaveLogic(string from, Action<SyncSaveProgress.Response>? callback, bool force = false)
    {
        if (!MaySave(force) || TrySend(from, callback))
            return;
        ExecuteLocalSaveLogic(nameof(ExecuteServerSaveLogic));
        m_waitingCallbacks += callback ?? LogSaved;
    }

    private static void LogSaved(SyncSaveProgress.Response response) =>
        Log.Info("[ScheduledSaver:SavePlayerPersistenceSuccess] -> Saved!");

    /// <summary>
    /// The backend can hold what the device never wrote, after a crash or on a full disk, or have lost the account.
    /// Sending only later changes would leave it with a mix of two saves, or with half of one.
    /// </summary>
    private void ResendDifferences()
    {
        // Null means that the backend did not answer the load, so there is nothing to compare
        // with.
        if (m_persistenceManager.ServerCopy is not { } serverCopy)
            return;
        // An empty copy means that the backend holds nothing, so the other mode's records must go
        // too. They are not among this scene's persistables, so their keys are queued directly.
        if (serverCopy.Count == 0)
            PersistenceKeysToDirtyForServer.UnionWith(FindOtherModesRecords());
        // Only marks records; the next local save turns the marks into keys to send. A key missing
        // from the copy compares as null and therefore counts as different.
        foreach (var record in m_persistables)
            if (
                !record.IsUnreadable
                && m_localDataSaver.Exists(record.Key)
                && m_localDataSaver.GetString(record.Key, "") != serverCopy.GetValueOrDefault(record.Key)
            )
                record.IsDirty = true;
    }

    private IEnumerable<string> FindOtherModesRecords() =>
        StoredTypeNames
            .Records.Where(type => type.IsAssignableTo(typeof(ILocalDataPersistable)))
            .Select(StoredTypeNames.NameOf)
            .Where(key => IsOtherModes(key) && m_localDataSaver.Exists(key));

    private bool IsOtherModes(string key) => !m_persistables.Exists(record => record.Key == key);

    /// <summary>
    /// What the other mode saved too late to send it itself. A damaged text is left to that mode's next start, which
    /// takes the backend's copy instead.
    /// </summary>
    private List<PersistenceItem> ReadOtherModesRecords() =>
        [
            .. PersistenceKeysToDirtyForServer
                .Where(IsOtherModes)
                .Select(key => new PersistenceItem(key, m_localDataSaver.GetString(key, "")))
                .Where(IsWhole),
        ];

    /// <summary>
    /// Accepts only a JSON object. Empty text fails to parse, and a bare array or number parses but
    /// is turned down as well.
    /// </summary>
    private static bool IsWhole(PersistenceItem record)
    {
        try
        {
            return JToken.Parse(record.Value ?? "") is JObject;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    private void UpdateServerSave()
    {
        m_serverSaveDelay -= Time.UnscaledDelta;
        if (!m_isServerSaving && m_waitingCallbacks is { } waiting)
        {
            // Emptied before sending, so that callbacks arriving during the follow-up gather for
            // the one after it.
            m_waitingCallbacks = null;
            ExecuteServerSaveLogic("FollowUp", waiting);
        }
        else if (m_serverSaveDelay <= 0 && CanSave)
            TrySend("Update", LogSaved);
    }

    /// <returns>False while another request is in flight.</returns>
    private bool TrySend(string from, Action<SyncSaveProgress.Response>? callback)
    {
        var tag = Tag(nameof(ExecuteServerSaveLogic), from);
        // Restarted even when the send is refused below; otherwise an expired countdown would
        // retry and warn on every update while a request is in flight.
        m_serverSaveDelay = AutoSaveServerDelay;
        if (m_isServerSaving)
        {
            Log.Warning(
                $"{tag} A save to server was already scheduled... "
                    + "Wait for the previous request to finish before ask to save again."
            );
            return false;
        }
        Send(tag, callback);
        return true;
    }

    private void Send(string tag, Action<SyncSaveProgress.Response>? callback)
    {
        // Must come before the key set is read, because it writes dirty records and adds their
        // keys.
        ExecuteLocalSaveLogic(nameof(ExecuteServerSaveLogic));
        var start = Time.UnscaledNow;
        Log.Info($"{tag} Server save started! Start time: {start}.");
        var sent = m_persistables.FindAll(persistable => PersistenceKeysToDirtyForServer.Contains(persistable.Key));
        var otherModes = ReadOtherModesRecords();
        PersistenceItem[] items =
        [
            new(LAST_SAVE_KEY, m_localDataSaver.GetString(LAST_SAVE_KEY, "")),
            .. sent.SelectMany(persistable => persistable.GetDirtyDataForServer()),
            .. otherModes,
        ];
        m_persistenceManager.SyncSaveProgress(
            items,
            m_attributeExtractor.ExtractAttributes(items),
            OnAccepted,
            _ => m_isServerSaving = false
        );
        (m_isServerSaving, m_unchangedSinceRequest) = (true, [.. sent]);

        void OnAccepted(SyncSaveProgress.Response response)
        {
            if (IsDestroyed)
                return;
            // Only what was actually sent is dropped, so a damaged record keeps its key. This
            // scene's saves never touch these records, so no check for later changes is needed.
            PersistenceKeysToDirtyForServer.ExceptWith(otherModes.Select(record => record.Key));
            ForgetAcceptedKeys();
            var finish = Time.UnscaledNow;
            Log.Info(
                $"{tag} Server save finished! Start time: {start}. Finish time: {finish}. "
                    + $"Took: {finish - start} seconds. {Summary(sent)}"
            );
            // Runs while the request still counts as in flight, so a server save asked for in here
            // is queued as a follow-up.
            callback?.Invoke(response);
            m_isServerSaving = false;
        }
    }

    private void ForgetAcceptedKeys()
    {
        foreach (var persistable in m_unchangedSinceRequest)
        {
            persistable.ClearDirtyDataForServer();
            PersistenceKeysToDirtyForServer.Remove(persistable.Key);
        }
        // Stored at once, or the next run would read the old list and send these records again.
        StoreDirtyKeys();
    }

    private void UpdateAttributeCheck()
    {
        m_syncAttributesDelay -= Time.UnscaledDelta;
        if (m_syncAttributesDelay > 0 || !m_shouldSyncAttributes || m_isSyncingAttributes)
            return;
        // Keeps later updates from asking again before the answer arrives.
        m_isSyncingAttributes = true;
        CorvaneSDK.AttributesController.GetPlayerAttributes(SyncAttributes, OnGetPlayerAttributesFailure);
    }

    /// <summary>Sends the source of every attribute that the backend lacks once more.</summary>
    private void SyncAttributes(GetAttributesByPlayer.Response response)
    {
        (m_shouldSyncAttributes, m_isSyncingAttributes, m_syncAttributesDelay) = (false, false, SYNC_ATTRIBUTES_DELAY);
        var known = response.Attributes.Select(attribute => attribute.Name).ToHashSet();
        foreach (var rule in m_attributeConfig.AttributeConfigs ?? [])
        {
            if (
                known.Contains(rule.Name)
                || m_persistables.Find(one => one.Key == rule.PersistenceKeyName) is not { } source
            )
                continue;
            Log.Info($"[ScheduledSaver.SyncAttributes] Attribute with name '{rule.Name}' marked for sync!");
            // Attributes are extracted from the records being sent, so the source record has to go
            // out again to yield the missing one.
            source.IsDirty = true;
        }
        // Ends the countdown, so the next check need not wait out the interval.
        m_serverSaveDelay = 0;
    }

    /// <summary>
    /// Leaves m_shouldSyncAttributes set, so the question is repeated after another 50 seconds.
    /// </summary>
    private void OnGetPlayerAttributesFailure(CorvaneError error)
    {
        Log.Info($"[ScheduledSaver.OnGetPlayerAttributesFailure] Corvane Error: {error.Message}");
        (m_isSyncingAttributes, m_syncAttributesDelay) = (false, SYNC_ATTRIBUTES_DELAY);
    }
}
