namespace Solmira.Common.Startup.Persistence;

/// <summary>Gives the device the backend's copy of each record that it lacks or cannot read.</summary>
internal sealed class RecordRescue(Container container, ILocalDataSaver device)
{
    public void Run(List<ILocalDataPersistable> persistables, IReadOnlyDictionary<string, string> server)
    {
        var differing = persistables.FindAll(record =>
            server.TryGetValue(record.Key, out var text) && text != OnDevice(record.Key)
        );
        var lost = differing.FindAll(record => !CanRead(record, OnDevice(record.Key)));

        // After a crash the backend can be a save ahead. One record from there would not agree with the device's others.
        var isAhead =
            TimeOf(server.GetValueOrDefault(ScheduledSaver.LAST_SAVE_KEY))
            > TimeOf(OnDevice(ScheduledSaver.LAST_SAVE_KEY));
        foreach (var record in lost is not [] && isAhead ? differing : lost)
            Take(record, server[record.Key]);
    }

    private static double TimeOf(string? lastSave) => double.TryParse(lastSave, out var seconds) ? seconds : 0;

    private string OnDevice(string key) => device.GetString(key, "");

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
        try
        {
            ((ILocalDataPersistable)container.Create(record.GetType())).Populate(text);
            return true;
        }
        catch (Newtonsoft.Json.JsonException)
        {
            return false;
        }
    }
}
