using Corvane.Microservices;
using Corvane.SDK;
using Newtonsoft.Json;
using Solmira.Common.Debugging;
using Solmira.Common.Services.Logging;

namespace Solmira.Game.Cheats;

internal sealed partial class SROptions
{
    private const string LOGGING = "Logging";

    // The clipboard of some devices takes no more.
    private const int MAX_BYTES_TO_COPY = 1_045_000;

    public enum Session
    {
        Current,
        Previous,
    }

    [Option(LOGGING, Order = 0)]
    public Session FromSession { get; set; }

    [Option(LOGGING, Order = 1)]
    public bool Logs { get; set; }

    [Option(LOGGING, Order = 2)]
    public bool Warnings { get; set; }

    [Option(LOGGING, Order = 3)]
    public bool Errors { get; set; } = true;

    [Option(LOGGING)]
    public void CopyLogs()
    {
        var entries = CollectLogs();
        if (entries.Count == 0)
        {
            Log.Error("Nothing was retrieved from the log. Double-check your current settings.");
            return;
        }
        var text = LogReport.Write(entries, hasSummary: Logs || Warnings);
        if (text.Length > MAX_BYTES_TO_COPY)
        {
            Log.Error("The log is too large to be copied, you may need to trim it down");
            return;
        }
        text.CopyToClipboard();
        Log.Info("The log was copied to your clipboard.");
    }

    [Option(LOGGING)]
    public void UploadLogs()
    {
        var entries = CollectLogs().ConvertAll(indexed => indexed.entry);
        if (entries.Count == 0)
            Log.Info("Nothing to save on S3!");
        else
            Upload("FennickSolmira", entries, Log.Warning);
    }

    private static void Upload(string app, object data, Action<string> report) =>
        Coroutiner.DoCoroutine(
            StoreEndpoint.Send(
                new(app, DeviceIdentity.Id, JsonConvert.SerializeObject(data)),
                response =>
                {
                    report(response.Url);
                    response.Url.CopyToClipboard();
                },
                Log.Error
            )
        );

    private List<IndexedEntry> CollectLogs() =>
        [
            .. from indexed in (FromSession == Session.Current ? CurrentLogs() : PreviousLogs()).Index()
            where IsWanted(indexed.Item.logType)
            select new IndexedEntry(indexed.Index + 1, indexed.Item),
        ];

    private static IEnumerable<LogEntry> CurrentLogs() =>
        from entry in Find<DebugConsole>()!.Entries
        select new LogEntry(entry.Type, entry.Message, Lines(entry.StackTrace));

    private static IEnumerable<LogEntry> PreviousLogs() =>
        from saved in Find<LogSaveHandler>()!.GetSavedLogsFromPreviousSession()
        select new LogEntry("Error", saved.Log, Lines(saved.StackTrace));

    private static string[] Lines(string stackTrace) => stackTrace.TrimEnd('\n').Split('\n');

    private bool IsWanted(string type) =>
        type switch
        {
            "Log" => Logs,
            "Warning" => Warnings,
            _ => Errors,
        };

    /// <summary>A line of the log as it is uploaded.</summary>
    internal readonly record struct LogEntry(string logType, string message, string[] stackTrace)
    {
        [JsonIgnore]
        public bool IsError => logType is "Assert" or "Error" or "Exception";
    }

    /// <summary>An entry with its place in the whole log, from 1, so that gaps show what was left out.</summary>
    internal readonly record struct IndexedEntry(int index, LogEntry entry);
}
