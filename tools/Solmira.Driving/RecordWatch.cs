namespace Solmira.Driving;

/// <summary>Finds a saved record that has changed without being marked dirty, and so would lose the change.</summary>
internal sealed class RecordWatch(Scene scene)
{
    private const int EXCERPT_MARGIN = 60;

    // A record may differ from the device from the start: one never saved, or one read from an earlier version's save.
    private readonly Dictionary<ILocalDataPersistable, string> m_whenLastClean = [];

    /// <returns>What is wrong, or null. The first look only takes note.</returns>
    public string? Look()
    {
        if (scene.Container.TryResolve<IFriendMode>() is { IsFriendMode: true })
            return null;
        foreach (var record in scene.Container.ResolveAll<ILocalDataPersistable>())
            if (!record.IsDirty && FaultOf(record) is { } fault)
                return fault;
        return null;
    }

    private string? FaultOf(ILocalDataPersistable record)
    {
        var now = record.SerializedData;
        var before = m_whenLastClean.GetValueOrDefault(record, now);
        m_whenLastClean[record] = now;
        if (now == before)
            return null;

        var stored = scene.Container.Resolve<ILocalDataSaver>().GetString(record.Key, before);
        if (now == stored)
            return null;
        var from = Math.Max(0, now.AsSpan().CommonPrefixLength(stored) - EXCERPT_MARGIN);
        return $"{record.GetType().Name} has changed without setting IsDirty.\n"
            + $"Saved:     {Excerpt(stored, from)}\nIn memory: {Excerpt(now, from)}";
    }

    private static string Excerpt(string text, int from) =>
        text[from..Math.Min(text.Length, from + 3 * EXCERPT_MARGIN)];
}
