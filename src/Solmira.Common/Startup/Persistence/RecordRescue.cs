using Newtonsoft.Json;

namespace Solmira.Common.Startup.Persistence;

/// <summary>Gives the device the backend's copy of each record that it lacks or cannot read.</summary>
internal sealed class RecordRescue(Container container, ILocalDataSaver device)
{
    private const string AHEAD_KEY = "PersistenceKeysAheadOnServer";

    public void Run(List<ILocalDataPersistable> persistables, IReadOnlyDictionary<string, string> server)
    {
        var differing = persistables.FindAll(record =>
            server.TryGetValue(record.Key, out var text) && text != OnDevice(record.Key)
        );
        var lost = differing.FindAll(record => !CanRead(record, OnDevice(record.Key)));

        // After a crash the backend can be a save ahead. One record from there would not agree with the device's others.
        var ahead = KeysAhead(server);
        var isAhead = differing.Exists(record => ahead.Contains(record.Key));
        foreach (var record in lost is not [] && isAhead ? differing : lost)
            Take(record, server[record.Key]);

        // This scene's next save will hide that the backend was ahead, and the other mode has yet to learn it.
        device.Save(AHEAD_KEY, string.Join('\n', ahead.Except(persistables.Select(record => record.Key))));
    }

    /// <summary>Whether the device has saved one of these records and can no longer read it.</summary>
    public bool IsNeeded(List<ILocalDataPersistable> persistables)
    {
        var saved = FennickPlayerPrefs.GetAll();
        return persistables.Exists(record => saved.TryGetValue(record.Key, out var text) && !CanRead(record, text));
    }

    private static double TimeOf(string? lastSave) => double.TryParse(lastSave, out var seconds) ? seconds : 0;

    private string OnDevice(string key) => device.GetString(key, "");

    /// <summary>A save that is ahead is set aside, since the device's is about to replace it.</summary>
    private string[] KeysAhead(IReadOnlyDictionary<string, string> server)
    {
        const string LAST_SAVE = ScheduledSaver.LAST_SAVE_KEY;
        if (TimeOf(server.GetValueOrDefault(LAST_SAVE)) <= TimeOf(OnDevice(LAST_SAVE)))
            return OnDevice(AHEAD_KEY).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        SetAside.Keep("backend-save", JsonConvert.SerializeObject(server, Formatting.Indented));
        return [.. server.Keys.Where(key => server[key] != OnDevice(key))];
    }

    private void Take(ILocalDataPersistable record, string text)
    {
        if (!CanRead(record, text))
        {
            SetAside.Keep(record.Key, text);
            Log.Error($"[RecordRescue] The backend's copy of {record.Key} cannot be read and has been set aside.");
            return;
        }
        if (OnDevice(record.Key) is { Length: > 0 } replaced)
            SetAside.Keep(record.Key, replaced);
        Log.Warning($"[RecordRescue] {record.Key} has been taken from the backend.");
        device.Save(record.Key, text);
    }

    // Tried on a spare, since a reading that fails half-way leaves its traces.
    private bool CanRead(ILocalDataPersistable record, string text)
    {
        if (string.IsNullOrWhiteSpace(text))
            return false;
        var spare = (ILocalDataPersistable)container.Create(record.GetType());
        try
        {
            spare.Populate(text);
            return true;
        }
        catch (Exception)
        {
            return false;
        }
    }
}
